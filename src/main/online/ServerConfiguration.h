// The text with which the studio's server tunes the game: "KEY=value:KEY=value", with a version and
// a seal over all the rest.
#pragma once

#include <map>
#include <string>
#include <string_view>

class ServerConfiguration {
  public:
    using Table = std::map<std::string, std::string>;

    ServerConfiguration();  // fills processServerConfigInDatabase

    static Table split(const std::string& text);
    // Why it can't be taken; "" when it can.
    static std::string problemOf(const Table& table, bool isKeyChecked = true);
    static std::string serverKey(const Table& table);
    static std::string dataKey(std::string_view content);  // of a package's file

    // Keeps it and lets it take effect; an invalid one changes nothing. A fresh one comes from the
    // server, any other from the saved game.
    void apply(const std::string& text, bool isFresh);

    // Of the one that took effect in this run. A stored one that isn't valid any more doesn't, and
    // with 0 the server is asked for another.
    double version = 0;
};
