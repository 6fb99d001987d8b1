#pragma once

#include <optional>
#include <span>

#include "engine/core/scene/SceneObject.h"
#include "game/Framework/pools/SceneObjectPool.h"

namespace tallivar {

// Reuses copies of an inactive widget. The copies have the same parent as the original, and are active while they are in use.
template <class Widget>
class WidgetPool {
public:
    // Returns an unused widget or a new copy, and makes it the last of its siblings.
    Widget& Take(const Ref<Widget>& original) {
        if (!pool_) pool_.emplace(&original->GetObject(), original->GetObject().Parent());
        Widget& widget = *pool_->Spawn();
        widget.GetObject().SetAsLastSibling();
        widget.GetObject().SetActive(true);
        return widget;
    }

    void Return(Ref<Widget> widget) {
        if (pool_ && pool_->Despawn(widget)) widget->GetObject().SetActive(false);
    }

    // Takes or returns widgets at the end until `count` are in use.
    void Resize(const Ref<Widget>& original, int count) {
        while (std::ssize(Taken()) > count) Return(Taken().back());
        while (std::ssize(Taken()) < count) Take(original);
    }
    void ReturnAll() { Resize(nullptr, 0); }

    // The widgets in use, in the order in which they were taken.
    std::span<const Ref<Widget>> Taken() const { return pool_ ? pool_->ActiveObjects() : std::span<const Ref<Widget>>(); }

private:
    std::optional<SceneObjectPool<Widget>> pool_;
};

}  // namespace tallivar
