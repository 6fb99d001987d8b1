#pragma once

#include <vector>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Collects the objects that have moved, themselves or through a parent, of those that were passed to Follow. All others cost nothing. Each
// is listed once until the list is emptied. There can be eight such lists at a time.
class MovedList {
public:
    MovedList();
    ~MovedList();
    MovedList(const MovedList&) = delete;

    void Follow(SceneObject& object);
    void Forget(SceneObject& object) { object.followedBy_ &= ~bit_; }

    bool Empty() const { return moved_.empty(); }
    // Empties the list, and calls visit(SceneObject&) for each listed object that still exists. Objects that move meanwhile are visited
    // too.
    template <class Visit>
    void Drain(Visit&& visit) {
        for (size_t i = 0; i < moved_.size(); ++i) {
            if (SceneObject* object = Leave(moved_[i])) visit(*object);
        }
        moved_.clear();
    }

private:
    friend class SceneObject;
    static void Enter(SceneObject& object);
    SceneObject* Leave(const Ref<SceneObject>& entry) const;

    std::vector<Ref<SceneObject>> moved_;
    std::uint8_t bit_ = 0;
};

}  // namespace tallivar
