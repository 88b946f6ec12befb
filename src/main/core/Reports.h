// The log, alerts, and the reports of errors that must not stop play.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/widgets/Dialogs.h"

// Writes one line to the log, which the developer console shows.
void printToConsole(const std::string& text);

// Numbers as the game writes them everywhere: "5", "70.1"; booleans as "true" and "false".
std::string tostringsafe(double number);
std::string tostringsafe(bool value);

class Reports {
  public:
    Reports();
    ~Reports();

    // An error that play survives: an error event in a production build, an alert in the others.
    void displayEpicErrorToNoneClients(const std::string& text);

    // Up to five buttons; the answer counts them from 1.
    void showAlert(const std::string& title, const std::string& text,
                   const std::vector<std::string>& buttons = {},
                   std::function<void(const dialogs::AlertAnswer&)> listener = {});

    void applyAndroidImmesiveSticky();  // full screen without the system's bars

    std::string debugMessages;        // the last 5,000 bytes of the log, roughly
    std::string debugMessagesLong;    // the last 50,000
    std::function<void()> onNewLine;  // the open console's
};
