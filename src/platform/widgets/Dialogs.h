// What lies above the stage: alerts, one-line text fields, and whatever the system opens for us.
// Nothing here blocks: answers come later, on the event thread.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/stage/Stage.h"

namespace dialogs {

struct AlertAnswer {
    bool clicked = false;  // false: dismissed
    int button = 0;        // from 1
};

// Up to five buttons; without any there is an "OK". A second alert waits until the first is
// answered. The back key dismisses it.
void alert(const std::string& title, const std::string& text,
           const std::vector<std::string>& buttons,
           std::function<void(const AlertAnswer&)> listener = {});
void setAlertFont(const std::string& name);  // the system's font by default
bool isAlertOpen();
// For tests: the open alert's title, and the button to tap, counted from 1.
std::string alertTitle();
stage::Object alertButton(int number);
void forgetAlerts();  // closes them without an answer

// A one-line text field above the stage, placed by its center. Copies refer to the same field;
// calls on a removed one do nothing.
class TextField {
  public:
    TextField() = default;
    TextField(double x, double y, double width, double height,
              std::function<void(const std::string& text)> submitted,
              stage::Align align = stage::Align::left);
    std::string text() const;
    void setText(const std::string& text);
    void focus();
    void remove();
    bool exists() const;

  private:
    friend void dropKeyboardFocus();
    struct State;
    std::weak_ptr<State> state_;  // its display object owns it
};
void dropKeyboardFocus();  // harmless when no field has it

struct Mail {
    std::string to, subject, body;
    std::string attachment = {};  // a file's name
    storage::Directory attachmentDirectory = storage::caches;
};
struct Share {
    std::string service, message;
    std::string image = {};
    storage::Directory imageDirectory = storage::caches;
    std::string link = {};
};

// What the system can show. Ask first, with the functions that begin with "can". Tests put a
// recorder in its place.
class SystemDialogs {
  public:
    virtual ~SystemDialogs() = default;
    virtual bool canComposeMail() = 0;
    virtual bool canMailPictures() = 0;
    virtual bool composeMail(const Mail& mail) = 0;
    virtual bool canShare(const std::string& service) = 0;
    // If sharing means saving the picture, the listener gets the name of its file.
    virtual bool share(const Share& share,
                       std::function<void(const std::string& file)> listener) = 0;
    virtual bool canRate() = 0;
    virtual bool rate() = 0;
    virtual bool canShowStore() = 0;
    virtual bool showStore(const std::string& appId) = 0;
    virtual bool openUrl(const std::string& url) = 0;  // http, https, mailto, ms-windows-store
};
SystemDialogs& system();
void replaceSystem(SystemDialogs* replacement);  // nullptr: the machine's own again

}  // namespace dialogs
