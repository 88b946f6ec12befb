#include "main/views/Rooms.h"

#include <stdexcept>
#include <string>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/interface/Camera.h"
#include "main/interface/Notes.h"
#include "main/online/AssetBundles.h"
#include "main/views/RuleVisitor.h"
#include "platform/time/Scope.h"

namespace {

constexpr int firstView = 5614;

std::map<int, RoomData>& table() {
    static std::map<int, RoomData> rooms;
    return rooms;
}

const char* currentArea = "";

// In the order in which a redraw raises them, which isn't the one in which taps test them.
constexpr RoomData::Arrow raisingOrder[] = {RoomData::left,      RoomData::right,
                                            RoomData::up,        RoomData::back,
                                            RoomData::leftShift, RoomData::rightShift};

stage::Object arrowButton(int arrow) {
    const Display::Buttons& buttons = tarnvel.display->buttons;
    switch (arrow) {
        case RoomData::left:
            return buttons.leftView;
        case RoomData::right:
            return buttons.rightView;
        case RoomData::up:
            return buttons.upView;
        case RoomData::leftShift:
            return buttons.leftShiftView;
        case RoomData::rightShift:
            return buttons.rightShiftView;
        default:
            return buttons.backView;
    }
}

Scope& pending() {
    static Scope scope;
    return scope;
}

stage::ImageFile placeOf(const RoomPicture& picture) {
    return Display::placeOf(picture.folder, picture.name);
}

// What makes the pictures leaves a note when it had to give up.
void sayIfNoneWillCome() {
    static bool isSaid = false;  // once in a run of the program
    if (isSaid || !storage::exists("incomplete", storage::resources)) return;
    isSaid = true;
    Texts& texts = *tarnvel.texts;
    tarnvel.reports->showAlert(texts.messageGet(11), texts.messageGet(23897),
                               {texts.messageGet(10)});
}

// At a first start the later rooms' pictures are still being made. Without one no tap counts, so it
// is shown as soon as it is there.
void awaitPicture() {
    pending().after(1000, [] {
        const RoomData* here = findRoom(tarnvel.views->viewGet());
        if (here == nullptr || tarnvel.display->viewBackImage) return;
        const stage::ImageFile file = placeOf(pictureOf(*here));
        const bool canShow =
            !tarnvel.frame->disableNextDisplayImages && storage::exists(file.path, file.directory);
        if (canShow) return tarnvel.frame->displayImages();
        sayIfNoneWillCome();
        awaitPicture();
    });
}

// False when a picture of the asset bundle is missing: the redraw then ends where it stands.
bool drawPictures(const RoomData& room) {
    auto isThere = [&](const RoomPicture& picture) {
        return room.isPackaged || tarnvel.rad->VerifyRadFileExists(picture.name);
    };
    const RoomPicture background = pictureOf(room);
    if (!isThere(background)) return false;
    static stage::Object darkness;  // covers the last room's arrows until the picture does
    darkness.remove();
    if (!tarnvel.display->displayViewBackImage(background.folder, background.name)) {
        darkness = stage::fullScreen(stage::black);
        awaitPicture();
    }
    tarnvel.display->displayRemoveOldOverviews();
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (!rule::holds(overlay.condition)) continue;
        const RoomPicture picture = pictureOf(room, overlay);
        if (!isThere(picture)) return false;
        tarnvel.display->addOverview(picture.folder, picture.name, overlay.slot, overlay.centre.x,
                                     overlay.centre.y, overlay.size.width, overlay.size.height);
    }
    return true;
}

// While the player looks around, what the next tap may show is decoded.
void prepareNextPictures() {
    const RoomData* here = findRoom(tarnvel.views->viewGet());
    if (here == nullptr) return;
    std::vector<stage::ImageFile> files;
    const auto addOverlays = [&](const RoomData& room, bool areShown) {
        for (const RoomData::Overlay& overlay : room.overlays) {
            if (rule::holds(overlay.condition) == areShown)
                files.push_back(placeOf(pictureOf(room, overlay)));
        }
    };
    addOverlays(*here, false);
    for (int view : waysOut(*here)) {
        const RoomData* next = findRoom(view);
        if (next == nullptr) continue;
        files.push_back(placeOf(pictureOf(*next)));
        addOverlays(*next, true);
    }
    stage::prepareImages(files);
}

void draw(const RoomData& room) {
    printToConsole("");
    if (!drawPictures(room)) return;
    tarnvel.particles->loadAndDisplay();
    tarnvel.display->displayViewApplyFilter();
    if (!tarnvel.frame->hideInterfaces) {
        for (RoomData::Arrow arrow : raisingOrder) {
            if (room.arrows[arrow].target != 0) arrowButton(arrow).toFront();
        }
    }
    rule::run(room.atRedraw);
    tarnvel.sound->soundPlayEnvironmental();
    pending().after(1, prepareNextPictures);  // the room itself comes first
}

// A tap that stays in the room makes no footstep.
void finishTap(int view) {
    if (tarnvel.views->viewGet() == view && tarnvel.views->viewGetLast() != view) {
        tarnvel.views->viewSetLast(view);
    }
    tarnvel.frame->displayImages();
    tarnvel.db->gameSave();  // also when the redraw waits
}

stage::Point tapped;

}  // namespace

RoomData& addRoom(int id) {
    const auto [place, isNew] = table().try_emplace(id);
    if (!isNew) throw std::logic_error("room " + std::to_string(id) + " is written twice");
    place->second.id = id;
    place->second.area = currentArea;
    return place->second;
}

void beginArea(const char* name) { currentArea = name; }

const std::map<int, RoomData>& allRooms() {
    static enum { empty, building, complete } state = empty;
    if (state == building) throw std::logic_error("a room asks for others while they are built");
    if (state == empty) {
        state = building;
        for (void (*addArea)() :
             {addOpeningRooms,   addMorgueRooms,   addDormitoryHallway, addDormitoryRooms,
              addOperatingRooms, addSanctuaryHall, addZodiacDoors,      addSanctuaryRooms,
              addElevatorCars,   addDiningRoom,    addDarkDiningRoom,   addHallway1,
              addPantry,         addThreeRooms,    addBabyRoom,         addBombRooms,
              addSterileRooms,   addHangmanRooms,  addHallways2And3,    addPianoRoom,
              addCarouselHalls,  addDarkAtrium,    addBrightAtrium,     addGalleries,
              addTestPages}) {
            addArea();
        }
        std::vector<const RoomData*> originals;
        for (const auto& [id, room] : table()) originals.push_back(&room);
        addTwins(originals);
        state = complete;
    }
    return table();
}

const RoomData* findRoom(int id) {
    const auto found = allRooms().find(id);
    return found == allRooms().end() ? nullptr : &found->second;
}

void displayViewAndOverviews(bool noFallback) {
    const int view = tarnvel.views->viewGet();
    if (const RoomData* room = findRoom(view)) {
        draw(*room);
    } else if (!noFallback) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "Failed to show a view ID #" + std::to_string(view) +
            " BAD ! Hacking up a fix by going to firstView... Ugh!");
        // A game that was saved in a room which this version lacks: from the one before it the
        // player can go on. From the first view he can't, so the saved game must survive.
        const int last = tarnvel.views->viewGetLast();
        const bool canStay = findRoom(last) != nullptr;
        if (!canStay) tarnvel.db->keepAsItIs();
        tarnvel.views->viewSet(canStay ? last : firstView);
        displayViewAndOverviews(true);
    }
}

stage::Point lastTap() { return tapped; }

void handleNormalTapEvent(double x, double y) {
    tapped = {x, y};
    tarnvel.notes->deleteNotes();
    if (tarnvel.camera->cameraArePicturesInProgress()) return;
    const int view = tarnvel.views->viewGet();
    const RoomData* room = findRoom(view);
    if (room == nullptr) return;
    const Store::Whole whole(*tarnvel.db);

    if (!tarnvel.frame->hideInterfaces) {
        for (int arrow = 0; arrow < RoomData::arrowCount; ++arrow) {
            const RoomData::Way& way = room->arrows[arrow];
            if (way.target == 0 || !Display::isImageInTapLocation(arrowButton(arrow), x, y))
                continue;
            tarnvel.flags->set(flag::_wasNavUsingArrows, true);
            tarnvel.views->viewSet(way.target);
            rule::run(way.actions);
            tarnvel.frame->displayImages();
            tarnvel.db->gameSave();
            return;
        }
    }
    for (const RoomData::Spot& spot : room->spots) {
        if ((spot.guard && !rule::holds(*spot.guard)) || !spot.place.contains(x, y)) continue;
        rule::run(spot.actions);
        finishTap(view);
        return;
    }
    tarnvel.sound->soundMiss();
    finishTap(view);
}

void runLater(double milliseconds, std::function<void()> callback) {
    pending().after(milliseconds, std::move(callback));
}

void forgetPendingActions() { pending().close(); }
