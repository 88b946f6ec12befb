// The settings that the studio's server sends to tune the game: "KEY=value:KEY=value", with a
// version and a seal over all the rest.
#pragma once

#include <map>
#include <string>
#include <string_view>

class ServerConfiguration {
  public:
    using Table = std::map<std::string, std::string>;

    ServerConfiguration();  // fills processServerConfigInDatabase

    static Table split(const std::string& text);
    // Why the configuration can't be used; "" if it can.
    static std::string problemOf(const Table& table, bool isKeyChecked = true);
    static std::string serverKey(const Table& table);
    static std::string dataKey(std::string_view content);  // of a package's file

    // Saves the configuration and applies it; an invalid one changes nothing. `isFresh` means that
    // it comes from the server and not from the saved game.
    void apply(const std::string& text, bool isFresh);

    // The version that took effect in this run of the program. It stays 0 if the stored
    // configuration is no longer valid, which makes the server send another.
    double version = 0;
};
