// Answers the game when a publisher tries out a configuration before it goes live. The publisher's
// folder has it as "configuration.txt", next to a folder for each package that it names:
//
//     configuration.txt   NEW_SERVER_CONFIG=1:NEW_SERVER_CONFIG_KEY=GETKEY:
//                         NEWSLIST_ID=spring1:NEWSLIST_ID_KEY=GETKEY    (all on one line)
//     spring1/index.xml   WRITING.md has one
//     spring1/lake.jpg    its pictures
//
// As long as the file says GETKEY, the game prints the keys that belong there.
#pragma once

#include <filesystem>
#include <regex>
#include <string>

#include "Packer.h"
#include "WebServer.h"

namespace publisher {

// Returns "" for requests that aren't the publisher's to answer, and for what isn't there.
inline std::string answer(const std::filesystem::path& folder, const std::string& request) {
    if (folder.empty()) return "";
    const std::string line = request.substr(0, request.find('\r'));
    if (line.starts_with("POST /callhome.php") &&
        request.find("&GID=test%2econfig&") != std::string::npos) {
        std::ifstream file(folder / "configuration.txt");
        std::string text;
        std::getline(file, text);
        return WebServer::answer(text);
    }
    static const std::regex package("GET /zippackages/([A-Za-z0-9]+)\\.zip .*");
    std::smatch id;
    if (!std::regex_match(line, id, package) || !is_directory(folder / id.str(1))) return "";
    return WebServer::answer(packer::zip(packer::filesIn(folder / id.str(1), id.str(1) + "/")));
}

}  // namespace publisher
