#include "main/views/CurrentRoom.h"

#include <algorithm>
#include <utility>

#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/Engine.h"
#include "main/interface/Camera.h"
#include "main/interface/Inventory.h"
#include "main/interface/Notes.h"
#include "main/online/AssetBundles.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "platform/stage/Screen.h"
#include "platform/storage/Pending.h"

namespace {

constexpr int firstView = 5614;

// The order in which a redraw raises the arrows. Taps try them in another one (RoomData::Arrow).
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

stage::ImageFile placeOf(const RoomPicture& picture) {
    return Display::placeOf(picture.folder, picture.name);
}

// Loads whatever the next tap may show, while the player is still looking around.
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
    const auto addItem = [&](ItemId item) { files.push_back({Inventory::pictureFile(item)}); };
    visitRoom(*here, [&](const rule::Node& node) {
        if (node.kind == rule::Kind::pickUp) std::ranges::for_each(node.items, addItem);
        if (const EntryBase* device = startedBy(node)) {
            for (const std::string& picture : device->pictures) files.push_back({picture});
        }
    });
    // For the drawer, and for the empty hand once an item is used up.
    std::ranges::for_each(tarnvel.items->carried(), addItem);
    stage::prepareImages(files);
}

// Waits for all pictures that the room shows now, asking for them together.
void awaitPictures(const RoomData& room) {
    std::vector<std::string> files;
    const auto add = [&](const RoomPicture& picture) {
        const stage::ImageFile place = placeOf(picture);
        if (place.directory == storage::resources) files.push_back(place.path);
    };
    add(pictureOf(room));
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (rule::holds(overlay.condition)) add(pictureOf(room, overlay));
    }
    storage::pending::await(files);
}

// Arrows first, then the first spot that is hit.
void answer(const RoomData& room, double x, double y) {
    if (!tarnvel.frame->hideInterfaces) {
        for (int arrow = 0; arrow < RoomData::arrowCount; ++arrow) {
            const RoomData::Way& way = room.arrows[arrow];
            if (way.target == 0 || !Display::isImageInTapLocation(arrowButton(arrow), x, y))
                continue;
            tarnvel.flags->set(flag::_wasNavUsingArrows, true);
            tarnvel.views->viewSet(way.target);
            return rule::run(way.actions);
        }
    }
    for (const RoomData::Spot& spot : room.spots) {
        if ((spot.guard && !rule::holds(*spot.guard)) || !spot.place.contains(x, y)) continue;
        return rule::run(spot.actions);
    }
    tarnvel.sound->soundMiss();
}

}  // namespace

// ---- Drawing.

void CurrentRoom::displayViewAndOverviews(bool noFallback) {
    const int view = tarnvel.views->viewGet();
    if (const RoomData* room = findRoom(view)) {
        draw(*room);
    } else if (!noFallback) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "Failed to show a view ID #" + std::to_string(view) +
            " BAD ! Hacking up a fix by going to firstView... Ugh!");
        // The game was saved in a room that this program doesn't have. If the view before it
        // exists, the player can go on from there. From the first view he can't, so the saved game
        // must be kept as it is.
        const int last = tarnvel.views->viewGetLast();
        const bool canStay = findRoom(last) != nullptr;
        if (!canStay) tarnvel.db->keepAsItIs();
        tarnvel.views->viewSet(canStay ? last : firstView);
        displayViewAndOverviews(true);
    }
}

void CurrentRoom::draw(const RoomData& room) {
    // A blank line in the log between redraws, but never two in a row: most redraws log nothing.
    if (!tarnvel.reports->debugMessages.ends_with("\n")) printToConsole("");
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
    pending_.after(30, prepareNextPictures);  // the room itself is drawn first
}

void CurrentRoom::prepare(int view) {
    const RoomData* room = findRoom(view);
    if (room == nullptr) return;
    std::vector<stage::ImageFile> files{placeOf(pictureOf(*room))};
    for (const RoomData::Overlay& overlay : room->overlays)
        files.push_back(placeOf(pictureOf(*room, overlay)));
    stage::prepareImages(files);
}

// False when the room's picture, or one from the asset bundle, is missing. The redraw then stops
// there.
bool CurrentRoom::drawPictures(const RoomData& room) {
    auto isThere = [&](const RoomPicture& picture) {
        return room.isPackaged || tarnvel.rad->VerifyRadFileExists(picture.name);
    };
    const RoomPicture background = pictureOf(room);
    if (!isThere(background)) return false;
    awaitPictures(room);
    Display& display = *tarnvel.display;
    darkness_.remove();
    display.displayRemoveOldOverviews();
    if (!display.displayViewBackImage(background.folder, background.name)) {
        showDarkness();
        awaitPicture();
        return false;
    }
    display.viewBackImage.addTouchListener(
        [this](const TouchEvent& event) { return handleViewTouchEvent(event); });
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (!rule::holds(overlay.condition)) continue;
        const RoomPicture picture = pictureOf(room, overlay);
        if (!isThere(picture)) return false;
        display.addOverview(picture.folder, picture.name, overlay.slot, overlay.centre.x,
                            overlay.centre.y, overlay.size.width, overlay.size.height);
    }
    return true;
}

// Called only when nobody is drawing the room's picture: awaitPictures() would have waited for it.
void CurrentRoom::showDarkness() {
    darkness_ = stage::group();
    darkness_.insert(stage::fullScreen(stage::black));
    darkness_.insert(stage::text({.text = tarnvel.texts->messageGet(23897),
                                  .x = screen::contentWidth / 2,
                                  .y = screen::contentHeight / 2,
                                  .width = screen::contentWidth / 2,
                                  .font = tarnvel.display->font,
                                  .size = tarnvel.texts->fontGetSizeScale(30)}));
}

// Taps do nothing while there is no picture, so the room is redrawn as soon as the file exists or
// somebody is drawing it.
void CurrentRoom::awaitPicture() {
    pending_.after(1000, [this] {
        const RoomData* here = findRoom(tarnvel.views->viewGet());
        if (here == nullptr || tarnvel.display->viewBackImage) return;
        const stage::ImageFile file = placeOf(pictureOf(*here));
        const bool canShow =
            !tarnvel.frame->disableNextDisplayImages &&
            (storage::exists(file.path, file.directory) || storage::pending::isPending(file.path));
        if (canShow) return tarnvel.frame->displayImages();
        awaitPicture();
    });
}

// ---- Answering.

bool CurrentRoom::handleViewTouchEvent(const TouchEvent& event) {
    if (event.phase == TouchPhase::began) handleNormalTapEvent(event.x, event.y);
    return true;
}

void CurrentRoom::handleNormalTapEvent(double x, double y) {
    tapped_ = {x, y};
    tarnvel.notes->deleteNotes();
    if (tarnvel.camera->cameraArePicturesInProgress()) return;
    const int view = tarnvel.views->viewGet();
    const RoomData* room = findRoom(view);
    if (room == nullptr) return;
    tarnvel.frame->redrawAfter([&] {
        answer(*room, x, y);
        // A tap that stays in the room makes no footstep.
        if (tarnvel.views->viewGet() == view && tarnvel.views->viewGetLast() != view)
            tarnvel.views->viewSetLast(view);
    });
}

void CurrentRoom::runLater(double milliseconds, std::function<void()> callback) {
    pending_.after(milliseconds, std::move(callback));
}
