// The system dialogs of Dialogs.h, as far as a desktop has them: links and mail go to the system's
// own programs, and a shared picture goes into the player's pictures folder.
#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "platform/Application.h"
#include "platform/data/Encoding.h"
#include "platform/widgets/Dialogs.h"

namespace fs = std::filesystem;

namespace dialogs {

namespace {

constexpr const char *opener = "xdg-open", *mailer = "xdg-email";

// Takes the first executable match in the order of PATH, as a shell would. An empty result means
// that the program isn't there or PATH isn't set; start and the two mail checks of Desktop rely on
// that.
std::string findProgram(const std::string& name) {
    const char* path = std::getenv("PATH");
    std::istringstream folders(path ? path : "");
    for (std::string folder; std::getline(folders, folder, ':');) {
        const std::string file = folder + "/" + name;
        if (access(file.c_str(), X_OK) == 0) return file;
    }
    return {};
}

// Starts a program as nobody's child, so that it can outlive the game. Returns false if it didn't
// start.
bool start(const std::string& name, std::vector<std::string> arguments) {
    const std::string program = findProgram(name);
    // Both ends are marked close-on-exec, so a successful execv shuts the last writing end and the
    // parent reads end of file. A byte in the pipe means that the second fork or execv failed.
    int failure[2];  // closes silently when the program starts
    if (program.empty() || pipe2(failure, O_CLOEXEC) != 0) return false;
    // By custom a program's first argument is its own name. The pointers in words lead into these
    // strings, so arguments mustn't change after the loop. All of this is built before fork,
    // because allocating memory in the child could hang on a lock that another thread held.
    arguments.insert(arguments.begin(), name);
    std::vector<char*> words;
    for (std::string& argument : arguments) words.push_back(argument.data());
    words.push_back(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        // From here on, only calls that are safe after forking a program with threads.
        setsid();
        const pid_t grandchild = fork();
        // The process in the middle leaves at once. The grandchild then loses its parent and is
        // adopted by the system, and the waitpid below returns without waiting for the program
        // itself.
        if (grandchild > 0) _exit(0);
        if (grandchild == 0) {
            const int nothing = open("/dev/null", O_RDWR);
            for (int stream = 0; stream < 3; ++stream) dup2(nothing, stream);
            // Marks the descriptors instead of closing them: the game's files don't leak into the
            // program, yet failure[1] still works if execv returns.
            close_range(3, ~0U, CLOSE_RANGE_CLOEXEC);
            execv(program.c_str(), words.data());
        }
        [[maybe_unused]] const auto written = write(failure[1], "!", 1);
        _exit(1);
    }
    // The parent's own writing end must go before the read, or end of file would never come and
    // the game would hang here.
    close(failure[1]);
    char mark;
    // Blocks until the outcome is known: 0 bytes if execv succeeded, 1 byte if it failed.
    const bool isStarted = child > 0 && read(failure[0], &mark, 1) == 0;
    close(failure[0]);
    // Collects the process in the middle, which would otherwise stay behind as a zombie.
    if (child > 0) waitpid(child, nullptr, 0);
    return isStarted;
}

// The folder that the desktop's own settings name: XDG_PICTURES_DIR="$HOME/Pictures"
fs::path picturesFolder() {
    const auto variable = [](const char* name) {
        const char* value = std::getenv(name);
        return std::string(value ? value : "");
    };
    const fs::path home = variable("HOME");
    const std::string own = variable("XDG_CONFIG_HOME");
    // If the file can't be opened, the loop below reads nothing and the result is Pictures in the
    // home folder.
    std::ifstream settings((own.empty() ? home / ".config" : fs::path(own)) / "user-dirs.dirs");
    const std::string key = "XDG_PICTURES_DIR=\"", inHome = "$HOME/";
    for (std::string line; std::getline(settings, line);) {
        if (!line.starts_with(key)) continue;
        // The key has 18 characters, so XDG_PICTURES_DIR="$HOME/Bilder" yields $HOME/Bilder, and
        // then Bilder inside home. Without a closing quote, rfind finds the opening one at 17, and
        // 17 - 18 wraps round to the largest size, which takes the rest of the line.
        const std::string folder = line.substr(key.size(), line.rfind('"') - key.size());
        return folder.starts_with(inHome) ? home / folder.substr(inHome.size()) : fs::path(folder);
    }
    return home / "Pictures";
}

class Desktop : public SystemDialogs {
  public:
    bool canComposeMail() override { return !findProgram(opener).empty(); }
    bool canMailPictures() override { return !findProgram(mailer).empty(); }
    bool composeMail(const Mail& mail) override {
        const std::string kept = "-._~";
        const std::string link = "mailto:" + data::escapeUrl(mail.to, kept + "@,") +
                                 "?subject=" + data::escapeUrl(mail.subject, kept) +
                                 "&body=" + data::escapeUrl(mail.body, kept);
        if (mail.attachment.empty()) return openUrl(link);
        const std::string file = storage::pathOf(mail.attachment, mail.attachmentDirectory);
        // True only says that the mail program started, not that anything was sent.
        const bool isOpened = start(mailer, {"--attach", file, link});
        if (!isOpened) application::log("Can't mail " + file);
        return isOpened;
    }

    bool canShare(const std::string& service) override { return service == "share"; }
    bool share(const Share& share, std::function<void(const std::string&)> listener) override {
        std::error_code error;
        const fs::path picture = storage::pathOf(share.image, share.imageDirectory);
        const fs::path folder = picturesFolder();
        fs::create_directories(folder, error);
        fs::path file = folder / picture.filename();
        // If shot.png exists, shot_2.png is tried, then shot_3.png. An error in exists counts as
        // "not there" and ends the loop, so that copy_file meets the problem and reports it.
        for (int number = 2; fs::exists(file, error); ++number) {  // keeps earlier pictures
            file.replace_filename(picture.stem().string() + "_" + std::to_string(number) +
                                  picture.extension().string());
        }
        if (!fs::copy_file(picture, file, error)) {
            application::log("Can't keep " + file.string() + ": " + error.message());
            return false;
        }
        if (listener) listener(file.string());
        return true;
    }
    bool canRate() override { return false; }
    bool rate() override { return false; }
    bool canShowStore() override { return false; }
    bool showStore(const std::string&) override { return false; }

    bool openUrl(const std::string& url) override {
        std::string scheme = url.substr(0, url.find(':'));
        std::transform(scheme.begin(), scheme.end(), scheme.begin(),
                       [](unsigned char c) { return std::tolower(c); });
        const bool isAllowed = scheme == "http" || scheme == "https" || scheme == "mailto" ||
                               scheme == "ms-windows-store";
        // Any other scheme, such as file, is refused and logged. The percent sign is among the
        // characters kept, so that what composeMail has already escaped isn't escaped twice.
        const bool isOpened =
            isAllowed && start(opener, {data::escapeUrl(url, "-._~:/?#[]@!$&'()*+,;=%")});
        if (!isOpened) application::log("Can't open " + url);
        return isOpened;
    }
};

// Not owned: whoever sets a replacement must keep it alive until another call of replaceSystem.
// Null brings the desktop's dialogs back.
SystemDialogs* replaced = nullptr;

}  // namespace

SystemDialogs& system() {
    static Desktop desktop;
    return replaced ? *replaced : desktop;
}

void replaceSystem(SystemDialogs* replacement) { replaced = replacement; }

}  // namespace dialogs
