#include <memory>
#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/ui/battle/controls/WidgetPool.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/components/words/SetText.h"
#include "game/world/interaction/reactions/BeInteractiveForOpen.h"

namespace tallivar {

// One of the enhancements in a box.
class BoxChoiceForm final : public Component {
public:
    static void Describe(Fields<BoxChoiceForm>& f);

    Ref<Picture> image_Icon;
    Ref<Label> txt_Name;
    Ref<Button> button_Choose;

    void SetEnhanceInfo(const BaseEnhanceTemplate& enhance) {
        image_Icon->SetSprite(enhance.EnhanceIcon());
        SetText(txt_Name, enhance.Define() ? ToLocalizeStr(enhance.Define()->nameID) : "");
    }
};

void BoxChoiceForm::Describe(Fields<BoxChoiceForm>& f) {
    f("image_Icon", &BoxChoiceForm::image_Icon);
    f("txt_Name", &BoxChoiceForm::txt_Name);
    f("button_Choose", &BoxChoiceForm::button_Choose);
}
REGISTER(BoxChoiceForm);

struct BoxChoiseUIParam : IUIParam {
    Ref<BeInteractiveForCustomBox> currentBox;
};

class KeshBoxChoiceParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshBoxChoiceParam>& f);

    Ref<BoxChoiceForm> enhancePrefab;
};

void KeshBoxChoiceParam::Describe(Fields<KeshBoxChoiceParam>& f) {
    f.Base<KeshWindowParam>();
    f("enhancePrefab", &KeshBoxChoiceParam::enhancePrefab);
}
REGISTER(KeshBoxChoiceParam);

// Offers the contents of a box without pausing the fight. Taking one enhancement clears the box.
class UI_BoxChoice final : public RunWindow<UI_BoxChoice, KeshBoxChoiceParam, WindowHolds::Nothing> {
    void OnShowing(const UIParam& param) override {
        forms_.ReturnAll();
        const auto argument = ParamAs<BoxChoiseUIParam>(param);
        if (!argument || !argument->currentBox) return;

        currentBox_ = argument->currentBox;
        for (const std::shared_ptr<BaseEnhanceTemplate>& prototype : currentBox_->enhances) {
            if (!prototype) continue;
            BoxChoiceForm& form = forms_.Take(Parts().enhancePrefab);
            form.SetEnhanceInfo(*prototype);
            form.button_Choose->clicked.RemoveAllOf(this);
            form.button_Choose->clicked.Add(this, [this, prototype] { AddEnhance(prototype->Create()); });
        }
    }

    void AddEnhance(std::shared_ptr<BaseEnhanceTemplate> enhance) {
        if (!IsOpen() || !RoleAssetManager::Hero()) return;
        RoleAssetManager::Hero()->enhanceManager->JoinEnhance(std::move(enhance));
        if (currentBox_) currentBox_->SetStatus(BeinteractiveOpenStatus::Clear);
        CloseSelf();
    }

    Ref<BeInteractiveForCustomBox> currentBox_;
    WidgetPool<BoxChoiceForm> forms_;
};
REGISTER_SCREEN(UI_BoxChoice);

void OpenBoxChoiceWindow(BeInteractiveForCustomBox& box) {
    const auto argument = std::make_shared<BoxChoiseUIParam>();
    argument->currentBox = box;
    Visitor::Window()->Open(UI_BoxChoice::Instance(), nullptr, argument);
}

}  // namespace tallivar
