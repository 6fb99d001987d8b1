// The windows of the play-time rules that show a text. They are opened by the names in PlayTimeScreens.h.

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/MendUtf8.h"
#include "engine/net/WebRequest.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "game/services/account/Exchange.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/panels/PanelScreen.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSaveDB.h"
#include "game/services/playtime/AntiSetting.h"
#include "game/services/playtime/AntiSettingData.h"
#include "game/services/playtime/PlayTimeScreens.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

// Base of the windows below. Each of them picks its text in OnShowIng and hands it to ShowText,
// which needs contentText to be assigned.
class PlayTimeTextWindow : public PanelWindow {
public:
    static void Describe(Fields<PlayTimeTextWindow>& f);

    Ref<Label> contentText;

protected:
    void ShowText(std::string_view text) {
        SetText(contentText, text);
        // The window can be shown again with another text, which must not start where the last one
        // was scrolled to.
        ScrollToTop();
    }

    // Returns nothing if the asset doesn't exist, which differs from an asset with an empty text.
    // Callers add their own fallback with value_or.
    static std::optional<std::string> LocalText(const std::string& name) {
        const AssetRef<TextAsset> text = The<Assets>().TryLoad<TextAsset>("Config/account/" + name);
        return text ? std::optional(text->Text()) : std::nullopt;
    }
};

void PlayTimeTextWindow::Describe(Fields<PlayTimeTextWindow>& f) {
    f.Base<PanelWindow>();
    f("contentText", &PlayTimeTextWindow::contentText);
}
REGISTER(PlayTimeTextWindow);

// Shows the text for one WarningType. What happens after closing depends on the same type, so
// OnShowIng stores it for OnClosed.
class AddictionWarningWindow : public PlayTimeTextWindow {
    void OnShowIng(const PanelArguments& arguments) override {
        type_ = ArgumentAt(arguments, 0, WarningType::warning);
        ShowText(AntiSetting::Received().TextOf(type_));
    }

    void OnClosed() override {
        // The first two types return early. They hand control back to AntiAddictionSystem and
        // don't reach the test that ends the game.
        if (type_ == WarningType::warning) return AntiAddictionSystem::Instance()->CheckRegister();
        if (type_ == WarningType::underAgeWarning) return AntiAddictionSystem::Instance()->InvokeCheckTimeLimitState(1);
        // This relies on the order of the enumerators: the types from limitPayOnce to
        // limitPayPermanent just close, and the remaining ones quit the game. A new type that is
        // inserted between these two would close without quitting.
        if (type_ < WarningType::limitPayOnce || type_ > WarningType::limitPayPermanent) The<System>().Quit();
    }

    WarningType type_ = WarningType::warning;
};
REGISTER(AddictionWarningWindow);

class AddictionKindTipsWindow : public PlayTimeTextWindow {
    void OnShowIng(const PanelArguments& arguments) override {
        onClose_ = ArgumentAt<std::function<void()>>(arguments, 0);
        ShowText(AntiSetting::Received().TextOf(WarningType::warning));
    }

    void OnClosed() override {
        // The callback is taken out of the member before it runs. If it opens this window again,
        // the callback of the new showing isn't overwritten.
        if (const auto onClose = std::exchange(onClose_, nullptr)) onClose();
    }

    std::function<void()> onClose_;
};
REGISTER(AddictionKindTipsWindow);

class AddictionPrivacyWindow : public PlayTimeTextWindow {
public:
    static void Describe(Fields<AddictionPrivacyWindow>& f);

    Ref<Button> agreeBtn, disagreeBtn, detailBtn;
    Ref<Toggle> agreeToggle;

private:
    void OnAwake() override {
        // The signal below covers later changes, so the state at this moment has to be copied
        // here.
        agreeBtn->SetInteractable(agreeToggle->IsOn());
        agreeToggle->changed.Add(agreeBtn.Get(), &Button::SetInteractable);
        detailBtn->clicked.Add(this, [] { AntiGUIControl().OpenWindow(PlayTimeWindows::privacyDetail); });
        agreeBtn->clicked.Add(this, [this] {
            // The consent is saved before the window closes and doesn't depend on a later save.
            // The other button stores nothing and quits.
            AntiSaveDB::HasAgreePrivacy.Set(1);
            AntiSaveDB::SaveNow();
            CloseScreen();
        });
        disagreeBtn->clicked.Add(this, [this] {
            CloseScreen();
            The<System>().Quit();
        });
    }

    void OnShowIng(const PanelArguments&) override {
        ShowText(AntiSetting::Received().generalSettingData.privacyTips);
        // Each showing asks for the tick again, even if it was set the last time.
        agreeToggle->Set(false);
    }
};

void AddictionPrivacyWindow::Describe(Fields<AddictionPrivacyWindow>& f) {
    f.Base<PlayTimeTextWindow>();
    f("agreeBtn", &AddictionPrivacyWindow::agreeBtn);
    f("disagreeBtn", &AddictionPrivacyWindow::disagreeBtn);
    f("detailBtn", &AddictionPrivacyWindow::detailBtn);
    f("agreeToggle", &AddictionPrivacyWindow::agreeToggle);
}
REGISTER(AddictionPrivacyWindow);

class PrivacyDetailWindow : public PlayTimeTextWindow {
    void OnShowIng(const PanelArguments&) override {
        ShowText("正在读取隐私政策内容，请稍候...");
        Exchange(AntiSetting::Received().generalSettingData.isPrivacyUrl, {}, [self = Ref(this)](const WebRequest& request) {
            // The reply comes later, when the window may already be closed or destroyed. It is
            // dropped then.
            if (!self || !self->IsOpened()) return;
            if (!request.Failed()) return self->ShowText(MendUtf8(request.Text()));
            // After a failure the packaged policy is shown. The message with the error appears
            // only if that asset is missing too.
            Log::Info("隐私协议读取失败:{0}", request.Error());  // failed to load the privacy policy
            // Failed to load the privacy policy, please try again.
            self->ShowText(LocalText("Privacy_CN").value_or("隐私私政策内容读取失败，请重试:" + request.Error()));
        });
    }
};
REGISTER(PrivacyDetailWindow);

class AgeTipWindow : public PlayTimeTextWindow {
    void OnShowIng(const PanelArguments&) override {
        const std::string& received = AntiSetting::Received().projectSettingData.ageTipContent;
        // Offline mode takes the packaged text even if another one was received. Otherwise it only
        // replaces an empty text. If the asset is missing, the window shows no text.
        ShowText(AntiSetting::Instance().isOfflineMode || received.empty() ? LocalText("AgeTipOffline").value_or("") : received);
    }
};
REGISTER(AgeTipWindow);

class AntiMessageBoxWindow : public PlayTimeTextWindow {
public:
    static void Describe(Fields<AntiMessageBoxWindow>& f);

    Ref<Label> title;

private:
    void OnShowIng(const PanelArguments& arguments) override {
        // Argument 0 is the title and argument 1 the text. If one is missing, its label keeps what
        // it shows, which may come from an earlier message.
        SetText(title, ArgumentAt(arguments, 0, title->Text()));
        ShowText(ArgumentAt(arguments, 1, contentText->Text()));
    }
};

void AntiMessageBoxWindow::Describe(Fields<AntiMessageBoxWindow>& f) {
    f.Base<PlayTimeTextWindow>();
    f("title", &AntiMessageBoxWindow::title);
}
REGISTER(AntiMessageBoxWindow);

}  // namespace
}  // namespace tallivar
