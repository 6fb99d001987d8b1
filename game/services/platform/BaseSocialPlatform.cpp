/*
 * Provides the start callback and the local storage of achievement progress that platforms share.
 */
#include "game/services/platform/BaseSocialPlatform.h"

#include <algorithm>
#include <utility>

#include "engine/core/Ref.h"
#include "game/Framework/boot/Visitor.h"
#include "game/state/settings/SaveDataManager.h"

namespace tallivar {

void BaseSocialPlatform::Init(std::function<void()> onFinished) {
    // Stored before the hook runs, because a platform may already call `InitFinishCallBack` inside
    // `OnInitHandle`.
    onInitFinished_ = std::move(onFinished);
    OnInitHandle();
}

void BaseSocialPlatform::InitFinishCallBack() const {
    if (onInitFinished_) onInitFinished_();
}

float BaseSocialPlatform::OnGetAchieveProgress(const std::string& id) const {
    return Visitor::SaveData()->Global().GetFloat(GetAchievementSaveKey(id));
}

void BaseSocialPlatform::OnSetAchieveProgress(const std::string& id, float progress) {
    // Caps the value at 100, so 120 is stored as 100. There is no lower limit.
    Visitor::SaveData()->Global().SetFloat(GetAchievementSaveKey(id), std::min(progress, 100.f));
}

}  // namespace tallivar
