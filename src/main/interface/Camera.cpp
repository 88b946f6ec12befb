/*
 * Takes a picture of the current view and offers to share it. Setup builds a transparent frame
 * with captions and the list of places to share to. A picture then runs in steps: hide the
 * interface and redraw, wait, save the screen to a file, bring the interface back, and ask where
 * to send it. The view's number, the file's name and the hold on the interface are kept in members
 * between these steps, because the timer and the alert answer later.
 */
#include "main/interface/Camera.h"

#include "config/Settings.h"
#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/online/Online.h"
#include "platform/data/Utf8.h"
#include "platform/stage/Screen.h"
#include "platform/time/Timer.h"
#include "platform/widgets/Dialogs.h"

namespace {

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }

}  // namespace

// Can run again: it removes the old frame and rebuilds the list of places. With the camera
// switched off it leaves everything as it was.
void Camera::performInitialSetup() {
    if (!tarnvel.switches->useCamera) return;
    for (stage::Object* part : {&pictureTemplate_, &pictureTextMain_, &pictureTextSub_}) {
        part->remove();
    }
    pictureTemplate_ =
        tarnvel.display->displayImageAtGameResolution("tarnvelflexibles", "camera.template.png");
    // Without the template there is no frame to show, and cameraTakePictures() then does nothing.
    if (!pictureTemplate_) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "tarnvel.camera.performInitialSetup: tarnvel.camera.pictureTemplate came back nil!");
        return;
    }
    auto caption = [](int messageID, double y, double size) {
        const stage::Object text = stage::text({.text = messageText(messageID),
                                                .x = screen::contentWidth / 2,
                                                .y = y,
                                                .font = tarnvel.display->font,
                                                .size = tarnvel.texts->fontGetSizeScale(size)});
        stage::shrinkToFit(text, 0.9 * screen::contentWidth);
        return text;
    };
    // The captions hang together: at a content height of 1000, the main one is centered at 837 and
    // the smaller one at 879.
    constexpr double mainY = 0.84 * screen::contentHeight - 3;
    pictureTextMain_ = caption(15644, mainY, 40);
    pictureTextSub_ = caption(15419, mainY + 42, 30);
    setFrameOpacity(0);

    shareLocations_.clear();
    dialogs::SystemDialogs& system = dialogs::system();
    // Adds a place only if the system can share to it, so the prompt shows no button for a missing
    // service.
    auto offer = [&](const char* service, int messageID) {
        if (system.canShare(service)) shareLocations_.push_back({service, messageID});
    };
    const std::string& market = tarnvel.switches->build.market;
    if (market == "apple") {
        offer("twitter", 131);
        offer("facebook", 32);
        offer("sinaWeibo", 540);
        offer("tencentWeibo", 542);
    } else if (market != "windows") {
        offer("share", 541);
    }
    // Reached with an empty list when no service was available, and always for the Windows market,
    // which is offered none above. Mail comes first, then the general share, if there is one.
    if (shareLocations_.empty()) {
        system.canMailPictures() ? shareLocations_.push_back({"mail", 31}) : offer("share", 541);
    }
    // Added without a check, so the prompt has at least this one button.
    shareLocations_.push_back({"discard", 134});
}

void Camera::setFrameOpacity(double opacity) {
    for (stage::Object* part : {&pictureTemplate_, &pictureTextMain_, &pictureTextSub_}) {
        part->setOpacity(opacity);
    }
}

// Each part goes to the front in turn, so the captions end up above the template.
void Camera::raiseFrame() {
    setFrameOpacity(1);
    for (stage::Object* part : {&pictureTemplate_, &pictureTextMain_, &pictureTextSub_}) {
        part->toFront();
    }
}

void Camera::cameraTakePictures() {
    constexpr double untilPicture = 500;
    if (!pictureTemplate_ || cameraArePicturesInProgress()) return;  // off, or its frame is missing
    view_ = tarnvel.views->viewGet();
    tarnvel.views->viewSet(view_);  // makes it the last view, too, like a tap that stays here
    // The interface stays hidden for as long as this hold is kept; takePicture() releases it.
    hidden_ = tarnvel.frame->hideInterfaces.hold();
    tarnvel.frame->redrawSilently();
    Timer::after(untilPicture, [this] { takePicture(); });
}

void Camera::takePicture() {
    tarnvel.sound->soundCameraClick();
    // Named after the view, so a second picture of view 4218 goes by the same name, caps_4218.jpg.
    file_ = "caps_" + std::to_string(view_) + ".jpg";
    if (!stage::saveScreen(file_, storage::caches)) {
        printToConsole("CAMERA: the picture could not be saved");
    }
    // Cleared only now, because the file's name above still needed it.
    view_ = 0;
    setFrameOpacity(0);
    // The hold has to go before the redraw, or the interface would still be missing behind the
    // prompt.
    hidden_.reset();
    tarnvel.frame->redrawSilently();
    promptClientIFAndWhereTheyWantToSavePictures();
}

// The buttons follow the order of shareLocations_, which is how the answer finds its way back to a
// key. The list must not change while the alert is open.
void Camera::promptClientIFAndWhereTheyWantToSavePictures() {
    std::vector<std::string> buttons;
    for (const ShareLocation& location : shareLocations_) {
        buttons.push_back(messageText(location.messageID));
    }
    tarnvel.reports->showAlert(
        messageText(130), messageText(153), buttons, [this](const dialogs::AlertAnswer& answer) {
            if (!answer.clicked) return;
            // Buttons count from 1 and the list from 0: button 3 means shareLocations_[2].
            share(shareLocations_[static_cast<size_t>(answer.button) - 1].key);
        });
}

void Camera::share(const std::string& key) {
    // Leaves before anything is reported or sent.
    if (key == "discard") return;
    tarnvel.online->callHomeSharedCamera(key);
    // Mail has a composer of its own, which takes the picture as an attachment, so this branch
    // returns before the general share below.
    if (key == "mail") {
        dialogs::system().composeMail(
            {.subject = messageText(15644), .body = messageText(544), .attachment = file_});
        tarnvel.reports->noteInSimulator("Sharing over email only works on device if set-up.");
        tarnvel.online->callHomeGameSharedOver("email");
        return;
    }
    std::string text = messageText(544);
    // Only this service gets the tags and the link inside the message; the link is also passed
    // separately to every service.
    if (key == "twitter") text += " " + settings::shareTags + " " + settings::shareLink;
    dialogs::system().share(
        {.service = key, .message = text, .image = file_, .link = settings::shareLink},
        [](const std::string& file) {
            // Puts the name of the file that the callback receives in place of the XXXX in the
            // message.
            tarnvel.reports->showAlert(messageText(130),
                                       utf8::replaceAll(messageText(23887), "XXXX", file),
                                       {messageText(10)});
        });
    tarnvel.reports->noteInSimulator("Sharing stuff and " + key +
                                     " only works on device and if set-up.");
    tarnvel.online->callHomeGameSharedOver(key);
}
