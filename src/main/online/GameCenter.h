// The stores' game services: achievements, and signing in to them. Only offered where a machine has
// them.
#pragma once

#include "platform/services/Services.h"

class GameCenter {
  public:
    GameCenter();  // fills the entries of Online

  private:
    void initGameCenter();
    void handle(const services::GameServicesEvent& event);
    void handleGameCenterButtonPress();
    void requestLoginUserInitiated();
    void unlockAchievement(int number);
    bool isApple() const;
    services::GameServices& service() const;

    bool isInitialised_ = false;
};
