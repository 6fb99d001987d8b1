#pragma once

#include <string>
#include <string_view>

#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// Holds the place of a module that this build doesn't have. It writes back the leaf and the version that it was given, so that a save
// from a newer build keeps them. Only what is damaged is left out, or the save would never be whole again.
class ModuleToCome : public SaveModule {
public:
    explicit ModuleToCome(std::string saveKey) : SaveModule(std::move(saveKey)) {}

    bool Load(std::string_view leafText, int version) override;
    std::string Expose() override { return leaf_.empty() ? SaveModule::Expose() : leaf_; }
    int LeafVersion() const override { return version_; }

private:
    std::string leaf_;
    int version_ = DefaultModuleSaveVersion;
};

}  // namespace tallivar
