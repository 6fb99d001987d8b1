#pragma once

#include <string>

#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

// A settings file that sets itself up once it has been read, in the two steps that BaseObject has.
class BaseSettingsAsset : public Asset {
public:
    // A note for the author. The game never reads it.
    std::string desc;

    // Called by the user of the asset, if at all.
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
