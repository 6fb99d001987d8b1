#pragma once

#include <string_view>

#include "engine/core/fields/Asset.h"
#include "engine/render/Sprite.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Label;
class Picture;
class UIController;

// A line in the list of the next achievements on the harbour square: { "include": "achievement_target" }.
class ComAchievementTarget final : public UIComponent {
public:
    static void Describe(Fields<ComAchievementTarget>& f);

    Ref<Picture> icon, progressBar;
    Ref<Label> txtTitle, txtProgress;
    Ref<UIController> ctrlState;  // page 1: completed

    void Refresh(const AssetRef<Sprite>& stamp, std::string_view descriptionId, int progress, int target, bool isCompleted) const;
};

}  // namespace tallivar
