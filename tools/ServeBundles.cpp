// Plays the studio's servers on this machine, with bundles packed from the pictures that are made
// already: serve-bundles [PORT]. The game then runs against it: velmarch --server ADDRESS
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>

#include "server/Packer.h"
#include "server/WebServer.h"

namespace fs = std::filesystem;

namespace {

packer::Files pictures(const fs::path& folder) {
    packer::Files files;
    for (const auto& entry : fs::directory_iterator(folder)) {
        std::ifstream file(entry.path(), std::ios::binary);
        files[entry.path().filename()] = std::string(std::istreambuf_iterator(file), {});
    }
    return files;
}

std::string now() {
    char text[32];
    const std::time_t time = std::time(nullptr);
    std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S.000Z", std::gmtime(&time));
    return text;
}

}  // namespace

int main(int count, char** arguments) {
    const int port = count > 1 ? std::atoi(arguments[1]) : 8070;
    if (port <= 0 || port > 65535) {
        std::cerr << "A port is a number up to 65535, not \"" << arguments[1] << "\".\n";
        return EXIT_FAILURE;
    }
    const fs::path resources =
        fs::canonical("/proc/self/exe").parent_path().parent_path() / "resources";
    const std::string name = "pictures_v70.zip.encrypted", date = now();
    std::cout << "Packing the pictures ..." << std::endl;
    const std::string bundle = packer::bundle(name, pictures(resources / "RAD_VIEW"));
    const WebServer server(
        [&](const std::string& request) {
            std::cout << request.substr(0, request.find('\r')) << std::endl;
            if (request.starts_with("GET /bundles?"))
                return WebServer::answer(packer::listing({{name, date}}));
            if (request.starts_with("GET /bundles/" + name)) return WebServer::answer(bundle);
            if (request.starts_with("POST /callhome.php")) return WebServer::answer("");
            return WebServer::answer("", "404 Not Found");
        },
        false, static_cast<uint16_t>(port));
    std::cout << "Now type, elsewhere: build/play/velmarch --server " << server.url("")
              << std::endl;
    sigset_t end;
    sigemptyset(&end);
    for (int signal : {SIGINT, SIGTERM}) sigaddset(&end, signal);
    sigprocmask(SIG_BLOCK, &end, nullptr);
    int which = 0;
    sigwait(&end, &which);
}
