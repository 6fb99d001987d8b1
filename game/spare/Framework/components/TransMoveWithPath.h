#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Moves its object from point to point, slowing down before each one. It stops where it is if the next point was destroyed.
class TransMoveWithPath : public Component {
public:
    // Pingpong moves along A, B, C, B, A, B.
    enum class MoveType { Once, Loop, Pingpong };

    MoveType type = MoveType::Once;
    std::vector<Ref<SceneObject>> pathArr;
    float speed = 5;
    // Raised at the end of a path with MoveType::Once.
    Event<> onMoveOver;

    void StartMove();

    void OnFrame() override;
    static void Describe(Fields<TransMoveWithPath>& f);

private:
    void HeadFor(size_t index);
    void Arrive();

    size_t index_ = 0;
    bool backwards_ = false;
    Ref<SceneObject> point_;
    float wholeDistance_ = 0;
};
ENUM_NAMES(TransMoveWithPath::MoveType, Once, Loop, Pingpong);

}  // namespace tallivar
