// Stands in for the studio's servers on this machine, with bundles packed from the pictures that
// exist already: serve-bundles [PORT] [FOLDER]. To use it, start the game with `--server ADDRESS`.
//
// FOLDER holds the configuration that a publisher wants to try (server/Publisher.h).
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <iostream>

#include "server/Packer.h"
#include "server/Publisher.h"
#include "server/WebServer.h"

namespace fs = std::filesystem;

namespace {

// The time in UTC. std::time() counts whole seconds, so the milliseconds are a fixed .000. The
// text has 24 characters and fits with its final zero.
std::string now() {
    char text[32];
    const std::time_t time = std::time(nullptr);
    std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S.000Z", std::gmtime(&time));
    return text;
}

}  // namespace

int main(int count, char** arguments) {
    int port = 8070;
    fs::path publishers;
    // The arguments may come in either order: one that is a folder with a configuration.txt is the
    // publisher's, and others are read as a port. atoi() gives 0 for a word that isn't a number,
    // which the range check rejects.
    for (int i = 1; i < count; ++i) {
        if (fs::exists(fs::path(arguments[i]) / "configuration.txt")) {
            publishers = arguments[i];
            continue;
        }
        port = std::atoi(arguments[i]);
        if (port > 0 && port <= 65535) continue;
        std::cerr << "There is no configuration.txt in \"" << arguments[i]
                  << "\", and a port is a number up to 65535.\n";
        return EXIT_FAILURE;
    }
    // Found from the program's own place, not the working directory: build/play/serve-bundles
    // leads to build/resources.
    const fs::path resources =
        fs::canonical("/proc/self/exe").parent_path().parent_path() / "resources";
    const std::string name = "pictures_v70.zip.encrypted", date = now();
    std::cout << "Packing the pictures ..." << std::endl;
    const std::string bundle = packer::bundle(name, packer::filesIn(resources / "RAD_VIEW"));
    // The handler refers to main()'s locals, so they must outlive the server. They do, because it
    // is declared after them and is therefore destroyed first.
    const WebServer server(
        [&](const std::string& request) {
            std::cout << request.substr(0, request.find('\r')) << std::endl;
            if (request.starts_with("GET /bundles?"))
                return WebServer::answer(packer::listing({{name, date}}, bundle.size()));
            if (request.starts_with("GET /bundles/" + name)) return WebServer::answer(bundle);
            // An empty answer means that the publisher's part doesn't know the request, which then
            // goes on to the cases below.
            if (const std::string answer = publisher::answer(publishers, request); !answer.empty())
                return answer;
            if (request.starts_with("POST /callhome.php")) return WebServer::answer("");
            return WebServer::answer("", "404 Not Found");
        },
        false, static_cast<uint16_t>(port));
    std::cout << "Now type, elsewhere: build/play/velmarch "
              << (publishers.empty() ? "" : "--try-configuration --market amazon ") << "--server "
              << server.url("") << std::endl;
    sigset_t end;
    sigemptyset(&end);
    for (int signal : {SIGINT, SIGTERM}) sigaddset(&end, signal);
    sigprocmask(SIG_BLOCK, &end, nullptr);
    int which = 0;
    sigwait(&end, &which);
}
