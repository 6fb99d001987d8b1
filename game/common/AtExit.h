#pragma once

#include <functional>
#include <utility>

#include "engine/core/Log.h"

namespace tallivar {

// Runs on every way out of a scope, also when a routine is stopped or throws. A routine may be destroyed after its object: hold that by
// `Ref`.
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
