/*
 * Loads the pictures of a view and lays out the interface pieces around them. The back image and
 * the overviews are kept as members, so that the next view can remove them and a filter can be
 * applied to them after loading. Layout is computed from the visible bounds, which fillScreen()
 * refreshes, so whatever depends on them has to be placed after it. The chosen filter lives in a
 * flag: setting or removing it alters no picture until displayViewApplyFilter() runs. Loading
 * failures are reported and give empty objects, which callers have to test for.
 */
#include "main/core/Display.h"

#include <set>
#include <utility>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/game/Filters.h"
#include "main/interface/Inventory.h"
#include "main/online/BundleInstaller.h"
#include "platform/stage/Screen.h"
#include "platform/widgets/Button.h"
#include "tarnvel/swipeInventory/SwipeInventory.h"

namespace {

constexpr double centreX = screen::contentWidth / 2;
constexpr double centreY = screen::contentHeight / 2;

void report(const std::string& text) { tarnvel.reports->displayEpicErrorToNoneClients(text); }

}  // namespace

// With the switch off, radView is treated like any folder name: "a.png" becomes "RAD_VIEW/a.png".
// The bundle path is joined without a slash, so verifiedFolder has to bring its own separator.
stage::ImageFile Display::placeOf(const std::string& location, const std::string& file) {
    if (location == radView && tarnvel.switches->useRadBundles) {
        return {bundles::verifiedFolder + file, bundles::place};
    }
    return {location + "/" + file};
}

bool Display::displayViewBackImage(const std::string& location, const std::string& file) {
    // Remove the old picture while this handle still refers to it. If the new one then fails to
    // load, the view has no back image at all.
    viewBackImage.remove();
    viewBackImage = displayImageAtGameResolution(location, file);
    if (!viewBackImage) report("displayViewBackImage: tarnvel.viewBackImage came back nil!");
    return viewBackImage.exists();
}

stage::Object Display::displayImageAtGameResolution(const std::string& location,
                                                    const std::string& file) {
    if (location.empty()) {
        report("ERROR: displayImageAtGameResolution: location was nil or '', received: ");
        return {};
    }
    if (file.empty()) {
        report("ERROR: displayImageAtGameResolution: imgName was nil or '', received: ");
        return {};
    }
    const stage::ImageFile place = placeOf(location, file);
    if (place.directory != storage::resources)
        printToConsole("RADS -> Showing RAD view (" + file + ")!");
    stage::Object picture =
        stage::image(place.path, screen::contentWidth, screen::contentHeight, place.directory);
    // Only a missing file is reported here. One that exists but can't be loaded comes back empty
    // without a message from this check, and displayViewBackImage() then reports it.
    if (!picture && !storage::exists(place.path, place.directory))
        report("ERROR: displayImageAtGameResolution: No such file: " + place.path);
    picture.setPosition(centreX, centreY);
    return picture;
}

// Two steps are needed: remove() takes the pictures off the stage, while clear() only forgets the
// handles. Unfilled slots get the remove() call as well.
void Display::displayRemoveOldOverviews() {
    for (stage::Object& picture : overview) picture.remove();
    overview.clear();
}

stage::Object Display::addOverview(const std::string& location, const std::string& file, int slot,
                                   double x, double y, double width, double height) {
    const stage::ImageFile place = placeOf(location, file);
    const stage::Object picture = stage::image(place.path, width, height, place.directory);
    if (!picture) {
        report("Failed to create Overview gameimages/" + file);
        return {};
    }
    // Slots start at 1 and may be filled in any order. With an empty list, slot 3 grows it to
    // three entries and fills index 2, leaving indexes 0 and 1 empty. A picture that failed to
    // load has returned before this and changes no slot.
    if (overview.size() < static_cast<size_t>(slot)) overview.resize(static_cast<size_t>(slot));
    overview[static_cast<size_t>(slot) - 1] = picture;
    // The local handle is const, so a temporary copy takes the call. Copies refer to the same
    // picture, so the one kept in overview moves too.
    stage::Object(picture).setPosition(x, y);
    return picture;
}

// Expects the object's position to be its centre. Points exactly on the edge don't count: an
// object 100 wide at x = 640 is hit between 590 and 690, but not at 590 itself.
bool Display::isImageInTapLocation(const stage::Object& object, double x, double y) {
    const double halfWidth = object.width() / 2;
    const double halfHeight = object.height() / 2;
    return object.x() - halfWidth < x && x < object.x() + halfWidth &&
           object.y() - halfHeight < y && y < object.y() + halfHeight;
}

// Positive offsets move right and down, so an inset from the right or bottom edge has to be
// negative. With visible x from 0 to 1280, an object 100 wide at scale 0.5 has a half width of 25;
// aligned right with offset -10, its centre lands at 1280 - 25 - 10 = 1245.
void Display::displayFloatObject(stage::Object object, Vertical vertical, Horizontal horizontal,
                                 double verticalOffset, double horizontalOffset) {
    const double halfWidth = object.width() * object.xScale() / 2;
    const double halfHeight = object.height() * object.yScale() / 2;
    double x = (minVisibleX + maxVisibleX) / 2;
    if (horizontal == Horizontal::left) x = minVisibleX + halfWidth;
    if (horizontal == Horizontal::right) x = maxVisibleX - halfWidth;
    double y = (minVisibleY + maxVisibleY) / 2;
    if (vertical == Vertical::top) y = minVisibleY + halfHeight;
    if (vertical == Vertical::bottom) y = maxVisibleY - halfHeight;
    // The half sizes above are measured from the middle, so the anchor must be there too. The
    // object keeps this anchor afterwards.
    object.setAnchor(0.5, 0.5);
    object.setPosition(x + horizontalOffset, y + verticalOffset);
}

// Measured against the visible area, not the content: 25 percent of a visible width of 1280 is
// 320, and the result grows if fillScreen() widens the bounds.
double Display::convertPercentWidthToPixelLength(double percentage) const {
    return (maxVisibleX - minVisibleX) * percentage / 100;
}

double Display::convertPercentHeightToPixelLength(double percentage) const {
    return (maxVisibleY - minVisibleY) * percentage / 100;
}

void Display::fillScreen() {
    screen::fill();
    // Read the bounds only after fill(), which can change them. Objects that were placed with the
    // old bounds aren't moved here.
    const stage::Bounds visible = screen::visible();
    minVisibleX = visible.xMin;
    minVisibleY = visible.yMin;
    maxVisibleX = visible.xMax;
    maxVisibleY = visible.yMax;
}

// Returning true marks an event as handled. Touches and taps arrive through separate listeners, so
// each kind needs its own.
void Display::swallowTouches(stage::Object object) {
    object.addTouchListener([](const TouchEvent&) { return true; });
    object.addTapListener([](const TapEvent&) { return true; });
}

void Display::whenTouched(stage::Object object, std::function<void()> action) {
    object.addTouchListener([action = std::move(action)](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) action();
        return true;
    });
}

void Display::whenLifted(stage::Object object, std::function<void(const TouchEvent&)> action) {
    // Copied into the listener below, which is mutable so that it can update its own set. Each
    // object thus tracks its fingers separately.
    std::set<FingerId> held;
    object.addTouchListener([action = std::move(action), held](const TouchEvent& event) mutable {
        if (event.phase == TouchPhase::began) {
            // Without the capture, a finger that slides off the object would no longer report its
            // end here, and it would stay in the set.
            event.target->captureTouch(event.finger);
            held.insert(event.finger);
        } else if (event.phase != TouchPhase::moved && held.erase(event.finger) > 0) {
            // Reached only for a finger that went down here, since erase() returns 0 for others.
            // The capture ends before the action runs, so the action is free to remove the object
            // or open something else. A lost touch is released too, but runs nothing.
            stage::Object::releaseTouch(event.finger);
            if (!event.isLost) action(event);
        }
        return true;
    });
}

// The bar starts in the middle of the visible area, for the caller to move. The extra 50 units let
// it reach 25 past each side of the content, which keeps the border's short ends out of sight
// there.
stage::Object Display::createStockHorizontalBar(double height, bool border) {
    stage::Object bar =
        stage::rectangle((minVisibleX + maxVisibleX) / 2, (minVisibleY + maxVisibleY) / 2,
                         screen::contentWidth + 50, height, stage::black);
    if (border) bar.setStroke(3, {0.4, 0.4, 0.4, 0.8});
    return bar;
}

// The sheet and the font are read at this call, so both must be set before a button is made. The
// click can only follow the action, because the action's result decides whether it sounds.
stage::Object Display::createStockButton(const std::string& label, double width, double height,
                                         std::function<bool()> action, double fontSize) {
    return widgets::button({.label = label,
                            .width = width,
                            .height = height,
                            .sheet = buttons.buttonSheet,
                            .font = font,
                            .fontSize = tarnvel.texts->fontGetSizeScale(fontSize),
                            .labelPressedColor = {1, 1, 1, 0.5},
                            .action = [action = std::move(action)] {
                                if (action()) tarnvel.sound->soundClick();
                            }});
}

void Display::viewEffectSet(const std::string& name) {
    if (!tarnvel.switches->useViewFilterEffects) return;
    // An unknown name leaves the previous effect in force.
    if (findFilter(name) == nullptr) {
        report("ERROR: Filter effect not found! (game.filterEffects['" + name + "'])");
        return;
    }
    printToConsole("VIEW EFFECT: Setting effect=" + name);
    tarnvel.flags->set(flag::_currentFilterEffect, name);
}

void Display::viewEffectRemove() {
    if (!tarnvel.switches->useViewFilterEffects) return;
    printToConsole("VIEW EFFECT: Removing current effect=" +
                   tarnvel.flags->text(flag::_currentFilterEffect));
    // Empty text stands for no filter. Pictures that already carry the filter keep it until they
    // are replaced.
    tarnvel.flags->set(flag::_currentFilterEffect, "");
}

void Display::displayViewApplyFilter() {
    // If the filter is missing, report it once and not for each picture.
    if (!applyViewFilter(viewBackImage)) return;
    for (const stage::Object& picture : overview) applyViewFilter(picture);
}

bool Display::applyViewFilter(stage::Object picture) {
    const std::string& name = tarnvel.flags->text(flag::_currentFilterEffect);
    // The empty name has to be ruled out before the lookup, or a view without a filter would be
    // reported as an error.
    if (!tarnvel.switches->useViewFilterEffects || name.empty()) return false;
    const stage::Filter* filter = findFilter(name);
    if (filter == nullptr) {
        report("ERROR: Malformed effect assigned to game.filterEffects['" + name +
               "'] or effect not found.");
        return false;
    }
    picture.setFilter(*filter);
    return true;
}

void Display::displayAdjustInventoryIcon() {
    const ItemId held = tarnvel.items->itemEquipedGet();
    const std::string key = (*tarnvel.items)[held].key;
    // Frame calls this on each full redraw, so an unchanged item must not rebuild the icon.
    if (key == buttons.currentDisplayIcon) return;
    // Stored before loading, so that a picture that can't be loaded is reported once and not at
    // each redraw. The icon then stays empty until another item is held.
    buttons.currentDisplayIcon = key;
    buttons.inventoryIcon.remove();

    const stage::Object picture = stage::image(Inventory::pictureFile(held));
    if (!picture) {
        report(
            "ERROR: trying to display an inventory item that I do no have as the inventory icon.");
        return;
    }
    stage::Object icon = picture;
    if (tarnvel.switches->useZiridEVA) {
        icon = stage::group();
        stage::Object frame = stage::image("tarnvelflexibles/ziridEVA.button.ItemBG.png");
        // Fits the frame to the picture's width: a frame 200 wide behind a picture 100 wide gets
        // scale 0.5. The frame is inserted first so that it lies behind the picture.
        if (frame) frame.setScale(picture.width() / frame.width());
        icon.insert(frame);
        icon.insert(picture);
    }
    // Makes the icon 13 percent of the content's width: at 1280 that is 166.4, so an icon 256 wide
    // gets scale 0.65. This must precede displayFloatObject(), which includes the scale in its
    // half sizes.
    icon.setScale(0.13 * screen::contentWidth / icon.width());
    displayFloatObject(icon, Vertical::bottom, Horizontal::right, -10, -10);
    icon.addTouchListener(
        [this](const TouchEvent& event) { return handleInventoryIconTouchEvent(event); });
    // A new icon would otherwise lie above everything drawn so far. Frame's raiseInterfaces()
    // brings it forward when its layer is due.
    icon.toBack();
    buttons.inventoryIcon = icon;
}

// Later phases are consumed without effect, so one press opens one panel. With the swipe inventory
// on, item::hand opens the swipe inventory, and any other item opens the view of what is held.
bool Display::handleInventoryIconTouchEvent(const TouchEvent& event) {
    if (event.phase != TouchPhase::began) return true;
    if (!tarnvel.switches->useSwipeInventory) {
        tarnvel.inventory->inventoryShow();
    } else if (tarnvel.items->itemEquipedGet() == item::hand) {
        tarnvel.swinventory->ShowInventory();
    } else {
        tarnvel.inventory->inventoryShowWhatsInHand(true);
    }
    return true;
}
