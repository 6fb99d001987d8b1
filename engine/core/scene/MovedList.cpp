#include "engine/core/scene/MovedList.h"

#include <algorithm>
#include <array>

namespace tallivar {
namespace {

constinit std::array<MovedList*, 8> lists = {};

}  // namespace

MovedList::MovedList() {
    const auto place = std::ranges::find(lists, nullptr);
    if (place == lists.end()) throw std::length_error("Too many lists of moved objects");
    *place = this;
    bit_ = 1 << (place - lists.begin());
}

MovedList::~MovedList() {
    Drain([](SceneObject&) {});
    *std::ranges::find(lists, this) = nullptr;
}

// An object reports a move only when its cached world pose becomes stale. So the pose is computed whenever the object is followed or taken
// off the list.
void MovedList::Follow(SceneObject& object) {
    object.followedBy_ |= bit_;
    object.World();
}

SceneObject* MovedList::Leave(const Ref<SceneObject>& entry) const {
    SceneObject* const object = entry.Get();
    if (!object) return nullptr;
    object->listedIn_ &= ~bit_;
    object->World();
    return object->followedBy_ & bit_ ? object : nullptr;
}

void MovedList::Enter(SceneObject& object) {
    for (MovedList* list : lists) {
        if (!list || !(object.followedBy_ & ~object.listedIn_ & list->bit_)) continue;
        object.listedIn_ |= list->bit_;
        list->moved_.push_back(object);
    }
}

}  // namespace tallivar
