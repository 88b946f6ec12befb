// The pause menu of the heads-up display, which also greets players at every start: a handwritten
// page with resume, sound, credits, restart and links.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "main/core/Cover.h"
#include "main/core/Entry.h"
#include "platform/stage/Stage.h"
#include "platform/time/Events.h"

class PauseMenu {
  public:
    ~PauseMenu();

    void PauseGame();
    void DestroyPauseMenu(bool fade);
    void GoResume(bool startsNewGame = true);  // false: shows the view, even in a new game
    void UpdateSoundOnOffText();
    bool isOpen() const { return isPauseMenuShowing_; }

    // Opens the menu, or reopens it, and saves. Called by the pause button, by the drawer when it
    // passes a touch on, and at the start.
    void handleMenuIconTouchEvent();

    // The note that explains the indicator's mandatory or optional lamp.
    static void explainObjective(bool mandatory);

    // Draws a row of the checklist: the objective, with a lamp if it has hints now. Returns the
    // lamp.
    static stage::Object renderObjectiveTableRow(const stage::Object& group, int objectiveID,
                                                 double rowHeight);

    // The banner that asks players to sign in to the game services. Empty if there are none, or if
    // the player has signed in. `questionX` is where its question lies, to the right of its middle.
    static stage::Object signInOffer(double questionX);

    Entry<> CALLBACK_NEWGAME{"CALLBACK_NEWGAME"};    // starts the opening of a new game
    Entry<> CALLBACK_ON_PAUSE{"CALLBACK_ON_PAUSE"};  // each time the menu has opened

  private:
    using Action = std::function<void()>;

    stage::Object addRow(const std::string& text, double size);
    stage::Object addLink(const std::string& text, double x, double y, double size, Action action);
    void addRows();
    void addLogos(double bottom);
    void addMoreGames();
    void addHiddenSquares();
    void CheckShowGameCenterLogin();
    void attachHandlers();
    void raise();  // above a redraw
    void startTutorial();
    void goOnWithTutorial();

    OnTop place_;
    bool isPauseMenuShowing_ = false;
    stage::Object menu_, background_, content_, banner_;
    double rowY_ = 0, rowHeight_ = 0;  // of the last row added

    // What can be tapped once the menu's tutorial is done.
    struct Button {
        stage::Object object;
        Action action;
    };
    std::vector<Button> buttons_;
    int tutorialStep_ = 0;  // 0: not under way

    stage::Object sound_, soundLabel_, soundState_;
    Subscription gameCenter_;
};
