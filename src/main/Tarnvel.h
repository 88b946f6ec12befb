// The game object: pointers through which the game's components reach each other. It does nothing
// itself.
//
//     #include "main/Tarnvel.h"
//     #include "main/core/Views.h"
//     tarnvel.views->viewSet(4043);
//
// Include this and the header of each component that you call. The house (House.h) creates the
// components from the lowest up, and destroys them in the opposite order.
#pragma once

struct Switches;
class Flags;
class Items;
class Store;
class Texts;
class Reports;
class Views;
class Display;
class Frame;
class CurrentRoom;
class SoundOperations;
class Console;
class Restart;
class Startup;
class General;

class Inventory;
class MessageBoard;
class Objectives;
class Checklist;
class Notes;
class Camera;
class HelpTutorial;
class ZiridEVA;
class PauseMenu;
class SwipeInventory;

class MusicManager;
class Particles;
class Online;
class AssetBundles;
class Shell;
class Privacy;
class MapView;
class LanguageSelection;

struct Tarnvel {
    // Core.
    Switches* switches = nullptr;
    Reports* reports = nullptr;
    Flags* flags = nullptr;
    Items* items = nullptr;
    Texts* texts = nullptr;
    Store* db = nullptr;
    Views* views = nullptr;
    Display* display = nullptr;
    Frame* frame = nullptr;
    CurrentRoom* room = nullptr;
    SoundOperations* sound = nullptr;
    Console* console = nullptr;
    Restart* restart = nullptr;
    Startup* startup = nullptr;
    General* fns = nullptr;

    // Player interface.
    Inventory* inventory = nullptr;
    MessageBoard* messageBoard = nullptr;
    Objectives* objectives = nullptr;
    Checklist* checklist = nullptr;
    Notes* notes = nullptr;
    Camera* camera = nullptr;
    HelpTutorial* tutorial = nullptr;
    ZiridEVA* ziridEVA = nullptr;
    PauseMenu* pauseMenu = nullptr;
    SwipeInventory* swinventory = nullptr;

    // Ambience, online services, shell.
    MusicManager* musicManager = nullptr;
    Particles* particles = nullptr;
    Online* online = nullptr;
    AssetBundles* rad = nullptr;
    Shell* shell = nullptr;
    Privacy* privacy = nullptr;
    MapView* map = nullptr;
    LanguageSelection* languageSelection = nullptr;
};

extern Tarnvel tarnvel;
