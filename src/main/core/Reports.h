// The log, alerts, and the reports of errors that must not stop play.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/widgets/Dialogs.h"

// Writes one line to the log, which the developer console shows.
void printToConsole(const std::string& text);

// Values as the game writes them everywhere: "5", "70.1", "true".
std::string tostringsafe(double number);
std::string tostringsafe(bool value);

class Reports {
  public:
    // An error that play survives: an error event in a production build, an alert in the others.
    void displayEpicErrorToNoneClients(const std::string& text);

    // The answer counts the buttons from 1.
    void showAlert(const std::string& title, const std::string& text,
                   const std::vector<std::string>& buttons = {},
                   std::function<void(const dialogs::AlertAnswer&)> listener = {});

    // For developers: what they have just tried works on a device only.
    void noteInSimulator(const std::string& text);

    // For developers: the whole state, as lines that would set it again, in the log and in the file
    // "debugdump.txt" beside the saved game.
    static void gameDevDump();

    void applyAndroidImmesiveSticky();  // full screen without the system's bars

    std::string debugMessages = "TARNVEL DEBUG\n=============\n";  // the log's last lines
    std::string debugMessagesLong = debugMessages;                 // many more of them
    std::function<void()> onNewLine;                               // the open console's
};
