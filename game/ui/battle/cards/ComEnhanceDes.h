#pragma once

#include <memory>

#include "game/ui/battle/cards/ComEnhanceExtraInfoList.h"

namespace tallivar {

class AddEffectEnhanceTemplate;
class ComEnhanceEffect;
class Picture;
class UIController;

// The card of an enhancement, for offers, comparisons and lists during a run. A long press shows its extra information.
class ComEnhanceDes final : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceDes>& f);

    Ref<Picture> iconEnhance;
    Ref<Label> txtEnhanceName;
    Ref<ComEnhanceEffect> mainEffect;
    Ref<UIListComponent> subEffects, tags;
    // Controllers whose page shows the quality, from 0; the type (0: dish, 1: module or prop); and the owned level of a module (0: none, 1:
    // some, 2: a single level is missing)
    Ref<UIController> ctrlRarity, ctrlEnhanceType, ctrlLevelState;
    AssetRef<Template> extraInfoList;
    Ref<SceneObject> popupRoot;

    // Whether the card shows what the hero would gain by taking the enhancement. Changes take effect at the next refresh.
    bool showsGain = true;

    // Shows this enhancement on the card. With null the card keeps its appearance, but belongs to no enhancement any more.
    void Refresh(std::shared_ptr<BaseEnhanceTemplate> enhance);
    const std::shared_ptr<BaseEnhanceTemplate>& BindEnhance() const { return bindEnhance_; }
    // The level of the bound enhancement that the hero owns, or 0.
    int OwnedLevel() const;
    Event<> onRefreshed;

    ComEnhanceExtraInfoList* Popup() const { return popup_.Get(); }
    bool InvokeLongPress(UIEventClickContext& context) override;
    void InvokeLongPressRelease(UIEventClickContext& context) override;
    void OnDisabled() override;

private:
    void OnDispose() override;
    void ShowEffects(const AddEffectEnhanceTemplate& enhance);
    void ShowTags();
    int LevelStatePage() const;

    std::shared_ptr<BaseEnhanceTemplate> bindEnhance_;
    PopupBeside popup_;
};

}  // namespace tallivar
