// The board at the top of the screen on which the heroine's thoughts are typed.
#pragma once

#include <string>

#include "platform/stage/Stage.h"

class MessageBoard {
 public:
    MessageBoard();
    ~MessageBoard();
    void displayNPCMessageBox();  // shows the pending message and takes it
    void putAway();               // no message: beneath the view, typing stopped
    double bubbleHeight() const;  // the up arrow makes room for it

    stage::Object npcTextGroup;
    std::string lastMessageShown;

 private:
    struct State;
    State* state_;
};
