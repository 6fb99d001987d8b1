/*
 * Passes on the events of the store that was registered last through events of its own. The
 * subscriptions in `relays_` are the only link to the store. The first argument of the store's
 * events is dropped on the way, and of the failure events only the reason is kept.
 */
#include "game/state/settings/stores/SaveEventDispatcher.h"

#include "game/state/settings/stores/BaseSaveData.h"

namespace tallivar {

void SaveEventDispatcher::Internal_Register(BaseSaveData* saveData) {
    // Dropping the subscriptions detaches the previous store. This happens before the null check,
    // so registering null leaves nothing forwarded.
    relays_.clear();
    if (!saveData) return;

    // The handlers refer to events of this object, so the subscriptions must not outlive it. As
    // members they don't.
    const auto relay = [this](Event<std::string>& from, Event<>& to) { relays_.push_back(from.Add([&to] { to.Raise(); })); };
    relay(saveData->OnLoadSuccessHandle, OnReloadHandle);
    relay(saveData->OnSavingHandle, OnSavingHandle);
    relay(saveData->OnSaveEndHandle, OnSaveEndHandle);
    relay(saveData->OnSaveSuccessHandle, OnSaveSuccessHandle);
    relay(saveData->OnDeleteSuccessHandle, OnDeleteSuccessHandle);

    const auto relayReason = [this](Event<std::string, std::string>& from, Event<std::string>& to) {
        relays_.push_back(from.Add([&to](const std::string&, const std::string& reason) { to.Raise(reason); }));
    };
    relayReason(saveData->OnLoadErrorHandle, OnLoadFailHandle);
    relayReason(saveData->OnSaveErrorHandle, OnSaveFailHandle);
    relayReason(saveData->OnDeleteErrorHandle, OnDeleteErrorHandle);
}

}  // namespace tallivar
