#pragma once

#include <gmock/gmock.h>

#include "engine/core/Math.h"
#include "engine/core/text/Format.h"

namespace tallivar {

// EXPECT_THAT(position, LiesAt(Vec3(1, 0, 2)))
MATCHER_P(LiesAt, place, Format("lies at {0}", place)) {
    *result_listener << Format("{0}", arg);
    return glm::distance(arg, place) < 2e-3f;
}

}  // namespace tallivar
