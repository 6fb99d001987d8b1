/*
 * Fills a list with one slot per enhancement and scrolls it when the focus changes. Refresh owns
 * its vector, so it can drop and reorder entries without touching the caller's, and the rebuild
 * callback reads that sorted vector by index. OnLate works apart from this and only compares the
 * current focus with the last one it saw.
 */
#include "game/ui/battle/status/ComExtraEnhanceList.h"

#include <algorithm>
#include <limits>
#include <memory>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Selectable.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/ui/battle/cards/ComEnhanceSlot.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/press/UIEventClickContext.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardDetialShow.h"

namespace tallivar {

void ComExtraEnhanceList::Describe(Fields<ComExtraEnhanceList>& f) { f("list", &ComExtraEnhanceList::list); }
REGISTER(ComExtraEnhanceList);

void ComExtraEnhanceList::Refresh(std::vector<std::shared_ptr<BaseEnhanceTemplate>> enhancements) {
    std::erase(enhancements, nullptr);
    // Nulls have to be gone by now, as the key reads through each pointer. An entry without a
    // definition gets the largest int and so sorts to the end.
    std::ranges::sort(enhancements, {}, [](const std::shared_ptr<BaseEnhanceTemplate>& enhance) {
        return std::pair(enhance->Define() ? enhance->Define()->sortRule : std::numeric_limits<int>::max(), enhance->enhanceTemplateID);
    });
    list->Rebuild(static_cast<int>(enhancements.size()), [&](int index, SceneObject& item) {
        ComEnhanceSlot& slot = item.Need<ComEnhanceSlot>();
        slot.Refresh(enhancements[index]);
        // The id is copied into the handler because clicks come after Refresh has returned and its
        // vector is gone.
        slot.Initialize([id = enhancements[index]->enhanceTemplateID](UIEventClickContext&) {
            UI_Win_GeneralRewardDetialShow::Show(StuffType::Enhance, id);
        });
        UIRewardFocusUtility::PrepareClickableComponentSelectable(&slot);
    });
}

void ComExtraEnhanceList::OnLate() {
    Selectable* focus = SelectFormsManager::CurrentSelect();
    // Without this check the list would be pulled back to the focused slot again and again while
    // the player scrolls it.
    if (lastFocus_ == focus) return;
    lastFocus_ = focus;
    if (focus) list->EnsureRectVisible(&focus->GetRect());
}

}  // namespace tallivar
