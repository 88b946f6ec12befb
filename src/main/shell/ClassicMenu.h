// The pause menu of editions without the heads-up display: an icon at the lower left, and a panel
// over the view.
#pragma once

#include "main/shell/Wall.h"
#include "platform/stage/Stage.h"

class ClassicMenu {
  public:
    ClassicMenu();  // fills its entries of the shell

  private:
    void displayAdjustMenuIcon();
    void displayAdjustMenu();
    void addCorners();
    void displayAdjustMuteIcon();
    void close();

    Wall panel_;
    stage::Object muteIcon_;
};
