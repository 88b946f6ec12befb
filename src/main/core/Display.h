// Draws the view's pictures, and makes and places what the screens of the game share.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/stage/Stage.h"

// The location of pictures that come with the asset bundle; every other one is a packaged folder.
constexpr const char* radView = "RAD_VIEW";

enum class Vertical { top, center, bottom };
enum class Horizontal { left, center, right };

class Display {
  public:
    // Where a view's picture lies on this machine.
    static stage::ImageFile placeOf(const std::string& location, const std::string& file);
    // The view's picture; false when there is none.
    bool displayViewBackImage(const std::string& location, const std::string& file);
    void displayRemoveOldOverviews();
    // A picture over the view; nothing when it can't be made.
    stage::Object addOverview(const std::string& location, const std::string& file, int slot,
                              double x, double y, double width, double height);
    stage::Object displayImageAtGameResolution(const std::string& location,
                                               const std::string& file);

    void viewEffectSet(const std::string& name);
    void viewEffectRemove();
    void displayViewApplyFilter();
    bool applyViewFilter(stage::Object picture);  // that of the view; false when it has none

    // By the edges of the visible area; the vertical edge and offset come first.
    void displayFloatObject(stage::Object object, Vertical vertical, Horizontal horizontal,
                            double verticalOffset = 0, double horizontalOffset = 0);
    double convertPercentWidthToPixelLength(double percentage) const;
    double convertPercentHeightToPixelLength(double percentage) const;
    static bool isImageInTapLocation(const stage::Object& object, double x, double y);

    void fillScreen();  // with the content, whose edges may be cut off

    // What lies beneath the object gets no touches and taps.
    static void swallowTouches(stage::Object object);
    // The object keeps its touches, and acts as soon as a finger goes down on it.
    static void whenTouched(stage::Object object, std::function<void()> action);
    // The same when that finger is lifted: wherever it has slipped to, and where its touch is
    // cancelled. One that was down before means something else, and one that got lost nothing.
    static void whenLifted(stage::Object object, std::function<void(const TouchEvent&)> action);

    stage::Object createStockHorizontalBar(double height, bool border = true);
    // The action's false suppresses the click.
    stage::Object createStockButton(const std::string& label, double width, double height,
                                    std::function<bool()> action, double fontSize);

    void displayAdjustInventoryIcon();

    stage::Object viewBackImage;
    std::vector<stage::Object> overview;  // by slot, from 0; some are empty

    // The fonts of the game.
    std::string font;                                 // texts; set at the start
    std::string fontmenu = "Oswald-Regular.ttf";      // titles and menus
    std::string fontCaptions = "Oswald-Regular.ttf";  // spoken lines
    std::string fontHandwriting = "tarnvelflexibles/ziridEVA.handwriting.ttf";

    // The visible area in content units: as shipped the content, since masks cover the rest.
    double minVisibleX = 0, minVisibleY = 0, maxVisibleX = 1280, maxVisibleY = 720;

    struct Buttons {
        stage::Object leftView, leftShiftView, rightView, rightShiftView, upView, backView;
        stage::Object inventoryIcon, menuIcon;
        std::string currentDisplayIcon;
        stage::Sheet buttonSheet;
    } buttons;

  private:
    bool handleInventoryIconTouchEvent(const TouchEvent& event);
};
