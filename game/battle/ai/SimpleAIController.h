#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

// An AI that needs no state graph. The character runs it first in each logic tick, unless it has an `AIDataController`.
class SimpleAIController : public Component {
public:
    virtual void Init() {}
    virtual void LogicUpdate(float /*deltaTime*/) {}
};

}  // namespace tallivar
