// Shows every window of the account and the play-time rules in both languages. The pictures are saved for people to check.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "engine/app/App.h"
#include "engine/app/AppOptions.h"
#include "engine/app/Snapshot.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/config/enums/LanguageId.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/panels/PanelScreen.h"
#include "game/services/playtime/AntiSettingData.h"
#include "game/services/playtime/PlayTimeScreens.h"
#include "game/state/Needs.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/forms/FormWindows.h"
#include "game/ui/account/login/UI_Main_UserLogin.h"
#include "game/ui/account/login/UserWindows.h"
#include "tests/game/services/PlayTimeTest.h"
#include "tests/support/KeptPictures.h"

namespace tallivar {
namespace {

// One run of the suite. The name ends up in the test's name and in the picture files, so it must
// be unique and made of letters, digits or underscores.
struct Look {
    std::string name;
    Vec2Int size;
    LanguageId language;
};

class PanelLooks : public PlayTime, public testing::WithParamInterface<Look> {
protected:
    // The app is built by the base with the size of the look, so the language can be switched only
    // here, once the app is running.
    PanelLooks() : PlayTime({.display = Display::Offscreen, .size = GetParam().size}) { SwitchLanguage(GetParam().language); }

    // Checks the labels of one open window and then saves its picture. The name tells the windows
    // apart in failures and file names.
    void LookAt(const SceneObject& window, const std::string& name) {
        app.Run(0.7);
        for (const Label* label : window.AllInChildren<Label>()) {
            // A label that wraps counts as needing no width and so passes. Otherwise the text may
            // exceed its box by at most one unit: in a box 200 wide, 201 passes and 202 fails.
            const float needed = label->Wrap() ? 0 : label->PreferredSize().x;
            EXPECT_LE(needed, label->GetRect().Width() + 1) << name << ": " << label->Text();
        }
        app.Shoot().Save(KeptPicture(Format("account_{0}_{1}", GetParam().name, name)));
    }
};

TEST_P(PanelLooks, NoTextIsCut) {
    Init();
    AccountLoginSystem::StartSystemIfNecessary("test", true, false);
    // Closes each window before opening the next, so that the picture shows no window left over
    // from the previous round.
    const auto visit = [&](PanelControl& control, std::initializer_list<const char*> names, const PanelArguments& arguments) {
        for (const char* name : names) {
            control.OpenWindow(name, false, arguments);
            LookAt(control.CurrentWindow()->GetObject(), name);
            control.CloseAllWindows();
        }
    };
    // All four windows get the same two texts as arguments.
    visit(ALGUIControl(), {"CustomUserLogin", "UserLogin", "UserRegister", "Information"},
          {std::string("登录失败"), std::string("请阅读并同意协议")});
    visit(AntiGUIControl(),
          {PlayTimeWindows::registration, PlayTimeWindows::kindTips, PlayTimeWindows::privacy, PlayTimeWindows::privacyDetail,
           PlayTimeWindows::ageTip},
          {});
    // These two windows need arguments of their own, so each gets a separate call.
    visit(AntiGUIControl(), {PlayTimeWindows::warning}, {WarningType::limitPayOnce});
    visit(AntiGUIControl(), {PlayTimeWindows::messageBox}, {std::string("联系方式"), std::string("help@tallivar.invalid")});

    // These windows are opened through the window manager and not through a PanelControl, hence
    // the second loop.
    const std::shared_ptr<KeshWindow> windows[] = {UI_Main_UserLogin::Instance(), UI_Main_UserInfo::Instance(),
                                                   UI_Main_UserService::Instance(), UI_Win_AccountLogin::Instance(),
                                                   UI_Win_AccountRegister::Instance()};
    for (const auto& window : windows) {
        Visitor::Window()->Open(window);
        // Frames must run between opening and looking, because the next line dereferences the
        // window's asset.
        app.Run(0.1);
        LookAt(*window->Asset(), window->Asset()->Name());
        Visitor::Window()->Close(window);
        // Gives the closed window time to go before the next one is opened and photographed.
        app.Run(0.5);
    }
}

// The narrower 1440 and the wider 2400 screens keep the height of 1080, so they try the layout at
// other aspect ratios.
INSTANTIATE_TEST_SUITE_P(Screens, PanelLooks,
                         testing::Values(Look{"en", {1920, 1080}, LanguageId::English}, Look{"zh", {1440, 1080}, LanguageId::Chinese},
                                         Look{"wide", {2400, 1080}, LanguageId::English}),
                         [](const auto& info) { return info.param.name; });

}  // namespace
}  // namespace tallivar
