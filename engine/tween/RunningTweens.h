#pragma once

#include <memory>
#include <vector>

#include "engine/core/The.h"
#include "engine/tween/Tweening.h"

namespace tallivar {

// Owns the engine's tweens and gives them their time, in the order in which they were made.
class RunningTweens {
public:
    template <class T, class... Args>
    T& Make(Args&&... args) {
        return static_cast<T&>(*all_.emplace_back(std::make_unique<T>(std::forward<Args>(args)...)));
    }

    void Advance(TweenPass pass);
    int KillAllOf(const Object& target, bool complete);

private:
    // The dead stay until a pass is over, because a listener may be standing in one.
    std::vector<std::unique_ptr<Tweening>> all_;
};

}  // namespace tallivar
