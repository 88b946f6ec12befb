// Shows the view's pictures, and makes the bars, buttons and layouts that the game's screens share.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/stage/Stage.h"

// The location of asset-bundle pictures. Any other location is a packaged folder.
constexpr const char* radView = "RAD_VIEW";

enum class Vertical { top, center, bottom };
enum class Horizontal { left, center, right };

class Display {
  public:
    // Where a view's picture lies on this machine.
    static stage::ImageFile placeOf(const std::string& location, const std::string& file);
    // Shows the view's picture. Returns false if it can't be loaded.
    bool displayViewBackImage(const std::string& location, const std::string& file);
    void displayRemoveOldOverviews();
    // Lays a picture over the view. Returns an empty object if it can't be loaded.
    stage::Object addOverview(const std::string& location, const std::string& file, int slot,
                              double x, double y, double width, double height);
    stage::Object displayImageAtGameResolution(const std::string& location,
                                               const std::string& file);

    void viewEffectSet(const std::string& name);
    void viewEffectRemove();
    void displayViewApplyFilter();
    bool applyViewFilter(stage::Object picture);  // the view's current filter; false if it has none

    // Aligns the object with the edges of the visible area. Vertical edge and offset come first.
    void displayFloatObject(stage::Object object, Vertical vertical, Horizontal horizontal,
                            double verticalOffset = 0, double horizontalOffset = 0);
    double convertPercentWidthToPixelLength(double percentage) const;
    double convertPercentHeightToPixelLength(double percentage) const;
    static bool isImageInTapLocation(const stage::Object& object, double x, double y);

    void fillScreen();  // lets the content fill the screen; its edges may then be cut off

    // Keeps touches and taps from what lies beneath the object.
    static void swallowTouches(stage::Object object);
    // Runs the action when a finger goes down on the object, which keeps its touches to itself.
    static void whenTouched(stage::Object object, std::function<void()> action);
    // The same when that finger is lifted, wherever it has slid to, or when its touch is canceled.
    // Fingers that went down elsewhere don't count, and neither do lost touches.
    static void whenLifted(stage::Object object, std::function<void(const TouchEvent&)> action);

    stage::Object createStockHorizontalBar(double height, bool border = true);
    // If the action returns false, no click is heard.
    stage::Object createStockButton(const std::string& label, double width, double height,
                                    std::function<bool()> action, double fontSize);

    void displayAdjustInventoryIcon();

    stage::Object viewBackImage;
    std::vector<stage::Object> overview;  // slot n has index n - 1; some are empty

    // The fonts of the game.
    std::string font;                                 // texts; set at the start
    std::string fontmenu = "Oswald-Regular.ttf";      // titles and menus
    std::string fontCaptions = "Oswald-Regular.ttf";  // spoken lines
    std::string fontHandwriting = "tarnvelflexibles/ziridEVA.handwriting.ttf";

    // The visible area in content units. As shipped, that's the content: masks cover the rest.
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
