// The studio's server. The game says hello to it after the player's consent, and asks it to forget
// him; its answer may be a new configuration.
#pragma once

#include <functional>
#include <string>

#include "main/online/ServerConfiguration.h"
#include "platform/net/Http.h"

class CallHome {
  public:
    CallHome();  // fills callHomeInitial, callHomeForgetMe and repeatForgetMe
    ~CallHome();

    // For the end of the program: lets what is on its way arrive, but not for long.
    void whenSent(std::function<void()> then);

    ServerConfiguration configuration;

  private:
    static net::Transfer send(const std::string& form,
                              std::function<void(const net::Answer&)> done);
    void sendForgetMe();
    std::string form(const std::string& primary, const std::string& secondary,
                     const std::string& maturityLevel) const;
    void take(const net::Answer& answer);

    net::Transfer transfer_, forgetting_;
};
