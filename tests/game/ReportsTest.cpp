// The log that the console shows, and who gets to see an error.
#include <gtest/gtest.h>

#include <limits>

#include "game/GameTest.h"
#include "main/core/Reports.h"
#include "main/online/Online.h"
#include "platform/services/Device.h"
#include "platform/services/Services.h"
#include "platform/widgets/Dialogs.h"

namespace {

// Checks how the log is cut, how numbers are written, who sees or sends an error, and what alerts
// leave behind. The tests read the log strings, the alert and a recording analytics service
// directly, and restart the program as a player's build where developers are treated differently.
class ReportsTest : public GameTest {};

TEST_F(ReportsTest, TheLogKeepsItsLastLinesWhole) {
    std::string& log = tarnvel.reports->debugMessages;
    std::string& longLog = tarnvel.reports->debugMessagesLong;
    log = longLog = "start";
    const std::string line = std::string(5990, 'a') + "0123456789";
    printToConsole(line);
    // The line has 6000 characters, so the short log drops its first 1249 and keeps 4751.
    EXPECT_EQ(log, line.substr(line.size() - 4751));
    EXPECT_EQ(longLog, "start\n" + line);
    for (int i = 0; i < 8; ++i) printToConsole(line);
    // Nine lines make 5 + 9 * 6001 = 54014 characters, so the long log is cut as well.
    EXPECT_EQ(longLog.size(), 49751u);
    EXPECT_TRUE(longLog.ends_with(line));
}

TEST_F(ReportsTest, NumbersReadAlikeEverywhere) {
    struct Case {
        double number;
        const char* text;
    };
    for (const Case& each : {Case{5, "5"},
                             {-1, "-1"},
                             {70.1, "70.1"},
                             {0.1 + 0.2, "0.30000000000000004"},
                             {1e21, "1000000000000000000000"},
                             {1766448000123, "1766448000123"}}) {
        EXPECT_EQ(tostringsafe(each.number), each.text);
    }
}

// Developers see errors. Players don't: their devices send them silently, and only with consent.
TEST_F(ReportsTest, OnlyADeveloperSeesErrors) {
    struct Recorder : services::Analytics {
        void start() override {}
        void log(const std::string& event,
                 const std::map<std::string, std::string>& parameters) override {
            // Only events that carry an error text are recorded.
            const auto text = parameters.find("kestwold_error");
            if (text != parameters.end()) events += event + ": " + text->second;
        }
        std::string events;
    } recorder;
    services::replacements().analytics = &recorder;

    tarnvel.reports->displayEpicErrorToNoneClients("first");
    EXPECT_EQ(dialogs::alertTitle(), "EPIC ERROR");
    EXPECT_EQ(recorder.events, "");

    restartProgram(Build{});
    tarnvel.reports->displayEpicErrorToNoneClients("second");
    EXPECT_EQ(recorder.events, "") << "before the player has agreed";
    tarnvel.online->firebaseAnalytics = true;
    tarnvel.reports->displayEpicErrorToNoneClients("third");
    EXPECT_EQ(recorder.events, "kestwold_epic_error_happened: third");
    EXPECT_FALSE(dialogs::isAlertOpen());
    // What wasn't sent for lack of consent is still in the log.
    EXPECT_NE(tarnvel.reports->debugMessages.find("second"), std::string::npos);
    // The recorder is a local variable, so the pointer must not outlive this test.
    services::replacements().analytics = nullptr;
}

TEST_F(ReportsTest, AnErrorOfEveryFrameIsToldOnce) {
    restartProgram(Build{});
    const Subscription every =
        Events::listen(Events::frame, [](const Event&) { throw std::runtime_error("Broken"); });
    // This error falls between two of the others. Comparing with just the previous message would
    // therefore report the repeated one again.
    Timer::after(100, [] { throw std::runtime_error("Another"); });
    wait(500);
    const std::string& log = tarnvel.reports->debugMessages;
    for (const char* text : {"\nBroken\n", "\nAnother\n"}) {
        const size_t first = log.find(text);
        EXPECT_NE(first, std::string::npos) << text;
        // A second find after the first hit shows that the message stands there once, though many
        // frames have thrown it.
        EXPECT_EQ(log.find(text, first + 1), std::string::npos) << text;
    }
}

TEST_F(ReportsTest, AfterAnAlertTheSystemsBarsGoAgainUnlessNobodyCares) {
    for (const bool cares : {true, false}) {
        tarnvel.switches->useRefactoredDialogs = cares;
        // Set anew in each round, since the first one leaves the bars hidden.
        device().systemBars = "default";
        int answered = 0;
        tarnvel.reports->showAlert("title", "text", {"one", "two"},
                                   [&](const auto& answer) { answered = answer.button; });
        tap(dialogs::alertButton(2));
        wait(100);
        EXPECT_EQ(answered, 2);
        EXPECT_EQ(device().systemBars, cares ? "hidden" : "default");
    }
}

}  // namespace
