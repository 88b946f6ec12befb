// The help pages of the classic menu: an arrow and texts that explain the screen.
#pragma once

class HelpTutorial {
 public:
    HelpTutorial();
    ~HelpTutorial();
    void generateTutorial();
    void raise();  // above a redraw while it is open

 private:
    struct State;
    State* state_;
};
