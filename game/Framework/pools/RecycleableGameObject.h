#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// A component whose object a load manager lends out of its pool. The manager fills all of this in.
class IAssetCache {
public:
    // The key it was made under
    const std::string& ID() const { return id_; }
    void SetID(std::string_view id) { id_ = id; }
    const std::vector<std::string>& Labels() const { return labels_; }
    void SetLabels(const std::vector<std::string>& labels) { labels_ = labels; }

    // It is lent out
    bool IsActive() const { return isActive_; }
    void SetIsActive(bool isActive) { isActive_ = isActive; }

    // Its user raises this to give it back.
    Event<> onDespawn;

protected:
    virtual ~IAssetCache() = default;

private:
    std::string id_;
    std::vector<std::string> labels_;
    bool isActive_ = false;
};

// Makes an object poolable that has no such component of its own.
class RecycleableGameObject : public Component, public IAssetCache {};

}  // namespace tallivar
