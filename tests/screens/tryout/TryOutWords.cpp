#include "engine/core/fields/Fields.h"
#include "game/common/text/I18n.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// The texts that code writes. One of them listens for a new language, and one doesn't.
class TryOutWords final : public UIComponent {
public:
    Ref<Label> fitted, written, missing;

    static void Describe(Fields<TryOutWords>& f) {
        f("fitted", &TryOutWords::fitted);
        f("written", &TryOutWords::written);
        f("missing", &TryOutWords::missing);
    }

private:
    void OnStart() override {
        SetText(written, ToLocalizeStr("8000_51"));
        SetText(missing, ToLocalizeStr("8000_0"));
        LocalizationManager::Instance()->AddListener(CHANGED, this, &TryOutWords::Fit);
        Fit();
    }
    void Fit() { SetTextFit(fitted, ToLocalizeStr("8000_49"), 3); }
};
REGISTER(TryOutWords);

}  // namespace tallivar
