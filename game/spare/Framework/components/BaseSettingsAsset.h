#pragma once

#include <string>

#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

// A settings file that initialises itself after it has been read, in the same two steps as BaseObject.
class BaseSettingsAsset : public Asset {
public:
    // A note for authors. The game never reads it.
    std::string desc;

    // Optional: called by the asset's user.
    void Start() {
        OnReadyStart();
        isStarted = true;
        OnStart();
    }

    void Read(const AssetFile& file, std::string bytes) override {
        Asset::Read(file, std::move(bytes));
        OnReadyAwake();
        OnAwake();
    }
    static void Describe(Fields<BaseSettingsAsset>& f) { f("desc", &BaseSettingsAsset::desc); }

protected:
    virtual void OnReadyAwake() {}
    virtual void OnAwake() {}
    virtual void OnReadyStart() {}
    virtual void OnStart() {}

    bool isStarted = false;
};

}  // namespace tallivar
