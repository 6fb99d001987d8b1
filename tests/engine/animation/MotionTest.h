#pragma once

#include <gtest/gtest.h>

#include "engine/animation/figures/Skeleton.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "tests/support/TestScreens.h"
#include "tests/support/Trace.h"

namespace tallivar {

// A running engine with the game's content, and assets from texts that stand in the test.
class MotionTest : public testing::Test {
protected:
    MotionTest() { AddTestScreens(); }

    template <class T>
    static AssetRef<T> FromText(std::string text, std::string name = {}) {
        auto asset = std::make_shared<T>();
        asset->SetName(std::move(name));
        asset->Read({}, std::move(text));
        return asset;
    }

    static AssetRef<Skeleton> LoadSkeleton(std::string_view name) { return The<Assets>().Load<Skeleton>(name); }

    Trace trace;
    Engine engine;
};

}  // namespace tallivar
