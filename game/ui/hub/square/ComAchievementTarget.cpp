#include "game/ui/hub/square/ComAchievementTarget.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/text/I18n.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ComAchievementTarget::Describe(Fields<ComAchievementTarget>& f) {
    f("icon", &ComAchievementTarget::icon);
    f("progressBar", &ComAchievementTarget::progressBar);
    f("txtTitle", &ComAchievementTarget::txtTitle);
    f("txtProgress", &ComAchievementTarget::txtProgress);
    f("ctrlState", &ComAchievementTarget::ctrlState);
}
REGISTER(ComAchievementTarget);

void ComAchievementTarget::Refresh(const AssetRef<Sprite>& stamp, std::string_view descriptionId, int progress, int target,
                                   bool isCompleted) const {
    icon->SetSprite(stamp);
    SetText(txtTitle, ToLocalizeStr(descriptionId));
    SetText(txtProgress, "{0}/{1}", progress, target);
    progressBar->SetFill(target > 0 ? static_cast<float>(progress) / target : 1);
    ctrlState->SetSelectedIndex(isCompleted);
}

}  // namespace tallivar
