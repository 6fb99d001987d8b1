// The try-out page shows every part that screens are made of, and is no part of the game: "open UI_View_TryOut" in a script.
// Each tab is a template in templates/ui/tryout and, where it needs code, a component here. Its texts are in Config/tryout.
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Toggle.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/config/rows/LanguageTables.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/LocalizationManager.h"

namespace tallivar {

class KeshTryOutParam : public KeshViewParam {
public:
    Ref<SceneObject> tabs;  // one toggle for each page, in the same order
    Ref<UIController> pages;
    Ref<Dropdown> language;

    static void Describe(Fields<KeshTryOutParam>& f) {
        f.Base<KeshViewParam>();
        f("tabs", &KeshTryOutParam::tabs);
        f("pages", &KeshTryOutParam::pages);
        f("language", &KeshTryOutParam::language);
    }
};
REGISTER(KeshTryOutParam);

class UI_View_TryOut : public KeshExtendView<KeshTryOutParam>, public IUIInputControl {
public:
    static std::shared_ptr<UI_View_TryOut> Instance() { return Visitor::Logic()->Singleton<UI_View_TryOut>("UI_View_TryOut"); }

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return false; }

private:
    void OnReady() override { Visitor::Localization()->SetExtraTexts("Config/tryout"); }

    void OnInitialize() override {
        TieTabsToPages();
        OfferLanguages();
    }

    void TieTabsToPages() {
        for (int page = 0; page < ViewParam()->tabs->ChildCount(); ++page) {
            ViewParam()->tabs->ChildAt(page).Get<Toggle>()->changed.Add(this, [this, page](bool on) {
                if (on) ViewParam()->pages->SetSelectedIndex(page);
            });
        }
    }

    void OfferLanguages() {
        const auto& languages = LanguageCfg::Instance().ConfigList();
        std::vector<std::string> names;
        for (const LanguageVO* language : languages) names.push_back(language->displayName);
        const auto current = std::ranges::find(languages, Visitor::Localization()->CurrentLanguage(), &LanguageVO::languageId);

        Dropdown& choice = *ViewParam()->language;
        choice.SetOptions(names);
        choice.SetQuietly(current - languages.begin());
        choice.changed.Add(this, [&languages](int chosen) { Visitor::Localization()->ChangeLanguage(languages[chosen]->languageId); });
    }
};
REGISTER_SCREEN(UI_View_TryOut);

}  // namespace tallivar
