/*
 * Checks the dialog windows over the running menu: notices that ask for an answer, tips that
 * vanish by themselves, and the information, age rating and contact windows. Tests open a window
 * through its own Show function or the window manager, then play script lines that click, press
 * keys or look for visible text. Answers write to the trace, which shows whether an action ran,
 * and how often. Windows are shared instances, so several tests open one twice to see that nothing
 * of its earlier use remains. Opening and closing take time, hence the runs of about half a second
 * between steps.
 */
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "game/config/table/TableSet.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/hub/dialogs/ContactWindows.h"
#include "game/ui/hub/dialogs/UI_Main_Information.h"
#include "game/ui/hub/dialogs/UI_Win_AgeTip.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"
#include "tests/game/ui/hub/InMenu.h"
#include "tests/screens/hands/Unreachable.h"

namespace tallivar {
namespace {

class DialogsTest : public InMenu {
protected:
    // GameExit gives a notice with both buttons, Leave and Stay. The run lets it finish opening
    // before a test uses it.
    void Ask(MessageType id = MessageType::GameExit) {
        UI_Win_NoticeTips::Show(
            id, [this] { trace("confirmed"); }, [this] { trace("cancelled"); });
        app.Run(0.5);
    }
    // Looks the parameters up anew at each call, since the window may have been opened again in
    // between.
    static const KeshNoticeTipsParam& Notice() { return *UI_Win_NoticeTips::Instance()->WindowParam(); }
};

TEST_F(DialogsTest, AnAnswerRunsOnceAlsoIfBothButtonsAreClickedWhileItCloses) {
    Ask();
    Play("expect \"Leave the harbour?\"\nclick Leave");
    // Raises the events directly, which reaches the buttons even while the window is closing. The
    // first answer must have used up both actions.
    Notice().button_Confirm->clicked.Raise();
    Notice().button_Cancel->clicked.Raise();
    EXPECT_EQ(trace.Take(), "confirmed");
    EXPECT_FALSE(Visitor::Window()->HasOpened());

    Ask();
    Play("click Stay");
    EXPECT_EQ(trace.Take(), "cancelled");
}

// With no button marked, E and pad A confirm. A or pad left marks Stay, so the same keys then
// cancel, and D moves the mark back. Escape and pad B cancel at once.
TEST_F(DialogsTest, KeysAndPadGiveTheAnswerThatIsMarkedOrElseConfirm) {
    const std::pair<const char*, const char*> answers[] = {{"press E", "confirmed"},
                                                           {"press Escape", "cancelled"},
                                                           {"pad A", "confirmed"},
                                                           {"pad B", "cancelled"},
                                                           {"press A\nrun 0.3s\npress E", "cancelled"},
                                                           {"press A\nrun 0.3s\npress D\nrun 0.3s\npress E", "confirmed"},
                                                           {"pad left\nrun 0.3s\npad A", "cancelled"}};
    for (const auto& [line, answer] : answers) {
        Ask();
        EXPECT_TRUE(Notice().confirmHint->IsActive()) << line;
        Play(std::string(line) + "\nrun 0.5s");
        EXPECT_EQ(trace.Take(), answer) << line;
        EXPECT_FALSE(Visitor::Window()->HasOpened()) << line;
    }
}

// The second notice would have a cancel button, so its absence shows that the first still stands.
// The first one's answer asks again while its window is closing, and that request leaves no window
// either.
TEST_F(DialogsTest, ASecondNoticeIsDroppedWithItsActions) {
    UI_Win_NoticeTips::Show(MessageType::ServerError, [this] { Ask(); });
    Ask();
    EXPECT_FALSE(Shows("BtnCancel"));
    Play("expect overboard\nclick \"All right\"\nrun 0.5s");
    EXPECT_FALSE(Visitor::Window()->HasOpened());
    EXPECT_EQ(trace.Take(), "");
}

// Ask() has run 0.5 seconds, so the first tip still stands after 1.5. Each new tip starts the time
// afresh: the second one is seen 1.2 seconds after each call and is gone 1.6 seconds after the
// last.
TEST_F(DialogsTest, ATipReplacesTheOneThatStandsAndClosesByItself) {
    Ask(MessageType::CommonInCD);
    app.Run(1);
    EXPECT_TRUE(Shows(ToLocalizeStr("78_12")));
    for (int times = 0; times < 2; ++times) {
        UI_Win_MessageTip::ShowTip("Second");
        app.Run(1.2);
        EXPECT_TRUE(Shows("Second")) << times;
        EXPECT_FALSE(Shows(ToLocalizeStr("78_12")) || Shows("DarkModal"));
    }
    app.Run(0.4);
    EXPECT_FALSE(Visitor::Window()->HasOpened());
    EXPECT_EQ(trace.Take(), "");

    // With an argument list, even an empty one, the text is a key to translate; "Second" above was
    // shown as it stands.
    UI_Win_MessageTip::ShowTip("90_5", {});
    Play("expect \"Try again\"");
}

// With no usable clip, the tip must still appear and must still end: it is there one second after
// a call and gone after two.
TEST_F(DialogsTest, ATipWhoseClipIsDamagedIsShownWithoutMotion) {
    const auto file = The<Assets>().Load<Template>("UI_Win_MessageTip");
    file->Root().Need<UIAnimationController>().clips = {nullptr};
    for (int times = 0; times < 2; ++times) {
        UI_Win_MessageTip::Refuse("No");
        Play("run 1s\nexpect No");
    }
    Play("run 1s");
    EXPECT_FALSE(Visitor::Window()->HasOpened());
}

// The first refusal comes from the answer of a question that is closing, and must remain. The
// second stands over a window that stays open, and has to go with it, well before its own time is
// up.
TEST_F(DialogsTest, ARefusalClosesWithItsWindowButOutlivesAQuestionThatItAnswers) {
    UI_Win_NoticeTips::Show(MessageType::GameExit, [] { UI_Win_MessageTip::Refuse("No"); });
    Play("run 0.5s\nclick Leave\nrun 0.5s");
    EXPECT_TRUE(Shows("No"));

    Play("run 2s\nopen UI_Win_AgeTip");
    UI_Win_MessageTip::Refuse("No");
    Play("run 0.3s\nexpect No\nclose UI_Win_AgeTip\nrun 0.3s");
    EXPECT_FALSE(Shows("No"));
}

TEST_F(DialogsTest, AMessageWithoutARowSaysThatSomethingFailed) {
    TableSet noTables{TableFiles()};
    // A table with its heading lines but no rows, so that looking up a message finds nothing.
    noTables.Files().Put("Config/message", "messageType,content\n#,\n!\n");
    // Declared after the tables and so destroyed before them.
    const TableSet::Use inUse(noTables);
    // GameExit normally offers two buttons. Without its row it gets one, but that button still
    // runs the confirm action.
    for (const auto& [id, text] : {std::pair{MessageType::NetworkError, "10_53"}, std::pair{MessageType::GameExit, "10_54"}}) {
        Ask(id);
        EXPECT_TRUE(Shows(ToLocalizeStr(text)));
        EXPECT_FALSE(Shows("BtnCancel"));
        Play("click BtnConfirm\nrun 0.5s");
        EXPECT_EQ(trace.Take(), "confirmed");
    }
}

// A notice has been shown and closed before, and its texts must not return. After the change of
// language key1 is translated again, while content2 and confirmText stay as given.
TEST_F(DialogsTest, LiteralTextsHavePriorityAndSurviveALanguageChange) {
    Ask();
    Play("click Stay\nrun 0.5s");

    NoticeTipsUIParam notice;
    notice.key1 = "10_54";
    notice.content2 = "Wet feet";
    notice.confirmText = "Dry them";
    notice.needCancel = true;
    UI_Win_NoticeTips::Show(notice);
    Play("expect overboard\nexpect \"Wet feet\"\nexpect \"Dry them\"\nexpect \"Not now\"");
    LocalizationManager::Instance()->ChangeLanguage(LanguageId::Chinese);
    Play("expect 有东西掉进水里了\nexpect \"Wet feet\"\nclick \"Dry them\"\nrun 0.5s");

    Visitor::Window()->Open(UI_Win_NoticeTips1::Instance(), nullptr, std::make_shared<NoticeTipsUIParam>(notice));
    Play("expect 有东西掉进水里了");
    // The other notice window takes the translated key from the same parameters but shows neither
    // literal text.
    EXPECT_FALSE(Shows("Wet feet") || Shows("Dry them"));
}

// The result tells whether the window took the key, not whether it answered. A notice without a
// cancel button or with a disabled confirm button returns true and runs nothing; a closed window
// or one beneath another returns false.
TEST_F(DialogsTest, ShortcutsWorkOnlyInTheTopWindowAndForUsableButtons) {
    const auto dialog = UI_Win_NoticeTips::Instance();
    EXPECT_FALSE(dialog->TryHandleConfirm());
    Ask(MessageType::ServerError);
    EXPECT_TRUE(dialog->TryHandleCancelAction());
    Notice().button_Confirm->SetInteractable(false);
    EXPECT_TRUE(dialog->TryHandleConfirm());
    Notice().button_Confirm->SetInteractable(true);

    UI_Win_NoticeTips1::Show(MessageType::GameExit);
    EXPECT_FALSE(dialog->TryHandleConfirm());
    EXPECT_EQ(trace.Take(), "");
    Play("run 0.5s\nclick Stay\nrun 0.5s");
    EXPECT_TRUE(dialog->TryHandleConfirm());
    EXPECT_EQ(trace.Take(), "confirmed");
}

// The tip lies on top but must let Escape through to the notice.
TEST_F(DialogsTest, EscapeReachesANoticeBelowATip) {
    Ask(MessageType::GameExit);
    UI_Win_MessageTip::ShowTip("By the way");
    Play("expect \"By the way\"\npress Escape\nrun 0.1s");
    EXPECT_EQ(trace.Take(), "cancelled");
}

// Opened without a button, the window gets text and button through its setters while it is
// visible.
TEST_F(DialogsTest, AnInformationWindowCanBeChangedWhileOpen) {
    const auto popup = UI_Main_Information::Instance();
    Visitor::Window()->Open(popup, nullptr, std::make_shared<InformationParam>("Account", "Knocking", 700, 380));
    Play("expect Knocking");
    EXPECT_EQ(popup->WindowParam()->panel->Size(), Vec2(700, 380));
    EXPECT_FALSE(Shows("BtnConfirm"));

    popup->SetContent("Nobody home");
    popup->SetButtonContent("Pity");
    popup->SetShowButton(true);
    Play("expect \"Nobody home\"\nclick Pity");
    EXPECT_FALSE(popup->IsOpen());

    const auto retry = [this] { trace("again"); };
    Visitor::Window()->Open(popup, nullptr, std::make_shared<InformationParam>("Account", "Lost", "Again", retry, 700, 380));
    Play("click Again");
    // The window is closing by now, so raising the event again must not run retry a second time.
    popup->WindowParam()->button->clicked.Raise();
    EXPECT_EQ(trace.Take(), "again");
}

TEST_F(DialogsTest, TheAgeRatingOpensItsWindow) {
    Play("click 12+\nexpect \"For ages twelve and up\"\nrun 0.5s");
    // This window drops the action on closing without calling it, so the next opening starts
    // without one.
    UI_Win_AgeTip::Instance()->onConfirmAction = [this] { trace("called"); };
    Play("click \"All right\"\nrun 0.5s");
    EXPECT_FALSE(Visitor::Window()->HasOpened() || UI_Win_AgeTip::Instance()->onConfirmAction);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(DialogsTest, NothingInMenuOrDialogsIsOutOfReachOfKeysAndPad) {
    // A wide and a 4:3 screen, since the layout may put buttons in different places.
    for (const char* size : {"size 2400 1080", "size 1440 1080"}) {
        Play(size);
        EXPECT_THAT(Unreachable(*Visitor::View()->CurrentView()), testing::IsEmpty()) << size;
    }
    const std::function<void()> openers[] = {[this] { Ask(); }, [] { UI_Win_NoticeTips1::Show(MessageType::GameExit); },
                                             &UI_Win_AgeTip::Show};
    for (const auto& open : openers) {
        open();
        app.Run(0.5);
        EXPECT_THAT(Unreachable(*Visitor::Window()->TopWindow()), testing::IsEmpty()) << Visitor::Window()->TopWindowName();
        // One window must be closed before the next opens, because TopWindow() is the one
        // examined.
        Play("press Escape\nrun 0.5s");
        EXPECT_FALSE(Visitor::Window()->HasOpened());
    }
}

TEST_F(DialogsTest, ContactWindowsShowTheTextsOfTheirTemplates) {
    Visitor::Window()->Open(UI_Win_Contact::Instance());
    Play("expect \"The harbour office\"");
    Visitor::Window()->Open(UI_Main_NetMask::Instance());
    Play("expect Copy");
}

}  // namespace
}  // namespace tallivar
