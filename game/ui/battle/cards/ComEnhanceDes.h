#pragma once

#include <memory>

#include "game/ui/battle/cards/ComEnhanceExtraInfoList.h"

namespace tallivar {

class AddEffectEnhanceTemplate;
class ComEnhanceEffect;
class Picture;
class UIController;

// The card of one enhancement, wherever a run offers, compares or lists one. A long press shows its small print.
class ComEnhanceDes final : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceDes>& f);

    Ref<Picture> iconEnhance;
    Ref<Label> txtEnhanceName;
    Ref<ComEnhanceEffect> mainEffect;
    Ref<UIListComponent> subEffects, tags;
    // Pages: the quality, from 0; dish, or module or prop; not owned, owned, owned with one level left
    Ref<UIController> ctrlRarity, ctrlEnhanceType, ctrlLevelState;
    AssetRef<Template> extraInfoList;
    Ref<SceneObject> popupRoot;

    // Whether it tells what taking it would add to what the hero owns. It counts from the next refresh.
    bool showsGain = true;

    // Null only clears the binding.
    void Refresh(std::shared_ptr<BaseEnhanceTemplate> enhance);
    const std::shared_ptr<BaseEnhanceTemplate>& BindEnhance() const { return bindEnhance_; }
    // The level at which the hero owns the bound enhancement; 0 if not at all.
    int OwnedLevel() const;
    Event<> onRefreshed;

    ComEnhanceExtraInfoList* Popup() const { return popup_.Get(); }
    void InvokeLongPress(UIEventClickContext& context) override;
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
