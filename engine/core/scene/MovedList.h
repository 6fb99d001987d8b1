#pragma once

#include <vector>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// For code that must react to movement: each followed object that moved, itself or through a parent, is listed here once until the list is
// emptied. Objects that aren't followed cost nothing. There can be eight lists at a time.
class MovedList {
public:
    MovedList();
    ~MovedList();
    MovedList(const MovedList&) = delete;

    void Follow(SceneObject& object);
    void Forget(SceneObject& object) { object.followedBy_ &= ~bit_; }

    bool Empty() const { return moved_.empty(); }
    // Empties the list, calling visit(SceneObject&) for each object that still lives. What moves meanwhile is visited too.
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
