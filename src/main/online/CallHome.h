// Talks to the studio's server: says hello once the player has consented, and passes on the wish to
// be forgotten. The answer to the hello may be a new configuration.
#pragma once

#include <functional>
#include <string>

#include "main/online/ServerConfiguration.h"
#include "platform/net/Http.h"

class CallHome {
  public:
    CallHome();  // fills callHomeInitial, callHomeForgetMe, repeatForgetMe and whenSent
    ~CallHome();

    // For the end of the program: calls `then` when all requests are answered, or after 3 seconds.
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
