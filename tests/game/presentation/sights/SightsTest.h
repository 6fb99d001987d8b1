#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string_view>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Near.h"

namespace tallivar {

// An engine without the game's scenes. An error in the log fails the test.
class SightsTest : public testing::Test {
protected:
    explicit SightsTest(Display display = Display::None) : app({.display = display, .withTestScreens = true}) {}
    ~SightsTest() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    static SceneObject& Make(std::string_view json, SceneObject* parent = nullptr) {
        return Scenes::Adopt(ReadTree(Json::Parse(json)), parent);
    }

    LogTrace log;
    App app;
};

}  // namespace tallivar
