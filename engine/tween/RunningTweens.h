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
    // All tweens, in the order in which they were created. One that has ended is deleted only after all have been updated, because one of
    // its listeners may still be running.
    std::vector<std::unique_ptr<Tweening>> all_;
};

}  // namespace tallivar
