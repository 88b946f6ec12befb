// The developer console: shows the log over the game and takes typed commands.
#pragma once

#include "platform/stage/Stage.h"
#include "platform/time/Events.h"
#include "platform/widgets/Dialogs.h"

class Console {
 public:
    Console();
    ~Console();
    void showConsole();
    void hideConsole();
    void run(const std::string& command);

    stage::Object consoleGroup;
};
