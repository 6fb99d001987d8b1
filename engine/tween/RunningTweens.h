#pragma once

#include <memory>
#include <vector>

#include "engine/core/The.h"
#include "engine/tween/Tweening.h"

namespace tallivar {

// Owns all tweens and updates them in the order in which they were created.
class RunningTweens {
public:
    template <class T, class... Args>
    T& Make(Args&&... args) {
        return static_cast<T&>(*all_.emplace_back(std::make_unique<T>(std::forward<Args>(args)...)));
    }

    void Advance(TweenPass pass);
    int KillAllOf(const Object& target, bool complete);

private:
    // Ended tweens are deleted after the pass, because one of their listeners may still be running.
    std::vector<std::unique_ptr<Tweening>> all_;
};

}  // namespace tallivar
