#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "engine/app/App.h"
#include "engine/app/AppOptions.h"
#include "engine/app/PlayScript.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/ui/Visible.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/cloud/CloudClient.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "tests/game/services/TestServer.h"
#include "tests/support/LogTrace.h"

namespace tallivar {

class UserModule;

// The game in its menu, online and connected to its own test server.
struct OnlineGame {
    explicit OnlineGame(AppOptions options = {}) : app(AtTheMenu(std::move(options))) {
        app.RunWhileLoading();
        The<GameManager::Standalone>().isOffline = false;
        ServiceConfig::Instance().url = server.Url();
        ServiceConfig::Instance().showLog = true;
        *CloudStorageSetting::instance() = {{}, "TestApplication", server.Url() + "/cloud/", key};
        User().Logout();
    }

    // Plays frames of zero length until the condition is true, so that no timeout of the game expires while the sockets work.
    void WaitFor(const std::function<bool()>& holds) {
        for (int frame = 0; frame < 8'000 && !holds(); ++frame) {
            app.Step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(holds());
    }
    void WaitToSee(const std::string& text) {
        SCOPED_TRACE(text);
        WaitFor([&] { return FindVisible(text) != nullptr; });
    }
    // Waits for a callback, and returns everything the callbacks have added to `heard`.
    std::vector<std::string> Outcome() {
        WaitFor([&] { return !heard.empty(); });
        app.Step(0);
        return std::exchange(heard, {});
    }

    void Play(const std::string& script) { EXPECT_EQ(PlayScript(app, script).failure, ""); }
    // Moves the focus to the target and confirms, using only keys or only the gamepad. If there is a text, types it and ends the edit.
    void Use(bool byPad, const std::string& target, const std::string& text = {}) {
        SCOPED_TRACE(target);
        // Waits after each press, because presses in quick succession are ignored.
        const auto press = [&](const char* key, const char* button) {
            Play(Format("{0}\nrun 0.35s", byPad ? Format("pad {0}", button) : Format("press {0}", key)));
        };
        for (int presses = 0; presses < 20; ++presses) {
            const Rect* wanted = FindVisible(target);
            const Selectable* focused = SelectFormsManager::CurrentSelect();
            if (!wanted || (focused && wanted->GetObject().IsWithin(focused->GetObject()))) break;
            const Vec2 way = focused ? wanted->ScreenBox().Centre() - focused->GetRect().ScreenBox().Centre() : Vec2(0, -1);
            if (std::abs(way.y) > 30 || !focused) {
                way.y > 0 ? press("W", "up") : press("S", "down");
            } else {
                way.x > 0 ? press("D", "right") : press("A", "left");
            }
        }
        const Selectable* focused = SelectFormsManager::CurrentSelect();
        ASSERT_TRUE(focused && FindVisible(target) && FindVisible(target)->GetObject().IsWithin(focused->GetObject()))
            << (focused ? focused->GetObject().Path() : "no focus");
        press("E", "A");
        if (!text.empty()) Play(Format("type {0}\npress Return", text));
    }

    static UserModule& User() { return Visitor::Account()->user; }

    static AppOptions AtTheMenu(AppOptions options) {
        options.firstScene = "MainScene";
        options.withTestScreens = true;
        return options;
    }

    const std::string key = "00112233445566778899aabbccddeeff";
    std::vector<std::string> heard;
    const OnResponse<BaseResponse> success = [this](const BaseResponse&) { heard.push_back("success"); };
    const OnFailure failure = [this](const FailResponse& response) { heard.push_back(response.code + "|" + response.message); };
    LogTrace log;
    App app;
    TestServer server;
};

class OnlineTest : public testing::Test, protected OnlineGame {
protected:
    explicit OnlineTest(AppOptions options = {}) : OnlineGame(std::move(options)) {}
};

}  // namespace tallivar
