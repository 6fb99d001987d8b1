#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/assets/Loan.h"
#include "game/config/enums/EnhanceKinds.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class AnimationController;
class BaseEnhanceTemplate;
class FXBase;
class Label;
class Picture;
class UIController;
class UIListComponent;

// An owned enhancement as an icon on a plate in the colour of its quality, with its level and the first of its texts with current values.
// Any of the parts may be missing.
class ComEnhanceSlot : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceSlot>& f);

    std::vector<Ref<Picture>> iconArray;
    Ref<Picture> plate, selectedIcon;
    Ref<UIListComponent> marks;
    Ref<Label> txtLv, txtExtra;
    Ref<SceneObject> fxParent;
    // Controllers whose page shows the enhancement's level, where the last page is the maximum level; the slot type; and whether there is a
    // text with current values (page 1)
    Ref<UIController> ctrlLv, ctrlType, ctrlHasExtraTip;
    Ref<AnimationController> animController;  // clip 0 is played when the enhancement has a new level

    // Replaces all listeners for clicks on the slot.
    void Initialize(std::function<void(UIEventClickContext&)> onClick);
    // Shows this enhancement in the slot. Null shows an empty slot.
    void Refresh(std::shared_ptr<BaseEnhanceTemplate> enhance, bool isSelected = false);
    const std::shared_ptr<BaseEnhanceTemplate>& BindingEnhance() const { return binding_; }
    void SetSelectedState(bool isSelected);
    void SetTypeState(EnhanceSlotType slotType);
    void UpdateExtraTip();
    void PlayFX(const Ref<BaseEnhanceTemplate>& enhance, const std::string& effectId);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnUpdate() override;
    void ShowLevel();

    std::shared_ptr<BaseEnhanceTemplate> binding_;
    int level_ = 0;
    double nextExtraTip_ = 0;
    std::vector<Loan<FXBase>> playingFxList_;
};

}  // namespace tallivar
