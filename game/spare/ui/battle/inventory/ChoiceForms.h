// Two widgets for a choice. No current window uses them.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class BaseEnhanceTemplate;
class Button;
class ComEnhanceDes;
class EnhanceSeriesTemplate;
class LocalizationLabel;
class Picture;

// A card with a button, which also shows whether the hero owns the enhancement.
class ComBossRewardChoice final : public Component {
public:
    static void Describe(Fields<ComBossRewardChoice>& f);

    Ref<ComEnhanceDes> comEnhanceDes;
    Ref<SceneObject> txtEquiped;
    Ref<Button> button;
    Vec3 selectScale{1.2f, 1.2f, 1};

    std::shared_ptr<BaseEnhanceTemplate> enhance;

    void Refresh(std::shared_ptr<BaseEnhanceTemplate> offer, std::function<void(ComBossRewardChoice&)> onClick);
    void ClearInfo() { enhance = nullptr; }
    void OnSelect();
    void DeSelect();

private:
    std::optional<Vec3> scaleBefore_;
};

// A series of enhancements that can be chosen for free or bought.
class SeriesChoiceForm final : public Component {
public:
    static void Describe(Fields<SeriesChoiceForm>& f);

    Ref<Picture> image_Icon;
    Ref<LocalizationLabel> local_Name, local_VoiceOver, local_Buy_Content;
    Ref<Button> button_Choose;
    Ref<SceneObject> button_Choose_Content;

    void SetSeriesInfo(const EnhanceSeriesTemplate& series, bool isBuy, int buyCost);
    void SetButtonText(bool isBuy, int buyCost);
    void ClearInfo();
};

}  // namespace tallivar
