#pragma once

#include <map>

#include "engine/assets/Template.h"
#include "engine/core/Colour.h"
#include "engine/core/fields/Asset.h"
#include "game/ui/battle/cards/ComEnhanceExtraInfoList.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Button;
class Label;
class Picture;
class UIController;
struct UIEventClickContext;

// The card of a special attack. A long press shows its extra information.
class ComAgentSkillChoice final : public UIComponent {
public:
    static void Describe(Fields<ComAgentSkillChoice>& f);

    Ref<Picture> iconSkill, accent;
    Ref<Label> txtSkillName, txtSkillDesc, txtFeatureDesc;
    Ref<UIController> ctrlChosed, ctrlUnlocked;  // page 1 if the attack is chosen, or owned
    Ref<Button> button;
    AssetRef<Template> extraInfoList;
    std::map<int, Colour> heroAccents;

    void Refresh(int skillId);
    int SkillId() const { return skillId_; }
    void SetChosen(bool chosen) const;

    bool InvokeLongPress(UIEventClickContext& context) override;
    void InvokeLongPressRelease(UIEventClickContext& context) override;
    void OnDisabled() override;

private:
    int skillId_ = 0;
    PopupBeside popup_;
};

}  // namespace tallivar
