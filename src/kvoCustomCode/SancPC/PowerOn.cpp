// How the computer starts: its maker's lines, a logo, and a count of its memory.
#include "kvoCustomCode/SancPC/SancPC.h"
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "platform/stage/Stage.h"

namespace {

// The time runs in milliseconds from power-on. The extra space is added before the line is placed,
// so it moves this line and all later ones.
struct Line {
    double time, spaceAbove;
    const char* text;
};
constexpr Line lines[] = {
    {500, 0, "Tallowick FirstLight BIOS (C) 1999 Tallowick Works"},
    {1000, 0, "ABUS PC35XL BCPI BIOS Revision 0666"},
    {1500, 0, "CPU : Funtel(R) Pendulum(R) CPU C3940X @ 1.00GHz"},
    {2000, 0, " Speed : 1.0GHz     Count : 1"},
    {3300, 80, "Press DEL to run Setup"},
    {4100, 0, "Press F8 for BBS POPUP"},
    {4900, 0, "SD-RAM in Half-Channel Interwoven Mode"},
    {5700, 0, "Initializing SCSI Controllers ... Done."},
};
constexpr const char* lastLines =
    "FirstLight (C) Tallowick Works\n"
    "41-1114-2140-EW09-ZM28-0007-C0";
constexpr double left = 20;

}  // namespace

void SancPC::DoPOST() {
    constexpr double logoTime = 1000, logoFade = 3000, memoryTime = 6500;
    constexpr double logoX = 1130, logoY = 100, logoOpacity = 0.7;
    bootSound_ = tarnvel.sound->soundLoad("gameaudio/SancPcBoot.mp3");
    hum_ = tarnvel.sound->soundLoad("gameaudio/SancPcRunning_Loop.wav");
    bootChannel_ = tarnvel.sound->playLoadedFile(bootSound_, false,
                                                 cover_.time.bind([this] { StartPCHum(); }));
    // The entries must stay in ascending order of time. Each callback continues from the
    // nextLinePosY that the one before left, so a line with an earlier time would take a higher
    // place.
    for (const Line& line : lines) {
        post_.after(line.time, [this, line] {
            printToConsole(std::string("SANC PC: ") + line.text);
            screen_.nextLinePosY += line.spaceAbove;
            screen_.nextLinePosY += screen_.write(line.text, left, screen_.nextLinePosY).height();
        });
    }
    post_.after(logoTime, [=, this] {
        stage::Object logo = stage::image("kvoCustomCode/images/bootLogo.png");
        logo.setPosition(logoX, logoY);
        logo.setOpacity(0);
        screen_.insert(logo);
        post_.to(logo, {.opacity = logoOpacity, .time = logoFade});
        // Skipping becomes possible only now, one second after the start.
        screen_.whenTouched([this] {
            // StartPCHum is bound to the time of the cover, not to post_, so closing post_ in the
            // next call doesn't cancel the hum.
            sound::fadeOut(bootChannel_, 200);  // the hum begins as it ends
            ClearPostAndLaunchMainInterface();
        });
    });
    post_.after(memoryTime, [this] { countMemory(); });
}

void SancPC::countMemory() {
    constexpr int step = 4, all = 256;
    constexpr double untilLastLines = 800, untilMenu = 3000;
    constexpr double spaceAbove = 40, lastBottom = 710;
    // Relies on memoryTime (6500) lying after the last line (5700). Otherwise the count would land
    // among the lines.
    stage::Object count = screen_.write("0", left, screen_.nextLinePosY + spaceAbove);
    count.setAnchor(0, 1);
    // Runs 256 / 4 = 64 times. The 64th call reaches 256, writes "256MB OK" and goes on to the
    // last lines.
    post_.every(
        1,  // with each frame
        [=, this, counted = 0]() mutable {
            counted += step;
            count.setText(std::to_string(counted) + (counted == all ? "MB OK" : ""));
            if (counted < all) return;
            post_.after(untilLastLines, [this] {
                screen_.write(lastLines, left, lastBottom).setAnchor(0, 1);
                post_.after(untilMenu, [this] { ClearPostAndLaunchMainInterface(); });
            });
        },
        all / step);
}

// Called when the startup sound has ended or was cut short. From then on, a touch no longer skips
// anything.
void SancPC::StartPCHum() {
    // Once the keypad exists, the touch action may belong to a text waiting at the end of a page.
    // Clearing it then would leave the player stuck there.
    if (!keyboard_) screen_.whenTouched({});
    tarnvel.sound->playLoadedFile(hum_, true);
}
