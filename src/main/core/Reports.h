// The log, alerts, and the reports of errors that must not stop play.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/widgets/Dialogs.h"

// Writes one line to the log, which the developer console shows.
void printToConsole(const std::string& text);

// The text form of a value that the whole game uses: "5", "70.1", "true".
std::string tostringsafe(double number);
std::string tostringsafe(bool value);

class Reports {
  public:
    // Reports an error that play survives: to analytics in a production build, else in an alert.
    void displayEpicErrorToNoneClients(const std::string& text);

    // The answer numbers the buttons from 1.
    void showAlert(const std::string& title, const std::string& text,
                   const std::vector<std::string>& buttons = {},
                   std::function<void(const dialogs::AlertAnswer&)> listener = {});

    // Tells developers in the simulator that what they have just tried works only on a device.
    void noteInSimulator(const std::string& text);

    // For developers: writes the whole state of the game, as assignments that would restore it, to
    // the log and to the file "debugdump.txt" beside the saved game.
    static void gameDevDump();

    void applyAndroidImmesiveSticky();  // hides the system's bars around the game

    std::string debugMessages = "TARNVEL DEBUG\n=============\n";  // the log's last lines
    std::string debugMessagesLong = debugMessages;                 // many more of them
    std::function<void()> onNewLine;  // lets the console show each new line
};
