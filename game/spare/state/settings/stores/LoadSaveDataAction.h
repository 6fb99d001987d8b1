/*
 * Bridges a store's load to the action's outcome: success leads to Finish, failure to Fail with
 * the reason the store gave.
 */
#pragma once

#include "game/Framework/routines/NodeAction.h"
#include "game/state/settings/stores/BaseSaveData.h"

namespace tallivar {

// Loads a store, as one step in a sequence of actions.
class LoadSaveDataAction : public NodeAction {
public:
    explicit LoadSaveDataAction(BaseSaveData& saveData) : saveData_(&saveData) {}

private:
    void OnStartImplement() override {
        // The callbacks can outlive this action, so they hold a Ref and test it before they use
        // it.
        const Ref<LoadSaveDataAction> self(this);
        saveData_->LoadData(
            [self](const std::string&) {
                if (self) self->Finish();
            },
            [self](const std::string&, const std::string& reason) {
                if (self) self->Fail(reason);
            });
    }

    Ref<BaseSaveData> saveData_;
};

}  // namespace tallivar
