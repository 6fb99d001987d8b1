#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class Director;

// Added beside a director whose clips move physics bodies. Makes the director run its clips in every physics step too, without advancing
// its time.
class FixedUpdateEvaluate : public Component {
public:
    void OnCreated() override;
    void OnStep() override;

private:
    Ref<Director> playableDirector_;
};

}  // namespace tallivar
