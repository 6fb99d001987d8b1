#pragma once

#include <string>

#include "engine/core/Event.h"

namespace tallivar {

class BaseSaveData;

// Forwards the events of a store, so that listeners can stay when the store is replaced.
class SaveEventDispatcher : public Object {
public:
    // Also stops listening to the previous store.
    void Internal_Register(BaseSaveData* saveData);

    Event<> OnReloadHandle, OnSavingHandle, OnSaveEndHandle, OnSaveSuccessHandle, OnDeleteSuccessHandle;
    Event<std::string> OnLoadFailHandle, OnSaveFailHandle, OnDeleteErrorHandle;  // the reason

private:
    std::vector<Subscription> relays_;
};

}  // namespace tallivar
