// The pause menu of the heads-up display, which also greets the player at every start: a page of
// handwriting with resume, sound, credits, restart and links.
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
    void GoResume(bool startsNewGame = true);  // else it shows the view, also in a new game
    void UpdateSoundOnOffText();
    bool isOpen() const { return isPauseMenuShowing_; }

    // Opens the menu anew and saves: for the pause button, the drawer's hand-on and the start.
    void handleMenuIconTouchEvent();

    // The note that explains the indicator's mandatory or optional lamp.
    static void explainObjective(bool mandatory);

    // One row of the checklist: the objective in handwriting, with a lamp while it has hints, which
    // it gives back.
    static stage::Object renderObjectiveTableRow(const stage::Object& group, int objectiveID,
                                                 double rowHeight);

    // The banner that asks the player to sign in to the game services; nothing where there are
    // none, or he has. Its question lies this far to the right of its middle.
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
    double rowY_ = 0, rowHeight_ = 0;  // of the row made last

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
