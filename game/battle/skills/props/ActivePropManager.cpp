/*
 * Keeps the list of a character's props and raises onPropsChanged after each single addition or
 * removal.
 */
#include "game/battle/skills/props/ActivePropManager.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/skills/props/ActivePropDataManager.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {

REGISTER(ActivePropManager);

// Also serves as the clean-up in OnDestroyed. The list is emptied before the props are disposed,
// so a Dispose that looks at this manager doesn't meet a list in the middle of a loop.
void ActivePropManager::Init() {
    for (const Prop& prop : std::exchange(activePropList_, {})) prop->Dispose();
}

ActivePropBase* ActivePropManager::FindActiveProp(int id) const {
    const auto found = std::ranges::find(activePropList_, id, &ActivePropBase::id);
    return found == activePropList_.end() ? nullptr : found->get();
}

bool ActivePropManager::IsActivePropMax() const {
    return std::ssize(activePropList_) >= TallivarGameConfigSetting::instance()->MaxActivePropCount;
}

void ActivePropManager::AddActiveProp(Prop prop) {
    if (!prop || IsActivePropMax()) return;
    // The prop isn't in the list yet during its Init, so an event that it raises there comes too
    // early to show it.
    prop->Init(Total());
    activePropList_.push_back(std::move(prop));
    onPropsChanged.Raise();
}

void ActivePropManager::AddActiveProp(int id) { AddActiveProp(ActivePropDataManager::instance()->GetActivePropByID(id)); }

void ActivePropManager::RemoveActiveProp(const ActivePropBase* prop) {
    if (const Prop removed = DetachActiveProp(prop)) removed->Dispose();
}

// A null or unknown prop matches no entry, as AddActiveProp lets no null in, and returns null
// without an event.
ActivePropManager::Prop ActivePropManager::DetachActiveProp(const ActivePropBase* prop) {
    const auto found = std::ranges::find(activePropList_, prop, &Prop::get);
    if (found == activePropList_.end()) return nullptr;
    Prop detached = std::move(*found);
    activePropList_.erase(found);
    onPropsChanged.Raise();
    return detached;
}

}  // namespace tallivar
