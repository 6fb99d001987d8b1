#pragma once

#include <string>

#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

// A settings file that initialises itself in the same two steps as BaseObject: `OnAwake` after it has been read, and `OnStart`.
class BaseSettingsAsset : public Asset {
public:
    // A note for authors. The game never reads it.
    std::string desc;

    // Runs the second step of the initialisation, `OnStart`. Nothing calls this automatically, so code that needs this step calls it after
    // loading the asset.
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
