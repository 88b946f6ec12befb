// The mail that a tester is asked for names the stage just finished.
#include "game/GameTest.h"
#include "game/SystemRecorder.h"
#include "kvoCustomCode/BetaFeedback.h"
#include "main/core/Flags.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"

namespace {

using namespace flag;

using BetaFeedbackTest = GameTest;

// Sets which stages are finished, asks for feedback, agrees in the dialog and reads the mail's
// subject from a recorder. The flags are cleared for each case, so none inherits the stages of the
// one before. The recorder is new each time too, so its first mail belongs to the case at hand.
TEST_F(BetaFeedbackTest, NamesTheLastStageOfAnUnbrokenRow) {
    struct Case {
        std::vector<BoolFlag> finished;
        const char* levelOverride;
        const char* title;  // "": there is none to write about
    };
    // Without the dormitory the row breaks after the morgue, so finished operating rooms don't
    // count. An override that is known decides by itself; an unknown one leaves it to the flags.
    const Case cases[] = {
        {{}, "", ""},
        {{morgueComplete, dormComplete, operatingRoomComplete}, "", "Operating Rooms"},
        {{morgueComplete, operatingRoomComplete}, "", "Intro & Morgue"},
        {{morgueComplete}, "unknown", "Intro & Morgue"},
        {{}, "*ENDING", "End of Game"},
        {{}, "babyRoomComplete", "Baby Room"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.title);
        SystemRecorder system;
        for (BoolFlag flag : {morgueComplete, dormComplete, operatingRoomComplete}) {
            tarnvel.flags->set(flag, false);
        }
        for (BoolFlag flag : each.finished) tarnvel.flags->set(flag, true);
        betaFeedback::ShowFeedback(each.levelOverride);
        EXPECT_TRUE(system.mails.empty());
        EXPECT_EQ(dialogs::alertTitle(), "Hi Testers!!");
        tap(dialogs::alertButton(1));
        wait(300);
        dialogs::forgetAlerts();  // the report that there is nothing to write about
        // Stops the test on a mismatch, so that the subject is read only where there is a mail.
        ASSERT_EQ(system.mails.empty(), std::string(each.title).empty());
        if (system.mails.empty()) continue;
        EXPECT_EQ(system.mails[0].subject,
                  std::string("BETA FEEDBACK (v70.1) - Post ") + each.title);
    }
}

}  // namespace
