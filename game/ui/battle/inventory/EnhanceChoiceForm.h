#pragma once

#include <functional>
#include <memory>

#include "engine/core/Colour.h"
#include "game/ui/battle/cards/ComEnhanceExtraInfoList.h"

namespace tallivar {

class Button;
class Picture;

enum class EnhanceChoiceType { Select, Sell };

// A row of lights that shows the tier of an enhancement, which is its level.
class EnhanceChoiceLightForm final : public Component {
public:
    static void Describe(Fields<EnhanceChoiceLightForm>& f);

    std::vector<Ref<Picture>> allLightImage;
    std::vector<std::vector<int>> lightIndexes;  // for each level, the indices of the lights in `allLightImage` that are lit

    void SetLight(int tier, Colour colour);
};

// One entry of the window for choosing an enhancement. A long press shows its extra information.
class EnhanceChoiceForm final : public UIComponent {
public:
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;
    enum class ChooseLabel { Replace, Add, Sell, ConfirmReplace };

    static void Describe(Fields<EnhanceChoiceForm>& f);

    Ref<Picture> image_Icon;
    Ref<Label> txt_Name, txt_Quality, txt_Level, txt_Describe, txt_Choose;
    Ref<Button> button_Choose;
    Ref<EnhanceChoiceLightForm> enhanceChoiceLightForm;
    AssetRef<Template> extraInfoList;
    std::vector<Colour> tierColors;
    std::vector<std::string> tierTextIds, buttonTextIds;  // the names of the tiers (levels), and a text for each `ChooseLabel`

    // Show an owned enhancement, or an offer together with the owned enhancement that it would change
    void SetEnhanceInfo(Enhancement enhance);
    void SetEnhanceInfo(Enhancement enhance, const BaseEnhanceTemplate* ori, EnhanceChoiceType choiceType = EnhanceChoiceType::Select);
    void SetChooseLabel(ChooseLabel label);
    // Replaces the action of the button.
    void SetOnChoose(std::function<void()> onChoose);
    void ClearInfo();

    bool CanShowExtraInfo() const { return !ComEnhanceExtraInfoList::TextsOf(enhance_.get()).empty(); }
    bool ShowExtraInfoPopup() { return popup_.Show(extraInfoList, ComEnhanceExtraInfoList::TextsOf(enhance_.get()), GetRect()); }
    void HideExtraInfoPopup() { popup_.Close(); }
    bool InvokeLongPress(UIEventClickContext&) override { return ShowExtraInfoPopup(); }
    void InvokeLongPressRelease(UIEventClickContext&) override { HideExtraInfoPopup(); }
    void OnDisabled() override;

private:
    void ShowTier(int tier);

    Enhancement enhance_;
    PopupBeside popup_;
};

// Whether the offer belongs to another series than the owned enhancement, such as fire instead of ice. It would then replace the owned one
// instead of adding to it.
bool ReplacesOtherSeries(const BaseEnhanceTemplate& offer, const BaseEnhanceTemplate* owned);

}  // namespace tallivar
