/*
 * Creates the game as the members of one struct, in the order of their declaration, and takes it
 * apart in reverse. A wrapper sets a component's global pointer once the component exists and
 * clears it before the component goes. The constructor then ties the pause menu to the rules and
 * the bundles. Play begins only with open(), and the destructor saves while all components still
 * stand.
 */
#include "main/House.h"

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "kvoCustomCode/MusicConfig.h"
#include "kvoCustomCode/ParticleSetup.h"
#include "kvoCustomCode/Scripts.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/Console.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/SoundOperations.h"
#include "main/core/Startup.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/Morgue.h"
#include "main/game/Game.h"
#include "main/interface/Camera.h"
#include "main/interface/Checklist.h"
#include "main/interface/HelpTutorial.h"
#include "main/interface/Inventory.h"
#include "main/interface/MessageBoard.h"
#include "main/interface/Notes.h"
#include "main/interface/Objectives.h"
#include "main/online/AssetBundles.h"
#include "main/online/CallHome.h"
#include "main/online/GameCenter.h"
#include "main/online/Online.h"
#include "main/shell/Carousel.h"
#include "main/shell/ClassicMenu.h"
#include "main/shell/MapView.h"
#include "main/shell/News.h"
#include "main/shell/Privacy.h"
#include "main/shell/Shell.h"
#include "main/shell/Splash.h"
#include "main/shell/WaitingSign.h"
#include "main/views/CurrentRoom.h"
#include "tarnvel/languageSelection/LanguageSelection.h"
#include "tarnvel/musicmanager/MusicManager.h"
#include "tarnvel/swipeInventory/SwipeInventory.h"
#include "tarnvel/ziridEVA/PauseMenu.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

// Owns a component, and enters it in the game object (Tarnvel.h) for as long as it exists.
template <class Component>
class Built {
  public:
    template <class... Arguments>
    explicit Built(Component*& place, const Arguments&... arguments)
        : component_(arguments...), place_(place) {
        // Set only after the component's own constructor has returned, so that constructor can't
        // reach its own component through the game object.
        place_ = &component_;
    }
    // Runs before component_ is destroyed, so the component's own destructor already finds the
    // pointer null.
    ~Built() { place_ = nullptr; }
    // The destructor of a copy would clear the pointer while the first component is still in use.
    Built(const Built&) = delete;

  private:
    Component component_;
    Component*& place_;
};

}  // namespace

// The order matters: while a component is being created, it may use only those above it.
struct House::Components {
    explicit Components(const Build& build) : switches(tarnvel.switches, build) {}

    // Built first and destroyed last, so the components below can read the switches even in their
    // destructors.
    Built<Switches> switches;
    Built<Reports> reports{tarnvel.reports};
    Built<Flags> flags{tarnvel.flags};
    Built<Items> items{tarnvel.items};
    Built<Texts> texts{tarnvel.texts};
    Built<Store> db{tarnvel.db};
    Built<Views> views{tarnvel.views};
    Built<Display> display{tarnvel.display};
    Built<Frame> frame{tarnvel.frame};
    Built<CurrentRoom> room{tarnvel.room};
    Built<SoundOperations> sound{tarnvel.sound};
    Built<Console> console{tarnvel.console};
    Built<Restart> restart{tarnvel.restart};
    Built<Startup> startup{tarnvel.startup};
    Built<General> fns{tarnvel.fns};

    Built<Online> online{tarnvel.online};
    Built<AssetBundles> rad{tarnvel.rad};
    // A member without Built has no pointer in the game object, but its place in the order counts
    // just the same.
    CallHome callHome;
    GameCenter gameCenter;
    Built<Particles> particles{tarnvel.particles, particleFXConfigs()};
    Built<MusicManager> musicManager{tarnvel.musicManager, musicConfigs()};
    Built<Inventory> inventory{tarnvel.inventory};
    Built<MessageBoard> messageBoard{tarnvel.messageBoard};
    Built<Objectives> objectives{tarnvel.objectives};
    Built<Checklist> checklist{tarnvel.checklist};
    Built<Notes> notes{tarnvel.notes};
    Built<Camera> camera{tarnvel.camera};
    Built<HelpTutorial> tutorial{tarnvel.tutorial};
    Built<ZiridEVA> ziridEVA{tarnvel.ziridEVA};
    Built<PauseMenu> pauseMenu{tarnvel.pauseMenu};
    Built<SwipeInventory> swinventory{tarnvel.swinventory};
    Built<Shell> shell{tarnvel.shell};
    Built<Privacy> privacy{tarnvel.privacy};
    WaitingSign waitingSign;
    Splash splash;
    ClassicMenu classicMenu;
    Built<MapView> map{tarnvel.map};
    News news;
    Carousel carousel;
    Built<LanguageSelection> languageSelection{tarnvel.languageSelection};
    // Entered in a global of its own, not in tarnvel, and so late that the rules can use
    // everything above.
    Built<Game> rules{game};
    Scripts scripts;
};

// The components must exist before the callbacks can be attached. These capture nothing and look
// up the pointers when they are called.
House::House(const Build& build) : components_(std::make_unique<Components>(build)) {
    tarnvel.pauseMenu->CALLBACK_NEWGAME = [] { game->csOpening(); };
    tarnvel.pauseMenu->CALLBACK_ON_PAUSE = [] {
        if (tarnvel.switches->useRadBundles && tarnvel.flags->isSet(flag::morgueComplete)) {
            tarnvel.rad->CheckForUpdates();
        }
    };
}

House::~House() {
    tarnvel.room->forgetPendingActions();
    tarnvel.db->saveNow();
}

// Separate from construction because main() also builds a house that it never opens: a second copy
// needs the texts and flags to say that the game is already running.
void House::open() { tarnvel.startup->initiateGame(); }
