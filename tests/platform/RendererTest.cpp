// What the stage looks like, pixel by pixel.
#include <GLES2/gl2.h>
#include <SDL.h>

#include <fstream>
#include <memory>

#include "platform/PlatformTest.h"
#include "platform/Window.h"
#include "platform/stage/Tree.h"

using namespace stage;

namespace {

// Sets up small scenes on a 1280 by 720 stage, y growing downwards, and compares the colors of
// chosen pixels with ones worked out beforehand. look() gets them by capturing the stage,
// lookAtWindow() by drawing the window and reading it back through OpenGL. Both leave a surface in
// pixels_, which at(), expectColor() and lightIn() read, so one of them has to run first, and
// again after a scene changes, or the checks see the old picture. The spots follow from objects
// being placed by their middle: a 100 wide rectangle at x 100 spans 50 to 150.
constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};

class RendererTest : public PlatformTest {
  protected:
    // The pixel tests need a real OpenGL output, hence offscreen in place of the base's default.
    // The black rectangle covers the whole stage, so spots that nothing else covers read as black.
    RendererTest() : PlatformTest(application::Output::offscreen) {
        rectangle(640, 360, 1280, 720, black);
    }

    // Reads the pixels of the whole stage as it stands.
    void look() {
        // The capture is itself an object on the stage. It goes as soon as its pixels are read,
        // otherwise the next look() would find it lying over the scene.
        Object shot = captureScreen();
        pixels_.reset(Node::of(shot)->picture->read());
        shot.remove();
        ASSERT_TRUE(pixels_);
        ASSERT_EQ(pixels_->w, 1280);
    }
    // Draws the window and reads its pixels. OpenGL counts their rows from the bottom.
    void lookAtWindow() {
        draw(Tree::screen(), window::view());
        readWindow();
    }
    void readWindow() {  // as the last frame left it
        const int width = window::view().pixelWidth, height = window::view().pixelHeight;
        // RGBA32 names the order of the bytes in memory, whatever the machine's byte order. It
        // matches what glReadPixels writes and what at() picks apart.
        pixels_.reset(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
        ASSERT_TRUE(pixels_);
        // Rows are fetched singly so that they can be turned over: with a height of 720, row 0 of
        // the surface comes from OpenGL's row 719. Stepping by the pitch also allows for padding
        // at the end of a row.
        for (int y = 0; y < height; ++y) {
            glReadPixels(0, height - 1 - y, width, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                         static_cast<uint8_t*>(pixels_->pixels) + y * pixels_->pitch);
        }
    }
    // Needs a surface from an earlier look and a spot inside it, since nothing is checked here.
    // Alpha is dropped.
    Color at(int x, int y) const {
        const auto* row = static_cast<const uint8_t*>(pixels_->pixels) + y * pixels_->pitch;
        const uint8_t* pixel = row + x * 4;
        return {pixel[0] / 255.0, pixel[1] / 255.0, pixel[2] / 255.0};
    }
    // The tolerance of 0.02 is about 5 of the 255 steps of a channel, which leaves room for
    // rounding in blending and scaling.
    void expectColor(int x, int y, const Color& color, const char* what = "") const {
        const Color seen = at(x, y);
        EXPECT_NEAR(seen.red, color.red, 0.02) << what << " at " << x << ", " << y;
        EXPECT_NEAR(seen.green, color.green, 0.02) << what << " at " << x << ", " << y;
        EXPECT_NEAR(seen.blue, color.blue, 0.02) << what << " at " << x << ", " << y;
    }
    // Returns how much of a rectangle is lit, from 0 to 1.
    double lightIn(int x1, int y1, int x2, int y2) const {
        // Averages the green channel alone, which is enough for white or grey content. The right
        // and bottom bounds are exclusive and the rectangle must not be empty, as its area is the
        // divisor.
        double sum = 0;
        for (int y = y1; y < y2; ++y) {
            for (int x = x1; x < x2; ++x) sum += at(x, y).green;
        }
        return sum / ((x2 - x1) * (y2 - y1));
    }

  private:
    // Lets unique_ptr release surfaces through SDL, which allocated them, instead of with delete.
    struct Free {
        void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    };
    std::unique_ptr<SDL_Surface, Free> pixels_;
};

TEST_F(RendererTest, LaterObjectsAndRaisedOnesCoverOthers) {
    // The two rectangles span x 50 to 150 and 80 to 180. At 60 there is just the red one, while
    // 120 lies in both and shows which is on top.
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
    // In the group the square spans x 5 to 15. Scaled by 2 its middle is 20 to the right of the
    // origin, and the clockwise quarter turn puts it 20 below, at 200, 320. Without the turn it
    // would be at 220, 300, the spot expected black. The opacities multiply to 0.5 × 0.5 = 0.25.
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
    // Each source pixel becomes a block of 100 by 100, and the spots lie 10 pixels inside the
    // outer corners. Mirroring brings green to the top left, where the tint halves it.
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
    // The 4 pixel mask grows to 100 by 100 around the rectangle's middle, from 350 to 450, with
    // its white half ending at 400. The spot at 310 is inside the rectangle, which starts at 300,
    // but outside the mask.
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
    // Contrast 2 doubles the distance from 0.5: 0.6 becomes 0.7, 0.4 becomes 0.3, and 0.2 would
    // become -0.1 and is cut off at 0. The polynomial swaps red and blue. Sepia at intensity 0
    // must change nothing.
    const Case cases[] = {
        {{"exposure", {{"exposure", {1}}}}, {0.724, 0.518, 0.270}},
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

TEST_F(RendererTest, AFilterThatCanDoNothingSaysSo) {
    writePicture("brown.png", 1, 1, [](int, int) { return Color{0.6, 0.4, 0.2}; });
    // The object exists before the capture of stderr starts, so the words can come from setFilter
    // alone and have to be written during the call, not when a frame is drawn.
    auto wordsAbout = [](Object object, const char* filter) {
        testing::internal::CaptureStderr();
        object.setFilter({filter, {}});
        return testing::internal::GetCapturedStderr();
    };
    // A picture filter on a picture and a generator on a rectangle are fine and stay silent. A
    // misspelt name, a picture filter on a plain rectangle and a filter on a group each bring a
    // message.
    EXPECT_EQ(wordsAbout(image("brown.png", 100, 100), "sepia"), "");
    EXPECT_EQ(wordsAbout(rectangle(0, 0, 9, 9), "noise"), "");
    EXPECT_NE(wordsAbout(image("brown.png", 100, 100), "sepiia"), "");
    EXPECT_NE(wordsAbout(rectangle(0, 0, 9, 9), "sepia"), "");
    EXPECT_NE(wordsAbout(group(), "blur"), "");
}

TEST_F(RendererTest, BlursSpreadWhatTheirNamesSay) {
    // White in its top left quarter, with a vertical edge at x 640 and a horizontal one at y 360.
    writePicture("corner.png", 1280, 720,
                 [](int x, int y) { return x < 640 && y < 360 ? white : black; });
    // At its own size the picture fills the stage pixel for pixel, so spots can be given in the
    // coordinates of the file.
    Object picture = image("corner.png");
    picture.setPosition(640, 360);
    const Color grey{0.5, 0.5, 0.5};
    struct Spot {
        int x, y;
        Color color;
        double tolerance = 0.03;
    };
    struct Case {
        Filter filter;
        std::vector<Spot> spots;
    };
    // A spot on a blurred edge gets the wide tolerance of 0.1, as it is only roughly half lit. The
    // horizontal blur has to leave the edge at y 360 sharp, from 356 to 363. Once the zoom's
    // center moves to the left border, the edge at x 640 no longer leads to it and turns grey,
    // while places near that border stay white.
    const Case cases[] = {
        {{"blur", {{"size", {20}}}},
         {{640, 100, grey, 0.1}, {100, 360, grey, 0.1}, {100, 100, white}, {690, 100, black}}},
        {{"horizontalBlur", {{"size", {20}}}},
         {{640, 100, grey, 0.1}, {100, 356, white}, {100, 363, black}, {690, 100, black}}},
        {{"horizontalBlur", {{"size", {0}}}}, {{638, 100, white}, {641, 100, black}}},
        // Edges that lead to the center stay sharp.
        {{"zoomBlur", {{"intensity", {1.5}}}}, {{630, 100, white}, {650, 100, black}}},
        {{"zoomBlur", {{"intensity", {1.5}}, {"centreX", {0}}, {"centreY", {0.25}}}},
         {{640, 180, grey, 0.1}, {100, 176, white}, {3, 180, white}}},
        {{"zoomBlur", {{"intensity", {0}}, {"centreX", {0}}}}, {{638, 100, white}}},
    };
    for (const Case& each : cases) {
        picture.setFilter(each.filter);
        look();
        for (const Spot& spot : each.spots) {
            EXPECT_NEAR(at(spot.x, spot.y).green, spot.color.green, spot.tolerance)
                << each.filter.name << " at " << spot.x << ", " << spot.y;
        }
    }
}

TEST_F(RendererTest, ABloomShinesAboutBrightPlacesAndEndsAsThePlainPicture) {
    const Color dark{0.2, 0.1, 0};
    writePicture("lamp.png", 400, 200, [&](int x, int) { return x < 200 ? white : dark; });
    auto bloom = [](double addedAlpha, double gamma, double size) {
        return Filter{"bloom",
                      {{"addedAlpha", {addedAlpha}}, {"gamma", {gamma}}, {"size", {size}}}};
    };
    Object picture = image("lamp.png");
    picture.setPosition(300, 300);
    // The picture, a capture of it and a snapshot must all look the same.
    Object drawn = capture(picture), shown = snapshot(400, 200);
    drawn.setPosition(900, 300);
    Object copy = image("lamp.png");
    copy.setPosition(200, 100);
    shown.insert(copy);
    shown.setPosition(300, 600);
    // Copies of an Object stand for the same thing on the stage, so filtering the loop's copy
    // changes what is drawn. With x in the middle, x + 100 is the middle of the dark half and x +
    // 202 is just past the right edge at x + 200.
    for (Object each : {picture, drawn, shown}) {
        const int x = static_cast<int>(each.x()), y = static_cast<int>(each.y());
        each.setFilter(bloom(2, 10, 20));
        look();
        expectColor(x + 100, y, white, "flashes");
        expectColor(x + 202, y, black, "beyond its edge");
        // At full strength and gamma 1 the dark half gains its own light once more: 0.2 + 0.2 and
        // 0.1 + 0.1. Five pixels from the white half, light from there has to come on top of that.
        each.setFilter(bloom(1, 1, 20));
        look();
        expectColor(x + 100, y, {0.4, 0.2, 0}, "lit by itself");
        EXPECT_GT(at(x + 5, y).green, 0.35) << "lit by the bright place beside it";
        // Changes one field and keeps the others. With gamma 0 the bloom must add nothing, even
        // right beside the white half.
        each.setFilterField("gamma", 0);
        look();
        expectColor(x + 100, y, dark, "plain");
        expectColor(x + 5, y, dark, "plain");
    }
}

TEST_F(RendererTest, ABloomWithAShoulderKeepsShapesHoweverStrongItIs) {
    const Color dark{0.1, 0.1, 0.1}, bright{0.5, 0.5, 0.5};
    writePicture("lamp.png", 400, 200, [&](int x, int) { return x < 200 ? bright : dark; });
    Object picture = image("lamp.png");
    picture.setPosition(300, 300);
    // Simply added, thirty times its own light would take even the dark half to 0.1 + 30 × 0.1 =
    // 3.1, and both halves would end up white. The shoulder has to keep them apart: above 0.8 and
    // below 0.5, measured 100 pixels from the seam.
    picture.setFilter({"bloom", {{"addedAlpha", {30}}, {"shoulder", {1}}}});
    look();
    EXPECT_GT(at(200, 300).green, 0.8);
    EXPECT_LT(at(400, 300).green, 0.5);
}

TEST_F(RendererTest, GeneratorsFillRectanglesWithTheirPattern) {
    // Spans x 440 to 840, so the spot at 445 is still inside and tests that the beams have faded
    // out before the border. The aspect of 2 is that of the rectangle, 400 to 200.
    Object beams = rectangle(640, 360, 400, 200);
    beams.setFilter({"sunbeams", {{"aspect", {2}}, {"seed", {0.2}}}});
    look();
    expectColor(640, 360, white, "the source");
    expectColor(445, 360, black, "the beams end before the rectangle");
    beams.setOpacity(0.5);
    look();
    expectColor(640, 360, {0.5, 0.5, 0.5});
    beams.remove();

    rectangle(640, 360, 400, 200).setFilter({"noise", {}});
    // The clock stands still unless a test moves it, so each call first lets 17 ms pass, a little
    // over one frame at 60 Hz. It then samples 190 pixels of row 360.
    auto grains = [&] {
        wait(17);
        look();
        std::vector<double> seen;
        for (int x = 450; x < 830; x += 2) seen.push_back(at(x, 360).green);
        return seen;
    };
    const std::vector<double> first = grains();
    // Reads the surface that the first grains() left behind, so it has to come before the second
    // call.
    EXPECT_NEAR(lightIn(450, 270, 830, 450), 0.5, 0.05);
    EXPECT_NE(first, grains()) << "other noise in each frame";
    EXPECT_TRUE(Tree::takeChange()) << "without anybody's help";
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
        // The text box spans x 440 to 840, and these are the 80 pixels at either end. A short line
        // lights the end it is aligned to and must leave the other at exactly 0.
        const double left = lightIn(440, 280, 520, 320), right = lightIn(760, 280, 840, 320);
        const bool isLeft = each.align == Align::left;
        EXPECT_GT(isLeft ? left : right, 0.05) << each.text;
        EXPECT_EQ(isLeft ? right : left, 0) << each.text;
        const double oneLine = written.height();
        // Three copies are too wide for the 400 pixels, so the text has to wrap, which shows as a
        // height of nearly two lines or more.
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
    // Changes the child alone. The snapshot goes on showing the pixels it was drawn with until
    // redraw() asks for new ones.
    child.setTint(green);
    look();
    expectColor(200, 200, red, "not drawn again yet");
    shown.redraw();
    look();
    expectColor(200, 200, green);
}

TEST_F(RendererTest, WindowAndCapturesShowTheSame) {
    writePicture("white.png", 40, 40, [](int, int) { return white; });
    writePicture("glass.png", 40, 40, [](int, int) { return Color{1, 0, 0, 0.5}; });
    writePicture("halves.png", 40, 40, [](int x, int) { return x < 20 ? red : green; });
    // One column in four is white. Shown at 40 pixels instead of 320, eight columns fall on each
    // pixel and must average to 0.25, where picking single columns would give stripes of white and
    // black.
    writePicture("lines.png", 320, 320, [](int x, int) { return x % 4 == 0 ? white : black; });
    struct Spot {
        int x, y;
        Color color;
    };
    struct Case {
        const char* name;
        std::function<void()> arrange;
        std::vector<Spot> spots;
    };
    const Case cases[] = {
        {"a picture's own transparency",
         [] {
             // Half of red over white gives 1, 0.5, 0.5.
             image("white.png").setPosition(100, 100);
             image("glass.png").setPosition(100, 100);
         },
         {{100, 100, {1, 0.5, 0.5}}}},
        {"what a large picture covers, and what looks out beside it",
         [] {
             // The blue rectangle spans x 290 to 990 and the picture 310 to 970, which leaves 20
             // pixels of blue at either side. Leaving out what the picture covers must not lose
             // them.
             rectangle(640, 360, 700, 100, blue);
             image("halves.png", 660, 400).setPosition(640, 360);
         },
         {{300, 350, blue}, {400, 350, red}, {940, 350, green}}},
        {"a large picture that fades in",
         [] {
             // The picture covers the whole stage but is half transparent, so the blue beneath
             // still has to be drawn: half white and half blue give 0.5, 0.5, 1.
             rectangle(640, 360, 1280, 720, blue);
             Object picture = image("white.png", 1280, 720);
             picture.setPosition(640, 360);
             picture.setOpacity(0.5);
         },
         {{640, 360, {0.5, 0.5, 1}}}},
        {"masks within masks show what all of them show",
         [] {
             // Each mask is moved a different way, so they share less than any of them shows.
             Object masked = rectangle(0, 0, 100, 100, white);
             // Each round wraps the result of the last in another group, which ends in four nested
             // masks. Each mask reaches 20 pixels from its own middle, so together they leave -10
             // to 5 in both directions, or 90 to 105 on the stage. The spots lie 2 or 3 pixels to
             // either side of those borders.
             for (const Point& way : {Point{10, 0}, Point{0, 10}, Point{-15, 0}, Point{0, -15}}) {
                 Object outer = group();
                 outer.insert(masked);
                 outer.setMask("white.png");
                 outer.setMaskPosition(way.x, way.y);
                 masked = outer;
             }
             masked.setPosition(100, 100);
         },
         {{92, 92, white},
          {103, 103, white},
          {88, 100, black},
          {107, 100, black},
          {100, 88, black},
          {100, 107, black}}},
        {"a frame of a sheet",
         [] {
             // Frames count from 0, so this is the green right half, 20 pixels wide from 90 to
             // 110. The whole sheet would still show something at 115.
             sheetImage({.path = "halves.png", .frames = {{0, 0, 20, 40}, {20, 0, 20, 40}}}, 1)
                 .setPosition(100, 100);
         },
         {{91, 100, green}, {109, 100, green}, {115, 100, black}}},
        {"a larger frame, without a trace of the next one",
         [] {
             // Enlarged to 80 pixels, the frame spans x 60 to 140. Smoothing at its left border
             // could mix in the red column next to it in the sheet, hence the spots on the
             // outermost pixels.
             Object frame = sheetImage({.path = "halves.png", .frames = {{20, 0, 20, 40}}}, 0);
             frame.setScale(4);
             frame.setPosition(100, 100);
         },
         {{60, 100, green}, {139, 100, green}}},
        {"thin lines of a picture that is shown small",
         [] { image("lines.png", 40, 40).setPosition(100, 100); },
         {{95, 100, {0.25, 0.25, 0.25}}, {104, 100, {0.25, 0.25, 0.25}}}},
        {"a clip cuts off what lies outside",
         [] {
             Object clipped = group();
             clipped.insert(rectangle(0, 0, 200, 200, white));
             clipped.setPosition(100, 100);
             // The four numbers are left, top, right and bottom around the group's own origin, not
             // a size: x 90 to 130 and y 50 to 110 on the stage.
             clipped.setClip({-10, -50, 30, 10});
         },
         {{88, 100, black}, {92, 52, white}, {128, 108, white}, {100, 112, black}}},
        {"round corners",
         [] { roundedRectangle(100, 100, 80, 40, 20, red); },
         {{61, 81, black}, {80, 81, red}, {61, 100, red}}},
        {"a line with a picture along it",
         [] {
             line({{50, 100}, {150, 100}}, 20).setStrokePicture("halves.png");
         },
         {{60, 95, red}, {140, 95, green}, {140, 115, black}}},
        {"a filter on a capture",
         [] {
             Object shape = rectangle(100, 100, 40, 40, red);
             Object drawn = capture(shape);
             shape.remove();
             // The coefficients come in fours, one set for each channel that goes in. The first
             // set says what red turns into, here 0 red, 0.5 green and 1 blue.
             drawn.setFilter(
                 {"colorPolynomial",
                  {{"coefficients", {0, 0.5, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1}}}});
         },
         {{100, 100, {0, 0.5, 1}}}},
    };
    // Empties the stage before each case, the fixture's black ground included, so spots expected
    // black have to come out black with nothing drawn there. The same spots are then checked in
    // the window and in a capture.
    for (const Case& each : cases) {
        while (root().childCount() > 0) root().child(0).remove();
        each.arrange();
        lookAtWindow();
        for (const Spot& spot : each.spots) expectColor(spot.x, spot.y, spot.color, each.name);
        look();
        for (const Spot& spot : each.spots) expectColor(spot.x, spot.y, spot.color, each.name);
    }
}

TEST_F(RendererTest, ACaptureHoldsTheTreeAsItStoodAtTheCall) {
    Object shape = rectangle(100, 100, 40, 40, red), other = rectangle(300, 100, 40, 40, green);
    // Taken before the tint, this capture must stay red, while the later one of the shape alone is
    // blue. It lies on top until it is removed, and moving the first by 50 shows that both of its
    // rectangles outlived their originals.
    Object whole = captureScreen();
    shape.setTint(blue);
    Object part = capture(shape);
    shape.remove();
    other.remove();
    look();
    expectColor(100, 100, blue);
    part.remove();
    whole.move(50, 0);
    look();
    expectColor(150, 100, red);
    expectColor(350, 100, green);
}

TEST_F(RendererTest, ASnapshotLeavesItsSurroundingsAloneAndCanBeCaptured) {
    Object shown = snapshot(60, 40);
    shown.setPosition(100, 100);
    // The bar is wider than the snapshot, which spans x 70 to 130 on the stage, so it has to be
    // cut off between the spots at 69 and 71. The green square far away shows that drawing into
    // the snapshot does not upset the rest of the frame.
    shown.insert(rectangle(30, 20, 100, 20, red));
    rectangle(900, 600, 20, 20, green);
    lookAtWindow();  // the frame that draws the snapshot
    expectColor(900, 600, green);
    expectColor(71, 100, red);
    expectColor(69, 100, black);
    expectColor(100, 85, black);
    capture(shown);
    shown.setVisible(false);
    look();
    expectColor(100, 100, red);
}

TEST_F(RendererTest, TheContentStaysWholeAndInTheMiddleOfAnyWindow) {
    rectangle(10, 10, 20, 20, red);
    rectangle(1270, 710, 20, 20, green);
    struct Case {
        int width, height;
        int left, top;  // where the content begins
    };
    // The content is scaled to fit and centered. In 1280 by 360 it shrinks by half to 640 by 360,
    // leaving (1280 - 640) / 2 = 320 at either side. The corner squares are then 10 pixels wide,
    // and the spots lie about 3 pixels inside them.
    for (const Case& each : {Case{1280, 360, 320, 0}, {640, 720, 0, 180}, {640, 360, 0, 0}}) {
        SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), each.width, each.height);
        application::frame();
        lookAtWindow();
        expectColor(each.left + 3, each.top + 3, red);
        expectColor(each.width - each.left - 4, each.height - each.top - 4, green);
    }
}

TEST_F(RendererTest, PicturesFollowTheirFilesWhenTold) {
    // Makes a new object each time, on top of the earlier ones, so the color tells whether the
    // name led to the known picture or to the file as it is now.
    auto expectNewImage = [&](const Color& color, const char* what) {
        image("wall.png").setPosition(100, 100);
        look();
        expectColor(100, 100, color, what);
    };
    writePicture("wall.png", 4, 4, [](int, int) { return red; });
    expectNewImage(red, "first");
    writePicture("wall.png", 4, 4, [](int, int) { return blue; });
    expectNewImage(red, "still known");
    // Pictures are forgotten by directory. This one came from the resources, so forgetting the
    // temporary ones must not touch it.
    forgetPictures(storage::temporary);
    expectNewImage(red, "another directory forgotten");
    forgetPictures(storage::resources);
    expectNewImage(blue, "forgotten");
}

TEST_F(RendererTest, PreparedImagesAreShownWithoutTheirFiles) {
    writePicture("wall.png", 4, 4, [](int, int) { return red; });
    // The missing file comes first in the list to show that it does not keep the next one from
    // being prepared.
    prepareImages({{"missing.png"}, {"wall.png"}});
    // The texture stays 0 until the picture is ready, which happens on real time and not on the
    // test's clock. waitUntil therefore sleeps and runs frames in between.
    waitUntil([] { return openPicture("wall.png", storage::resources)->texture != 0; });
    std::filesystem::remove("wall.png");
    image("wall.png").setPosition(100, 100);
    look();
    expectColor(100, 100, red);
}

TEST_F(RendererTest, WhatStaysFaintComesOnceItIsDecoded) {
    writePicture("ghost.png", 40, 40, [](int, int) { return white; });
    Object ghost = image("ghost.png");
    ghost.setPosition(100, 100);
    ghost.setOpacity(0.2);
    waitUntil([] { return openPicture("ghost.png", storage::resources)->texture != 0; });
    application::frame();
    // Reads what application::frame() drew. lookAtWindow() would draw once more by itself and so
    // hide it if the arrival of the picture had not led to a new frame.
    readWindow();
    expectColor(100, 100, {0.2, 0.2, 0.2}, "without anybody's help");
}

TEST_F(RendererTest, APictureThatWasShownPixelForPixelIsSmoothWhenItGrows) {
    writePicture("edge.png", 6, 6, [](int x, int) { return x < 3 ? black : white; });
    Object picture = image("edge.png");
    picture.setPosition(100, 100);
    // This first look matters: it has the picture drawn at its own size, with a hard seam at x
    // 100. Whatever sampling suits that must not stick once the picture is 30 times as large,
    // where the seam blends to 0.5.
    look();
    expectColor(102, 100, white);
    expectColor(98, 100, black);
    picture.setScale(30);
    look();
    EXPECT_NEAR(at(100, 100).green, 0.5, 0.05);
}

TEST_F(RendererTest, PicturesAndMasksReachTheirLastPixelWhateverTheirSize) {
    // Their textures are larger than the pictures.
    writePicture("edged.png", 256, 256, [](int x, int y) {
        return x == 255 ? green : y == 255 ? blue : red;
    });
    writePicture("mask.png", 256, 256,
                 [](int x, int y) { return x == 255 || y == 255 ? white : black; });
    // Ten screen pixels to each source pixel: the last column covers x 1270 to 1280 and the last
    // row y 710 to 720. The red spots lie two source pixels further in, clear of the smoothing
    // between neighbors.
    Object large = image("edged.png", 2560, 2560);
    large.setPosition(1280 - 1280, 720 - 1280);  // its bottom right corner is the screen's
    look();
    expectColor(1275, 300, green);
    expectColor(1255, 300, red);
    expectColor(600, 715, blue);
    expectColor(600, 695, red);
    large.setMask("mask.png");
    large.setMaskScale(10, 10);
    look();
    expectColor(1275, 300, green, "masked");
    expectColor(1255, 300, black, "masked");
    expectColor(600, 715, blue, "masked");
}

TEST_F(RendererTest, WhatIsTooLargeForATextureIsDrawnSmaller) {
    writePicture("long.png", 20000, 2, [](int, int) { return green; });
    Object pictures[] = {group(), snapshot(20000, 10), image("long.png")};
    for (Object& each : pictures) {
        // The group's origin is the middle of its content and the snapshot's is its top left
        // corner, so the same rectangle is centered at 0 in one and at 10000 in the other.
        if (each != pictures[2])
            each.insert(rectangle(each == pictures[0] ? 0 : 10000, 5, 20000, 10, green));
        Object shot = capture(each);
        ASSERT_TRUE(shot);
        // The capture keeps its size on the stage even though a texture with fewer pixels stands
        // behind it.
        EXPECT_EQ(shot.width(), 20000);
        for (Object& other : pictures) other.setVisible(false);
        // Covers what earlier rounds left, so that green can only come from the capture raised
        // above it. The greater height makes the thin strip easy to hit.
        rectangle(640, 360, 1280, 720, black);
        shot.setPosition(640, 360);
        shot.setHeight(100);
        shot.toFront();
        look();
        expectColor(640, 360, green);
        shot.remove();
        // Has to happen before save() and the next round, because captures leave out what is
        // invisible.
        for (Object& other : pictures) other.setVisible(true);
        EXPECT_TRUE(save(each, "long.jpg", storage::caches));
    }
}

TEST_F(RendererTest, ACaptureLeavesOutWhatIsInvisible) {
    Object all = group();
    all.insert(rectangle(100, 100, 50, 30, green));
    // If this hidden square counted, the capture would reach from x 75 to 100005. Without it the
    // size is that of the green one, and the capture stands where that stood.
    all.insert(rectangle(100000, 0, 10, 10, red));
    all.child(1).setVisible(false);
    const Object shot = capture(all);
    EXPECT_EQ(shot.width(), 50);
    EXPECT_EQ(shot.height(), 30);
    EXPECT_EQ(shot.x(), 100);
}

TEST_F(RendererTest, ThroughTheGapsOfACaptureOneSeesWhatLiesBeneath) {
    rectangle(640, 360, 1280, 720, blue);
    Object bars = group();
    bars.insert(rectangle(200, 360, 400, 720, green));
    bars.insert(rectangle(1080, 360, 400, 720, green));
    // The bars leave a gap from x 400 to 880. Though its bounds fill the screen, the capture must
    // not be taken for something that covers all beneath it, with or without a filter. Both spots
    // are at least 200 pixels from a bar's inner edge, well out of the blur's reach.
    Object shot = capture(bars);  // as large as the screen
    bars.remove();
    for (const Filter& filter : {Filter{}, Filter{"blur", {{"size", {8}}}}}) {
        if (!filter.name.empty()) shot.setFilter(filter);
        lookAtWindow();
        expectColor(200, 360, green, filter.name.c_str());
        expectColor(640, 360, blue, filter.name.c_str());
    }
}

// The header's string is given its length of 12 because it contains a zero byte, at which it would
// otherwise end.
TEST_F(RendererTest, ABrokenPictureHidesNothing) {
    // A header that promises 1280 x 720 pixels, and no data.
    std::ofstream(home.path / "packaged" / "broken.jpg", std::ios::binary)
        << std::string("\xFF\xD8\xFF\xC0\x00\x11\x08\x02\xD0\x05\x00\x03", 12) +
               std::string(9, '\1') + "\xFF\xD9";
    rectangle(640, 360, 1280, 720, green);
    Object broken = image("broken.jpg");
    broken.setPosition(640, 360);
    // The size is known from the header alone. As the picture seems to fill the stage, the green
    // beneath may count as covered until decoding fails, which is why a redraw has to follow.
    EXPECT_EQ(broken.width(), 1280);
    application::frame();
    EXPECT_TRUE(Tree::takeChange());  // a redraw is due, to show what lies beneath
    look();
    expectColor(640, 360, green);
}

TEST_F(RendererTest, RoomsThatWereLeftLongAgoGiveTheirMemoryBack) {
    const std::filesystem::path packaged = home.path / "packaged";
    writePicture("0.png", 1280, 720, [](int, int) { return red; });
    for (int room = 1; room <= 60; ++room) {
        const std::string name = std::to_string(room) + ".png";
        // Hard links give each room a picture with its own name, and so its own texture, without
        // writing 60 files.
        std::filesystem::create_hard_link(packaged / "0.png", packaged / name);
        Object picture = image(name);
        application::frame();
        picture.remove();
    }
    // Counts textures by trying the low names, which drivers usually hand out first; glIsTexture
    // yields 1 for each that exists. Sixty pictures were shown, so fewer than 50 means old ones
    // were released, and more than 1 shows that the count finds any at all.
    int textures = 0;
    for (GLuint each = 1; each < 1000; ++each) textures += glIsTexture(each);
    EXPECT_GT(textures, 1);
    EXPECT_LT(textures, 50);
}

}  // namespace
