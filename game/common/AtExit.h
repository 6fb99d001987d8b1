#pragma once

#include <functional>
#include <utility>

#include "engine/core/Log.h"

namespace tallivar {

// Runs a function at the end of a scope, also when a routine is stopped or an exception is thrown. A routine may be destroyed after its
// object, so the function must hold that by `Ref`.
class [[nodiscard]] AtExit {
public:
    explicit AtExit(std::function<void()> step) : step_(std::move(step)) {}
    AtExit(const AtExit&) = delete;
    ~AtExit() {
        if (step_) Guarded("the last step of a scope", step_);
    }

private:
    std::function<void()> step_;
};

}  // namespace tallivar
