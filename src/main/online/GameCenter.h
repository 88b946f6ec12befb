// The stores' game services: signing in, and achievements. Offered only where the machine has them.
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
