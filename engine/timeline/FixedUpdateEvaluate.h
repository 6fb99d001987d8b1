#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class Director;

// Beside a director whose clips move bodies: evaluates it again in every physics step, without advancing its time.
class FixedUpdateEvaluate : public Component {
public:
    void OnCreated() override;
    void OnStep() override;

private:
    Ref<Director> playableDirector_;
};

}  // namespace tallivar
