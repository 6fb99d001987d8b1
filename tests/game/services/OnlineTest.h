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
#include "engine/app/PlayScript.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/ui/Visible.h"
#include "game/Framework/boot/Visitor.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/cloud/CloudClient.h"
#include "game/state/saving/GameManager.h"
#include "tests/game/services/TestServer.h"
#include "tests/support/LogTrace.h"

namespace tallivar {

class UserModule;

// The game at its menu, switched online and pointed at a server of its own.
class OnlineTest : public testing::Test {
protected:
    OnlineTest() {
        app.RunWhileLoading();
        The<GameManager::Standalone>().isOffline = false;
        ServiceConfig::Instance().url = server.Url();
        ServiceConfig::Instance().showLog = true;
        *CloudStorageSetting::instance() = {{}, "TestApplication", server.Url() + "/cloud/", key};
        User().Logout();
    }

    // Frames of no time, so that no time-out of the game passes while the sockets work.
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
    // What the handlers below were told, once one has been.
    std::vector<std::string> Outcome() {
        WaitFor([&] { return !heard.empty(); });
        app.Step(0);
        return std::exchange(heard, {});
    }

    void Play(const std::string& script) { EXPECT_EQ(PlayScript(app, script).failure, ""); }
    static UserModule& User() { return Visitor::Account()->user; }

    const std::string key = "00112233445566778899aabbccddeeff";
    std::vector<std::string> heard;
    const OnResponse<BaseResponse> success = [this](const BaseResponse&) { heard.push_back("success"); };
    const OnFailure failure = [this](const FailResponse& response) { heard.push_back(response.code + "|" + response.message); };
    LogTrace log;
    App app{{.firstScene = "MainScene"}};
    TestServer server;
};

}  // namespace tallivar
