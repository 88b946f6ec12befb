/*
 * Plays a user's taps, keys and typing against alerts, text fields and the desktop's openers, and
 * compares what comes back. The fixture covers the stage with a rectangle that counts what reaches
 * it, so a count of 0 shows that a dialog kept the input to itself. Listeners made by note() add
 * to one list, which therefore also shows the order of the answers. The cases about openers and
 * shared pictures change PATH and HOME for the whole process, so they put the former values back
 * at their end.
 */
#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <sstream>

#include "PlatformTest.h"
#include "platform/time/Scope.h"
#include "platform/widgets/Dialogs.h"

using dialogs::AlertAnswer;

namespace {

class Dialogs : public PlatformTest {
  protected:
    Dialogs() {
        stage::Object ground = stage::rectangle(640, 360, 1280, 720);
        ground.addTouchListener([this](const TouchEvent&) { return ++beneath, true; });
        ground.addTapListener([this](const TapEvent&) { return ++beneath, true; });
    }

    void tapButton(int number) {
        // Buttons are numbered from 1 in the order given to alert(). The 17 ms after the tap are
        // just over one frame at 60 a second, so the alert can react before the caller looks.
        const stage::Bounds area = dialogs::alertButton(number).bounds();
        tap((area.xMin + area.xMax) / 2, (area.yMin + area.yMax) / 2);
        wait(17);
    }
    std::function<void(const AlertAnswer&)> note(const std::string& name) {
        return [this, name](const AlertAnswer& answer) {
            // With the name "first", button 2 becomes "first2". An alert closed without a button
            // leaves the name followed by " dismissed".
            answers.push_back(name +
                              (answer.clicked ? std::to_string(answer.button) : " dismissed"));
        };
    }

    int beneath = 0;  // touches and taps that reached the stage
    std::vector<std::string> answers;
};

using Answers = std::vector<std::string>;

}  // namespace

TEST_F(Dialogs, AlertsComeOneAfterTheOther) {
    dialogs::alert("First", "Text", {"No", "Yes"}, note("first"));
    dialogs::alert("Second", "Text", {"a", "b", "c", "d", "e"}, note("second"));
    // Even an empty list of buttons must give the player one to close the alert with, and it
    // answers as button 1.
    dialogs::alert("Third", "", {}, note("third"));
    EXPECT_EQ(dialogs::alertTitle(), "First");
    tap(20, 20);
    wait(500);
    EXPECT_EQ(answers, Answers()) << "a tap beside it does nothing";
    tapButton(2);
    EXPECT_EQ(answers, Answers({"first2"}));
    EXPECT_EQ(dialogs::alertTitle(), "Second");
    tapButton(5);
    EXPECT_EQ(dialogs::alertTitle(), "Third");
    tapButton(1);
    EXPECT_EQ(answers, Answers({"first2", "second5", "third1"}));
    EXPECT_FALSE(dialogs::isAlertOpen());
    EXPECT_EQ(beneath, 0) << "not even the tap that closed it reaches the stage";
    tap(20, 20);
    // Both listeners add to the count, so a single tap that gets through is worth three.
    EXPECT_EQ(beneath, 3);
}

TEST_F(Dialogs, AnAlertsAnswerDiesWithItsScope) {
    Scope scope;
    dialogs::alert("Gone", "", {"OK"}, scope.bind(note("gone")));
    scope.close();
    // Closing the scope silences the listener but leaves the alert standing, so it still takes a
    // tap to close it.
    tapButton(1);
    EXPECT_EQ(answers, Answers());
    EXPECT_FALSE(dialogs::isAlertOpen());
}

TEST_F(Dialogs, AlertsDoNotOutliveTheApplication) {
    dialogs::alert("First", "", {"OK"}, note("first"));
    dialogs::alert("Second", "", {"OK"}, note("second"));
    application::stop();
    // The second alert was still queued. It must go as well, instead of opening once the first one
    // is gone.
    EXPECT_FALSE(dialogs::isAlertOpen());
    EXPECT_EQ(answers, Answers());
}

TEST_F(Dialogs, AnAnswerMayOpenTheNextAlert) {
    // This alert is opened while the first is still handing over its answer, so closing the first
    // must not take the new one along.
    dialogs::alert("Restart?", "", {"No", "Yes"}, [&](const AlertAnswer&) {
        dialogs::alert("Really?", "", {"No", "Yes"}, note("really"));
    });
    tapButton(1);
    EXPECT_EQ(dialogs::alertTitle(), "Really?");
    tapButton(2);
    EXPECT_EQ(answers, Answers({"really2"}));
}

TEST_F(Dialogs, TheBackKeyDismissesAnAlertThatWasOpenWhenItWentDown) {
    int backs = 0;
    // The game's listener was there before the alert, yet backs stays 0 until the alert is gone.
    // Even the stray release, which doesn't dismiss anything, is kept from the game.
    Subscription game = input::onKey([&](const KeyEvent&) { return ++backs, true; });
    dialogs::alert("Title", "", {"OK"}, note(""));
    input::key({"back", false});
    wait(17);
    EXPECT_TRUE(dialogs::isAlertOpen()) << "that key went down before";
    input::key({"back", true});
    input::key({"back", false});
    wait(17);
    EXPECT_EQ(answers, Answers({" dismissed"}));
    EXPECT_FALSE(dialogs::isAlertOpen());
    EXPECT_EQ(backs, 0);
    input::key({"back", true});
    EXPECT_EQ(backs, 1);
}

TEST_F(Dialogs, ATextFieldTakesWhatIsTyped) {
    std::vector<std::string> submitted;
    dialogs::TextField field;
    // The listener removes the field from within the field's own call, so the variable has to
    // exist before the field is made and assigned to it.
    field = dialogs::TextField(640, 360, 300, 40, [&](const std::string& text) {
        submitted.push_back(text);
        if (text == "q") field.remove();
    });
    dialogs::dropKeyboardFocus();
    input::typed("lost");
    EXPECT_EQ(field.text(), "");

    tap(640, 360);
    EXPECT_EQ(beneath, 0);
    // The line break is dropped and the rest kept, which makes "gtv 40".
    input::typed("gtv 4\n0");
    // This letter takes two bytes in UTF-8. Backspace has to remove both, or half a character
    // would stay in the submitted text.
    input::typed("ж");
    input::edit(input::Edit::backspace);
    input::edit(input::Edit::submit);
    dialogs::dropKeyboardFocus();
    input::typed("lost");
    EXPECT_EQ(submitted, std::vector<std::string>({"gtv 40"}));

    field.setText("");
    field.focus();
    // The field uses up both the press and the release of the key that takes its focus. The next
    // press finds no taker and returns false.
    EXPECT_TRUE(input::key({"back", true}));
    EXPECT_TRUE(input::key({"back", false}));
    EXPECT_FALSE(input::key({"back", true})) << "the first one took the focus away";
    input::typed("lost");
    field.focus();
    // Backspace in an empty field does nothing. Had the "lost" above got in, the text would now be
    // "losq", and the listener, which waits for exactly "q", would not remove the field.
    input::edit(input::Edit::backspace);
    input::typed("q");
    input::edit(input::Edit::submit);
    EXPECT_FALSE(field.exists());
    input::typed("lost");
    field.focus();
    dialogs::dropKeyboardFocus();
    EXPECT_EQ(field.text(), "");
}

// Stand-ins for xdg-open and xdg-email write down the arguments that they get.
TEST_F(Dialogs, LinksAndFilesReachTheOpenersAsOneArgumentEach) {
    const std::string folder = home.path / "bin", called = home.path / "called";
    mkdir(folder.c_str(), 0700);
    for (const char* program : {"/xdg-open", "/xdg-email"}) {
        // The script writes the number of its arguments, then each one after a space. It writes to
        // another name and renames the file at the end, so whoever waits for the file never reads
        // half of it.
        std::ofstream(folder + program)
            << "#!/bin/sh\n(printf $#; printf ' %s' \"$@\") > " << called << ".new\nmv " << called
            << ".new " << called << "\n";
        chmod((folder + program).c_str(), 0700);
    }
    // Copied into a string, because setenv() may invalidate what getenv() returned. The old
    // folders stay in the search path behind the new one, since the script needs mv.
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder + ":" + path).c_str(), 1);

    auto open = [&](const std::function<bool()>& call) -> std::string {
        // The record of the call before must go first, or the wait below would end at once with
        // the old arguments.
        std::remove(called.c_str());
        if (!call()) return "refused";
        waitUntil([&] { return access(called.c_str(), R_OK) == 0; });
        std::ostringstream content;
        content << std::ifstream(called).rdbuf();
        return content.str();
    };
    // The leading 1 proves that the address arrived as a single argument. Spaces, quotes and
    // backticks are escaped, while a %20 that is already there is not escaped again.
    const std::pair<const char*, const char*> urls[] = {
        {"https://example.org/a?b=c&d=%20", "1 https://example.org/a?b=c&d=%20"},
        {"HTTP://example.org/$(touch x) \"`id`\"",
         "1 HTTP://example.org/$(touch%20x)%20%22%60id%60%22"},
        {"ms-windows-store:navigate?appid=9KWTIDE", "1 ms-windows-store:navigate?appid=9KWTIDE"},
        {"file:///etc/passwd", "refused"},
        {"javascript:alert(1)", "refused"},
        {"--help", "refused"},
        {"", "refused"},
    };
    for (const auto& [url, expected] : urls)
        EXPECT_EQ(open([&] { return dialogs::system().openUrl(url); }), expected);
    EXPECT_EQ(
        open([] {
            // The ? and = in the recipient are escaped, so they can't start a cc field of their
            // own. The letter é becomes its two UTF-8 bytes, %c3%a9.
            return dialogs::system().composeMail(
                {.to = "a@example.org?cc=b@example.org", .subject = "Hi & bye", .body = "é\n"});
        }),
        "1 mailto:a@example.org%3fcc%3db@example.org?subject=Hi%20%26%20bye&body=%c3%a9%0a");
    EXPECT_TRUE(dialogs::system().canMailPictures());
    const std::string file = "a view; `id` $(id).jpg";
    // The count of 3 shows that the file name, with its spaces and shell signs, stayed in one
    // piece.
    EXPECT_EQ(
        open([&] {
            return dialogs::system().composeMail(
                {.subject = "Look", .body = "here", .attachment = file});
        }),
        "3 --attach " + storage::pathOf(file, storage::caches) + " mailto:?subject=Look&body=here");

    // With only the emptied folder to search, no opener can be found. The answers must change at
    // once, so the earlier finds may not be remembered.
    setenv("PATH", folder.c_str(), 1);
    for (const char* program : {"/xdg-open", "/xdg-email"}) std::remove((folder + program).c_str());
    EXPECT_FALSE(dialogs::system().canComposeMail());
    EXPECT_FALSE(dialogs::system().canMailPictures());
    EXPECT_FALSE(dialogs::system().openUrl("https://example.org"));
    setenv("PATH", path.c_str(), 1);
}

TEST_F(Dialogs, APictureToShareIsKeptBesideEarlierOnes) {
    const std::string before = std::getenv("HOME") ? std::getenv("HOME") : "";
    setenv("HOME", home.path.c_str(), 1);
    ASSERT_TRUE(storage::write("view.jpg", storage::caches, "picture"));
    std::string kept;
    // Sharing the same picture twice must not overwrite the first copy, so the second one gets _2
    // before its extension.
    for (const char* name : {"Pictures/view.jpg", "Pictures/view_2.jpg"}) {
        EXPECT_TRUE(
            dialogs::system().share({.service = "share", .message = "", .image = "view.jpg"},
                                    [&](const std::string& file) { kept = file; }));
        EXPECT_EQ(kept, home.path / name);
        EXPECT_TRUE(std::ifstream(kept).good());
    }
    setenv("HOME", before.c_str(), 1);
}
