#pragma once

#include <string>

#include "engine/core/Event.h"

namespace tallivar {

class BaseSaveData;

// Passes on what a store does, so that listeners can stay when the store is replaced.
class SaveEventDispatcher : public Object {
public:
    // Leaves the store that it listened to before.
    void Internal_Register(BaseSaveData* saveData);

    Event<> OnReloadHandle, OnSavingHandle, OnSaveEndHandle, OnSaveSuccessHandle, OnDeleteSuccessHandle;
    Event<std::string> OnLoadFailHandle, OnSaveFailHandle, OnDeleteErrorHandle;  // the reason

private:
    std::vector<Subscription> relays_;
};

}  // namespace tallivar
