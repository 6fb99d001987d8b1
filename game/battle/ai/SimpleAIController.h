#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

// The base class of AIs without a state graph. The character calls it first in each logic update, unless it has an `AIDataController`.
class SimpleAIController : public Component {
public:
    virtual void Init() {}
    virtual void LogicUpdate(float /*deltaTime*/) {}
};

}  // namespace tallivar
