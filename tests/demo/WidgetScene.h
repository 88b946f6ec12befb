// A small scene of what can be touched and heard: a developer looks at it, a test plays it.
#pragma once

#include <algorithm>
#include <cmath>
#include <string>

#include "PictureFile.h"
#include "ToneFile.h"
#include "platform/sound/Sound.h"
#include "platform/stage/Stage.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/Dialogs.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/TableView.h"

// Writes its own sounds and pictures to temporary storage and builds from them a table, a
// scrolling paper with a volume slider, and a column of buttons. The constructor's order matters:
// drawFiles makes the files that sound::load and placeButtons then name. One looping hum starts at
// once; the slider fades its channel and a dialog can end it, while a button and the table's rows
// play the drop. The callbacks hold this, so the scene must stay at its address as long as its
// widgets can be touched.
class WidgetScene {
  public:
    WidgetScene() {
        drawFiles();
        stage::rectangle(640, 360, 1280, 720, {0.13, 0.12, 0.14});
        hum_ = sound::load("hum.wav", storage::temporary);
        drop_ = sound::load("drop.wav", storage::temporary);
        humming = sound::play(hum_, {.loops = sound::forEver});
        fillTable();
        fillPaper();
        placeButtons();
    }

    widgets::TableView table;
    widgets::ScrollView paper;
    stage::Object knob;
    sound::Channel humming = 0;

  private:
    // Shared by the drawn line, the knob's start and the sum in slide, so that they stay in step.
    // Centred on x 210, the slider runs from 60 to 360.
    static constexpr double sliderLength = 300;

    static void drawFiles() {
        auto place = [](const char* name) { return storage::pathOf(name, storage::temporary); };
        // 1000 ms at 110 Hz hold 110 whole waves, so the end of the loop meets its start at the
        // same phase.
        writeTone(place("hum.wav"), {.milliseconds = 1000, .volume = 0.3, .frequency = 110});
        writeTone(place("drop.wav"), {.milliseconds = 90, .frequency = 880});
        // Two stone plates with round corners, side by side: one as it is, and one pressed.
        writePicture(place("plates.png"), 240, 120, [](int x, int y) {
            const bool isPressed = x >= 120;
            const double right = std::abs(x % 120 - 59.5), down = std::abs(y - 59.5);
            // Up to 39 from the plate's middle this is 0, beyond that the distance from the centre
            // of the rounding. In the outermost corner both parts are 20.5, so corner is about 29,
            // inside about -9 and the pixel clear.
            const double corner = std::hypot(std::max(right - 39, 0.0), std::max(down - 39, 0.0));
            const double inside = 20 - corner;  // from the edge
            const double level = (isPressed ? 0.22 : 0.32) + (inside < 3 ? 0.3 : 0);
            return stage::Color{level, level, level * 1.1, std::clamp(inside + 0.5, 0.0, 1.0)};
        });
    }

    void fillTable() {
        table = widgets::TableView({
            .x = 230,
            .y = 360,
            .width = 380,
            .height = 560,
            .background = {0, 0, 0, 0.4},
            .render =
                [](const stage::Object& group, int index, const widgets::TableRow& row) {
                    stage::Object number = stage::circle(40, row.height / 2, 20, {0.5, 0.2, 0.15});
                    stage::Object text = stage::text({.text = row.id, .x = 80, .size = 26});
                    text.setAnchor(0, 0.5);
                    text.setY(row.height / 2);
                    stage::Object digits = stage::text(
                        {.text = std::to_string(index), .x = 40, .y = row.height / 2, .size = 20});
                    // The digits go in after the disc that they lie on. The group arrives const,
                    // but a copy of the handle still inserts into the same group.
                    for (const stage::Object& part : {number, text, digits})
                        stage::Object(group).insert(part);
                },
            .onRowTouch =
                [this](const widgets::TableRowTouch& touch) {
                    sound::play(drop_);
                    // Each touch that the table reports is heard, but a press alone removes the
                    // row.
                    if (touch.kind == widgets::TableRowTouch::Kind::press)
                        table.deleteRow(touch.index);
                },
        });
        for (const char* id : {"Lamp", "Rope", "Brass key", "Matches", "Diary", "Spoon", "Fuse",
                               "Mirror", "Thread", "Old coin", "Photograph", "Candle"})
            table.insertRow({.id = id, .height = 70, .lineColor = {1, 1, 1, 0.25}});
    }

    void fillPaper() {
        paper = widgets::ScrollView({.x = 690,
                                     .y = 360,
                                     .width = 420,
                                     .height = 560,
                                     .paddingAfter = 20,
                                     .background = {0.85, 0.8, 0.68}});
        stage::Object content = paper.content();
        std::string story;
        for (int night = 1; night <= 6; ++night)
            story += "Night " + std::to_string(night) +
                     ". The humming comes from the wall again. Pull the slider to the left and it "
                     "goes, but never for long.\n\n";
        stage::Object text =
            stage::text({.text = story, .width = 360, .size = 24, .align = stage::Align::left});
        text.setTint({0.15, 0.1, 0.08});
        text.setAnchor(0.5, 0);
        text.setPosition(210, 130);
        content.insert(text);
        content.insert(stage::roundedRectangle(210, 70, sliderLength, 8, 4, {0.5, 0.4, 0.3}));
        // The knob starts at x 360, the right end, which slide reads as volume 1.
        knob = stage::circle(210 + sliderLength / 2, 70, 24, {0.5, 0.2, 0.15});
        knob.setStroke(3, {0.2, 0.1, 0.08});
        content.insert(knob);
        knob.addTouchListener([this](const TouchEvent& event) { return slide(event); });
    }

    // Along the slider a finger moves the knob; across it, it scrolls the paper.
    bool slide(const TouchEvent& event) {
        if (event.phase == TouchPhase::began) {
            knob.captureTouch(event.finger);
        } else if (event.phase == TouchPhase::moved) {
            // Measured from where the touch began, so small drifts add up. Past the tap distance
            // the paper gets the event and the volume stays as it is.
            if (std::abs(event.y - event.yStart) > input::tapDistance) {
                paper.takeTouch(event);
                return true;
            }
            // Turns the finger's place on the stage into one on the paper. There x 285 gives 75, a
            // volume of 75 / 300 + 0.5 = 0.75, and the knob goes to 210 + 0.25 * 300 = 285. Beyond
            // the ends the clamp holds it at 60 or 360.
            const double at = paper.content().toLocal(event.x, event.y).x - 210;
            const double volume = std::clamp(at / sliderLength + 0.5, 0.0, 1.0);
            knob.setX(210 + (volume - 0.5) * sliderLength);
            sound::fade(humming, volume, 200);
        } else {
            stage::Object::releaseTouch(event.finger);
        }
        return true;
    }

    void placeButtons() {
        stage::Sheet plates{.path = "plates.png", .frames = {}, .directory = storage::temporary};
        // Nine tiles of the plain plate come first, then nine of the pressed one, each set row by
        // row, so frame 9 begins at (120, 0). The rounding takes about 20 pixels and so lies
        // within the corner tiles.
        for (const double left : {0, 120})
            for (const double y : {0, 40, 80})
                for (const double x : {0, 40, 80}) plates.frames.push_back({left + x, y, 40, 40});
        // Takes plates by reference, which holds because place is used only within this call. The
        // actions outlive it and so capture nothing local.
        auto place = [&](const char* label, double y, double height, std::function<void()> action) {
            widgets::button({.label = label,
                             .x = 1090,
                             .y = y,
                             .width = 280,
                             .height = height,
                             .sheet = plates,
                             .fontSize = 28,
                             .labelPressedColor = {1, 1, 1, 0.5},
                             .action = std::move(action)});
        };
        place("Drop a stone", 150, 90, [this] { sound::play(drop_); });
        place("Ask", 270, 90, [this] {
            dialogs::alert("Stop the humming?", "It may come back when you least expect it.",
                           {"Leave it", "Stop it"}, [this](const dialogs::AlertAnswer& answer) {
                               // Buttons count from 1, so 2 is "Stop it".
                               if (answer.button == 2) sound::fadeOut(humming, 1000);
                           });
        });
        place("Read it all", 430, 170, [] {
            std::string text;
            for (int i = 1; i <= 40; ++i) text += "Line " + std::to_string(i) + " of the letter.\n";
            dialogs::alert("A long letter", text, {"Burn", "Keep", "Hide", "Send back", "Forget"});
        });
        field_ = dialogs::TextField(1090, 600, 280, 50, [this](const std::string& text) {
            // The text comes by reference, so the row takes it before the field is emptied.
            table.insertRow({.id = text, .height = 70, .lineColor = {1, 1, 1, 0.25}});
            field_.setText("");
        });
        field_.setText("Add a thing");
    }

    sound::Sound hum_, drop_;
    dialogs::TextField field_;
};
