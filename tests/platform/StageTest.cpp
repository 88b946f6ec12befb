/*
 * Builds small trees of stage objects and checks their order, parents, bounds and looks through
 * the handles, then feeds in picture files that are missing or damaged. Expected bounds are worked
 * out by hand in content coordinates, where y grows downwards and a new rectangle is centred on
 * its position. Handles stay usable after their object has gone and then do nothing. Whether
 * something has to be drawn again is read from a flag of the tree, and taking that flag clears it.
 */
#include <gtest/gtest.h>
#include <jpeglib.h>

#include <cstdio>
#include <cstdlib>

#include "PlatformTest.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Tree.h"

namespace {

using stage::Bounds;
using stage::Object;

class StageTest : public PlatformTest {
  protected:
    static std::vector<Object> children(const Object& group) {
        std::vector<Object> all;
        // Index 0 lies at the back, so the lists expected in the tests read from the bottom to the
        // top.
        for (int i = 0; i < group.childCount(); ++i) all.push_back(group.child(i));
        return all;
    }
};

// Returns a progressive JPEG of one pixel, whose first scan comes this many times.
std::string jpegOfScans(int times) {
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = jpeg.image_height = 1;
    jpeg.input_components = 1;
    jpeg.in_color_space = JCS_GRAYSCALE;
    jpeg_set_defaults(&jpeg);
    // Has to follow the defaults, which would otherwise clear the list of scans it sets up.
    jpeg_simple_progression(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    JSAMPLE grey = 99;
    JSAMPROW row = &grey;
    jpeg_write_scanlines(&jpeg, &row, 1);
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    std::string file(reinterpret_cast<char*>(bytes), size);
    std::free(bytes);
    // A scan begins with its own marker and here ends where the next Huffman table begins. The
    // copies go in front of the first scan. One is there already, so 50 scans take 49 insertions.
    const size_t first = file.find("\xFF\xDA");
    const std::string scan = file.substr(first, file.find("\xFF\xC4", first) - first);
    for (int i = 1; i < times; ++i) file.insert(first, scan);
    return file;
}

void expectBounds(const Bounds& bounds, const Bounds& expected) {
    EXPECT_NEAR(bounds.xMin, expected.xMin, 1e-6);
    EXPECT_NEAR(bounds.yMin, expected.yMin, 1e-6);
    EXPECT_NEAR(bounds.xMax, expected.xMax, 1e-6);
    EXPECT_NEAR(bounds.yMax, expected.yMax, 1e-6);
}

TEST_F(StageTest, NewObjectsLieOnTopAndCanBeRaisedAndSentBack) {
    Object a = stage::rectangle(0, 0, 1, 1), b = stage::group(), c = stage::circle(0, 0, 1);
    EXPECT_EQ(children(stage::root()), (std::vector{a, b, c}));
    a.toFront();
    EXPECT_EQ(children(stage::root()), (std::vector{b, c, a}));
    a.toFront();
    c.toBack();
    EXPECT_EQ(children(stage::root()), (std::vector{c, b, a}));
    b.insert(c);
    b.insert(0, a);
    EXPECT_EQ(children(b), (std::vector{a, c}));
    // The object is taken out before the index counts: {a, c} becomes {c}, and place 1 is then
    // behind c. An index beyond the end, like 99 below, means the top.
    b.insert(1, a);  // also works within its own group
    EXPECT_EQ(children(b), (std::vector{c, a}));
    b.insert(99, c);
    EXPECT_EQ(children(b), (std::vector{a, c}));
    EXPECT_EQ(a.parent(), b);
}

TEST_F(StageTest, AnObjectCanLieOnlyInAGroupAndNotInItself) {
    Object outer = stage::group(), inner = stage::group(), shape = stage::rectangle(0, 0, 1, 1);
    outer.insert(inner);
    // This call and the next three are refused and change nothing. This one would close a ring in
    // which the two groups contain each other and no longer hang from the root.
    inner.insert(outer);
    inner.insert(inner);
    shape.insert(inner);
    outer.insert(stage::root());
    EXPECT_EQ(inner.parent(), outer);
    EXPECT_EQ(outer.parent(), stage::root());
    stage::root().remove();
    EXPECT_TRUE(shape.exists());
}

TEST_F(StageTest, RemovalTakesTheWholeSubtreeAndLeavesHarmlessHandles) {
    Object group = stage::group(), child = stage::rectangle(7, 7, 10, 10);
    group.insert(child);
    group.remove();
    group.remove();
    // Created after the removal, so it would be hit if an old handle could reach whatever takes
    // the place of its object. An x of 99 or another parent would show that.
    Object successor = stage::rectangle(1, 2, 3, 4);
    for (Object gone : {group, child, Object()}) {
        EXPECT_FALSE(gone.exists());
        gone.setX(99);
        gone.setText("gone");
        gone.toFront();
        gone.insert(successor);
        stage::root().insert(gone);
        gone.addTouchListener([](const TouchEvent&) { return true; });
        EXPECT_FALSE(gone.sendTouch({}));
        EXPECT_EQ(gone.x(), 0);
        EXPECT_EQ(gone.bounds(), Bounds());
        gone.remove();
    }
    EXPECT_EQ(successor.x(), 1);
    EXPECT_EQ(successor.parent(), stage::root());
}

TEST_F(StageTest, AListenerMayHoldWhatComesBackToTheStageWhenItGoes) {
    struct Owner {
        Object owned = stage::group();
        ~Owner() {
            owned.remove();
            stage::rectangle(0, 0, 1, 1);
        }
    };
    Object object = stage::group();
    // The listener holds the last reference to the Owner. Its destructor removes one object and
    // creates another before remove returns, so the tree has to bear being changed from there.
    // Both groups must be gone afterwards and only the new rectangle left.
    object.addTouchListener(
        [owner = std::make_shared<Owner>()](const TouchEvent&) { return true; });
    object.remove();
    EXPECT_EQ(stage::root().childCount(), 1);
}

TEST_F(StageTest, BoundsFollowAnchorScaleRotationAndGroups) {
    Object object = stage::rectangle(100, 50, 40, 20);
    expectBounds(object.bounds(), {80, 40, 120, 60});
    // The anchor says which point of the shape lies on its position. 0 and 1 mean the lower left
    // corner, so the 40 by 20 box spans 100 to 140 and 30 to 50. The scale of -2 then mirrors it
    // to the left, 80 wide.
    object.setAnchor(0, 1);
    expectBounds(object.bounds(), {100, 30, 140, 50});
    object.setXScale(-2);
    expectBounds(object.bounds(), {20, 30, 100, 50});
    EXPECT_EQ(object.width(), 40);
    object.setRotation(90);  // clockwise: what pointed left now points up
    expectBounds(object.bounds(), {100, -30, 120, 50});

    Object group = stage::group();
    group.insert(object);
    group.setPosition(1000, 500);
    group.setScale(0.5);
    // The group halves and then shifts: x 100 to 120 becomes 50 to 60 and then 1050 to 1060. Its
    // own width of 20 is measured before its scale. Local coordinates count from the upper left
    // corner of the unscaled shape, which puts the anchor at (0, 20).
    expectBounds(group.bounds(), {1050, 485, 1060, 525});
    EXPECT_NEAR(group.width(), 20, 1e-6);
    EXPECT_NEAR(group.height(), 80, 1e-6);
    stage::Point corner = object.toContent(0, 20);  // its anchor
    EXPECT_NEAR(corner.x, 1050, 1e-6);
    EXPECT_NEAR(corner.y, 525, 1e-6);
    EXPECT_NEAR(object.toLocal(1050, 525).y, 20, 1e-6);
}

TEST_F(StageTest, AGroupCanCentreItsChildrenAndCollapseAboutTheirMiddle) {
    Object group = stage::group();
    group.insert(stage::rectangle(500, 300, 100, 60));
    group.setPosition(640, 360);
    expectBounds(group.bounds(), {1090, 630, 1190, 690});
    group.setAnchorsChildren(true);
    expectBounds(group.bounds(), {590, 330, 690, 390});
    // Squeezes the 60 to a tenth about the middle at 360, which gives 357 to 363. The height that
    // is reported stays unscaled.
    group.setHeight(6);
    expectBounds(group.bounds(), {590, 357, 690, 363});
    EXPECT_EQ(group.height(), 60);
}

TEST_F(StageTest, CentredGroupsMayLieManyDeep) {
    Object inner = stage::rectangle(500, 300, 100, 60);
    for (int i = 0; i < 40; ++i) {  // if each one doubled the time, this would never end
        Object group = stage::group();
        group.insert(inner);
        group.setAnchorsChildren(true);
        inner = group;
    }
    expectBounds(inner.bounds(), {-50, -30, 50, 30});
}

TEST_F(StageTest, ALineLiesWhereItsPointsAre) {
    Object line = stage::line({{10, 20}, {110, 20}, {110, 70}}, 4);
    expectBounds(line.bounds(), {8, 18, 112, 72});
    line.move(5, 0);
    expectBounds(line.bounds(), {13, 18, 117, 72});
}

TEST_F(StageTest, TextsKeepTheirAnchorInPlace) {
    Object text = stage::text({.text = "Wer ist da?", .x = 200, .y = 100, .size = 20});
    double width = text.width(), height = text.height();
    EXPECT_GT(width, 50);
    EXPECT_GT(height, 15);
    text.setText("Кто там? Кто там?\n\nDa.");
    EXPECT_GT(text.width(), width);
    EXPECT_NEAR(text.height(), 3 * height, 1);
    text.setFontSize(10.5);
    EXPECT_LT(text.height(), 2 * height);
    expectBounds(text.bounds(), {200 - text.width() / 2, 100 - text.height() / 2,
                                 200 + text.width() / 2, 100 + text.height() / 2});
    text.setWidth(60);
    EXPECT_EQ(text.width(), 60);
    EXPECT_GT(text.height(), 1.5 * height);
}

TEST_F(StageTest, TextsBreakAtNewlinesAndBetweenWordsThatDontFit) {
    const double line = stage::text({.text = "a"}).height();
    const double width = stage::text({.text = "Incomprehensible"}).width();
    struct Case {
        const char* text;
        int lines;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"", 1},
             {"a b c", 1},
             {"a\n\nb\n", 4},
             {"Incomprehensible", 1},
             {"Incomprehensible noises", 2},
             {"Unbelievably incomprehensible noises", 3},
             {"Incomprehensibilities behind the door", 2},  // the first word is too long
             {"Непостижимые звуки за дверью", 2},
         }) {
        // The width is measured from the font, so the cases don't depend on its exact size. The
        // added 0.1 keeps rounding from deciding whether a word just fits. A newline at the end
        // opens one more line, hence the 4 in the third case.
        EXPECT_NEAR(stage::text({.text = c.text, .width = width + 0.1}).height(), c.lines * line,
                    0.01)
            << c.text;
    }
}

TEST_F(StageTest, LettersStandAsNearAsTheirShapesAllow) {
    auto widthOf = [](const char* text) {
        return stage::text({.text = text, .size = 100}).width();
    };
    EXPECT_LT(widthOf("To"), widthOf("T") + widthOf("o") - 5);
    EXPECT_NEAR(widthOf("in"), widthOf("i") + widthOf("n"), 0.01);
    EXPECT_NEAR(widthOf("To To"), 2 * widthOf("To") + widthOf(" "), 0.01) << "words keep apart";

    // This font has an older kind of kerning table, which gives each letter half of the kerning.
    auto boldWidthOf = [](const char* text) {
        return stage::text({.text = text, .font = "OpenSans-Bold", .size = 100}).width();
    };
    EXPECT_LT(boldWidthOf("Ta"), boldWidthOf("T") + boldWidthOf("a") - 6);
}

TEST_F(StageTest, PicturesHaveTheirOwnSizeOrTheGivenOne) {
    writePicture("sheet.png", 60, 20, [](int, int) { return stage::white; });
    EXPECT_EQ(stage::image("sheet.png").width(), 60);
    Object stretched = stage::image("sheet.png", 100, 50);
    EXPECT_EQ(stretched.height(), 50);
    stretched.setWidth(30);
    EXPECT_EQ(stretched.xScale(), 1);
    EXPECT_EQ(stretched.width(), 30);

    stage::Sheet sheet{.path = "sheet.png", .frames = {{0, 0, 20, 20}, {20, 0, 40, 10}}};
    Object figure = stage::sheetImage(sheet, 0);
    EXPECT_EQ(figure.width(), 20);
    figure.setFrame(1);
    EXPECT_EQ(figure.width(), 40);
    figure.setFrame(2);
    // A width that was given outlasts a change of frame, so frame 0 is then 5 wide and not 20.
    figure.setWidth(5);
    figure.setFrame(0);
    EXPECT_EQ(figure.width(), 5);
    EXPECT_FALSE(stage::sheetImage(sheet, 2));
}

TEST_F(StageTest, WhateverChangesALookIsDrawn) {
    writePicture("dot.png", 4, 4, [](int, int) { return stage::white; });
    Object object =
        stage::sheetImage({.path = "dot.png", .frames = {{0, 0, 2, 2}, {2, 2, 2, 2}}}, 0);
    Object group = stage::group(), text = stage::text({.text = "a"});
    object.setFilter({"sepia", {}});
    object.setMask("dot.png");
    struct Case {
        const char* name;
        std::function<void()> change;
    };
    // The cases run in this order on the same objects and build on each other: the filter's field
    // is set before the filter is cleared, and the group is removed only after the object has been
    // put into it.
    for (const Case& c : std::initializer_list<Case>{
             {"position", [&] { object.setPosition(3, 4); }},
             {"width", [&] { object.setWidth(9); }},
             {"height", [&] { object.setHeight(9); }},
             {"scale", [&] { object.setScale(2); }},
             {"rotation", [&] { object.setRotation(2); }},
             {"anchor", [&] { object.setAnchor(0, 0); }},
             {"opacity", [&] { object.setOpacity(0.5); }},
             {"visible", [&] { object.setVisible(false); }},
             {"tint", [&] { object.setTint(stage::black); }},
             {"stroke", [&] { object.setStroke(2, stage::black); }},
             {"stroke's picture", [&] { object.setStrokePicture("dot.png"); }},
             {"frame", [&] { object.setFrame(1); }},
             {"filter's field", [&] { object.setFilterField("intensity", 0.5); }},
             {"filter", [&] { object.clearFilter(); }},
             {"mask's place", [&] { object.setMaskPosition(1, 1); }},
             {"mask's scale", [&] { object.setMaskScale(2, 2); }},
             {"mask", [&] { object.clearMask(); }},
             {"new mask", [&] { object.setMask("dot.png"); }},
             {"text", [&] { text.setText("b"); }},
             {"text's size", [&] { text.setFontSize(30); }},
             {"order", [&] { object.toFront(); }},
             {"group", [&] { group.insert(object); }},
             {"centred children", [&] { group.setAnchorsChildren(true); }},
             {"clip",
              [&] {
                  group.setClip({0, 0, 2, 2});
              }},
             {"redraw", [&] { stage::snapshot(5, 5).redraw(); }},
             {"removal", [&] { group.remove(); }},
             {"new object", [&] { stage::group(); }},
         }) {
        // Clears the flag left by the previous step, so that only the change under test can set
        // it. A call that sets what is already there, as with the text b below, must leave it
        // alone.
        stage::Tree::takeChange();
        c.change();
        EXPECT_TRUE(stage::Tree::takeChange()) << c.name;
    }
    text.setText("b");
    text.setOpacity(1);
    EXPECT_FALSE(stage::Tree::takeChange());
}

// A large one would hold the game up for minutes.
TEST_F(StageTest, AJpegOfAThousandScansIsNoPicture) {
    for (const int times : {1, 50, 1000}) {
        storage::write("scans.jpg", storage::documents, jpegOfScans(times));
        // 50 scans must still pass and 1000 must not; where the limit lies between them is left
        // open.
        EXPECT_EQ(stage::isPicture("scans.jpg", storage::documents), times < 1000) << times;
    }
}

TEST_F(StageTest, AMissingPictureGivesNothing) {
    EXPECT_FALSE(stage::image("missing.png"));
    EXPECT_FALSE(stage::image("../../etc/passwd", 10, 10));
    EXPECT_FALSE(stage::sheetImage({.path = "missing.png", .frames = {{0, 0, 1, 1}}}, 0));
    EXPECT_EQ(stage::root().childCount(), 0);
}

// Decoding one of them would take minutes or all memory, or give half a picture.
TEST_F(StageTest, ABrokenPictureGivesNothing) {
    writePicture("good.png", 40, 30, [](int x, int y) { return stage::Color{x / 40.0, y / 30.0}; });
    stage::Object good = stage::image("good.png");
    ASSERT_TRUE(good);
    const std::string png = *storage::read("good.png", storage::resources);
    const size_t dataLength = png.find("IDAT") - 4;
    // The explicit length of 7 is needed because the literal contains a zero byte, at which the
    // string would otherwise end. Height and width follow after it: 02D0 and 0500 make 720 by 1280
    // pixels.
    const std::string jpegHead("\xFF\xD8\xFF\xC0\x00\x11\x08", 7), rest(10, '\1');
    const std::string end = "\xFF\xD9";
    // Overwrites bytes in place and keeps the file's length. Place 16 is the PNG's width, after 8
    // bytes of signature, 4 of length and 4 of name. The header chunk takes 25 bytes from place 8,
    // so inserting the original at 33 gives a file that states two sizes.
    auto with = [](std::string file, size_t place, const std::string& bytes) {
        return file.replace(place, bytes.size(), bytes);
    };
    struct Case {
        const char* name;
        std::string content;
        bool isGood;
    };
    // A PNG chunk has 12 bytes besides its data, so a length of FFFFFFF4 adds up to 2^32, which is
    // 0 in 32 bits, and a reader that adds this way would never move on. FFDC by FFDC is about 4.3
    // billion pixels. After the mark that has no length, FFC0 read as one would lead exactly to
    // the second, smaller header: 9 bytes are there and FFC0 - 9 more follow.
    for (const Case& each : std::vector<Case>{
             {"whole PNG", png, true},
             {"whole JPEG", jpegHead + std::string("\x02\xD0\x05\x00", 4) + rest + end, true},
             {"nothing", "", false},
             {"cut PNG", png.substr(0, png.size() - 20), false},
             {"endless chunk", with(png, dataLength, "\x7F\xFF\xFF\xFF"), false},
             {"chunk without an end", with(png, dataLength, "\xFF\xFF\xFF\xF4"), false},
             {"wide PNG", with(png, 16, std::string("\x7F\x00\x00\x28", 4)), false},
             {"two sizes", with(png, 16, std::string("\x7F\x00\x00\x28", 4)).insert(33, png, 8, 25),
              false},
             {"JPEG for all memory", jpegHead + "\xFF\xDC\xFF\xDC" + rest + end, false},
             {"JPEG with a mark that has no length",
              "\xFF\xD8\xFF\x01\xFF\xC0" + jpegHead.substr(4) + "\xFF\xDC\xFF\xDC" +
                  std::string(0xFFC0 - 9, '\1') + jpegHead.substr(2) +
                  std::string("\x02\xD0\x05\x00", 4) + rest + end,
              false},
             {"cut JPEG", jpegHead + std::string("\x02\xD0\x05\x00", 4) + rest, false},
             {"only marks", std::string(100000, '\xFF'), false},
         }) {
        // The write is asserted, or a file that was never stored would pass as one that was
        // refused.
        ASSERT_TRUE(storage::write(each.name, storage::documents, each.content));
        EXPECT_EQ(stage::image(each.name, storage::documents).exists(), each.isGood) << each.name;
    }
}

}  // namespace
