#pragma once

#include <string>

#include "engine/core/Event.h"

namespace tallivar {

class BaseSaveData;

// Forwards the events of a store, so that listeners can stay when the store is replaced.
class SaveEventDispatcher : public Object {
public:
    // Forwards the events of this store from now on, and no longer those of the previous one.
    void Internal_Register(BaseSaveData* saveData);

    Event<> OnReloadHandle, OnSavingHandle, OnSaveEndHandle, OnSaveSuccessHandle, OnDeleteSuccessHandle;
    Event<std::string> OnLoadFailHandle, OnSaveFailHandle, OnDeleteErrorHandle;  // the argument is the reason

private:
    std::vector<Subscription> relays_;
};

}  // namespace tallivar
