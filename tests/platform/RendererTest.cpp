// What the stage looks like, pixel by pixel.
#include <SDL.h>

#include <memory>

#include "platform/PlatformTest.h"
#include "platform/stage/Node.h"

using namespace stage;

namespace {

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};

class RendererTest : public PlatformTest {
  protected:
    RendererTest() : PlatformTest(application::Output::offscreen) {
        rectangle(640, 360, 1280, 720, black);
    }

    // Looks at the whole stage as it stands.
    void look() {
        Object shot = captureScreen();
        pixels_.reset(Node::of(shot)->picture->read());
        shot.remove();
        ASSERT_TRUE(pixels_);
        ASSERT_EQ(pixels_->w, 1280);
    }
    Color at(int x, int y) const {
        const auto* row = static_cast<const uint8_t*>(pixels_->pixels) + y * pixels_->pitch;
        const uint8_t* pixel = row + x * 4;
        return {pixel[0] / 255.0, pixel[1] / 255.0, pixel[2] / 255.0};
    }
    void expectColor(int x, int y, const Color& color, const char* what = "") const {
        const Color seen = at(x, y);
        EXPECT_NEAR(seen.red, color.red, 0.02) << what << " at " << x << ", " << y;
        EXPECT_NEAR(seen.green, color.green, 0.02) << what << " at " << x << ", " << y;
        EXPECT_NEAR(seen.blue, color.blue, 0.02) << what << " at " << x << ", " << y;
    }
    // How much of a rectangle is lit, from 0 to 1.
    double lightIn(int x1, int y1, int x2, int y2) const {
        double sum = 0;
        for (int y = y1; y < y2; ++y) {
            for (int x = x1; x < x2; ++x) sum += at(x, y).green;
        }
        return sum / ((x2 - x1) * (y2 - y1));
    }

  private:
    struct Free {
        void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    };
    std::unique_ptr<SDL_Surface, Free> pixels_;
};

TEST_F(RendererTest, LaterObjectsAndRaisedOnesCoverOthers) {
    Object low = rectangle(100, 100, 100, 100, red);
    rectangle(130, 100, 100, 100, green);
    look();
    expectColor(60, 100, red);
    expectColor(120, 100, green);
    low.toFront();
    look();
    expectColor(120, 100, red);
}

TEST_F(RendererTest, AGroupsPlaceScaleAndOpacityGoDownToItsChildren) {
    Object outer = group(), inner = group();
    outer.insert(inner);
    inner.insert(rectangle(10, 0, 10, 10, white));
    outer.setPosition(200, 300);
    outer.setScale(2);
    outer.setRotation(90);
    outer.setOpacity(0.5);
    inner.setOpacity(0.5);
    look();
    expectColor(200, 320, {0.25, 0.25, 0.25}, "turned clockwise");
    expectColor(220, 300, black);
}

TEST_F(RendererTest, PicturesKeepTheirPixelsSharpAndTheirWayUp) {
    writePicture("four.png", 2, 2, [](int x, int y) {
        return y == 0 ? (x == 0 ? red : green) : (x == 0 ? blue : white);
    });
    Object picture = image("four.png", 200, 200);
    picture.setPosition(300, 300);
    look();
    expectColor(210, 210, red);
    expectColor(390, 210, green);
    expectColor(210, 390, blue);
    expectColor(390, 390, white);
    picture.setXScale(-1);
    picture.setTint({1, 0.5, 1});
    look();
    expectColor(210, 210, {0, 0.5, 0}, "mirrored and tinted");
}

TEST_F(RendererTest, AMaskHidesWhatIsDarkInItAndAllBeyond) {
    writePicture("mask.png", 4, 4, [](int x, int) { return x < 2 ? white : black; });
    Object masked = rectangle(400, 300, 200, 200, green);
    masked.setMask("mask.png");
    masked.setMaskScale(25, 25);
    look();
    expectColor(360, 300, green, "lit by the mask");
    expectColor(440, 300, black, "dark in the mask");
    expectColor(310, 300, black, "beyond the mask");
}

TEST_F(RendererTest, FiltersChangeColorsAsTheirNamesSay) {
    writePicture("brown.png", 1, 1, [](int, int) { return Color{0.6, 0.4, 0.2}; });
    Object picture = image("brown.png", 100, 100);
    picture.setPosition(100, 100);
    struct Case {
        Filter filter;
        Color color;
    };
    const Case cases[] = {
        {{"exposure", {{"exposure", {1}}}}, {1, 0.8, 0.4}},
        {{"contrast", {{"contrast", {2}}}}, {0.7, 0.3, 0}},
        {{"sepia", {{"intensity", {0}}}}, {0.6, 0.4, 0.2}},
        {{"colorPolynomial", {{"coefficients", {0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1}}}},
         {0.2, 0.4, 0.6}},
    };
    for (const Case& each : cases) {
        picture.setFilter(each.filter);
        look();
        expectColor(100, 100, each.color, each.filter.name.c_str());
    }
    picture.clearFilter();
    look();
    expectColor(100, 100, {0.6, 0.4, 0.2});
}

TEST_F(RendererTest, TextsStandWhereTheirAlignmentSaysAndWrap) {
    struct Case {
        const char* text;
        Align align;
    };
    for (const Case& each :
         {Case{"Größe, où, año", Align::left}, {"Дверь закрыта", Align::right}}) {
        Object written = text(
            {.text = each.text, .x = 640, .y = 300, .width = 400, .size = 30, .align = each.align});
        look();
        const double left = lightIn(440, 280, 520, 320), right = lightIn(760, 280, 840, 320);
        const bool isLeft = each.align == Align::left;
        EXPECT_GT(isLeft ? left : right, 0.05) << each.text;
        EXPECT_EQ(isLeft ? right : left, 0) << each.text;
        const double oneLine = written.height();
        written.setText(std::string(each.text) + " " + each.text + " " + each.text);
        EXPECT_GT(written.height(), 1.8 * oneLine) << each.text;
        written.remove();
    }
}

TEST_F(RendererTest, ASnapshotShowsItsChildrenAsTheyWereWhenItWasDrawn) {
    Object shown = snapshot(100, 100);
    shown.setPosition(200, 200);
    Object child = rectangle(50, 50, 100, 100, red);
    shown.insert(child);
    shown.redraw();
    look();
    expectColor(200, 200, red);
    child.setTint(green);
    look();
    expectColor(200, 200, red, "not drawn again yet");
    shown.redraw();
    look();
    expectColor(200, 200, green);
}

}  // namespace
