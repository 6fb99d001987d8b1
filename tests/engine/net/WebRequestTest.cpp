#include "engine/net/WebRequest.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// The installed library was built with these, and its classes depend on them.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include <cstdlib>
#include <future>
#include <thread>

namespace tallivar {
namespace {

class WebRequestTest : public testing::Test {
protected:
    void SetUp() override {
        setenv("no_proxy", "127.0.0.1", 1);  // the machine's proxy couldn't reach this server
        server.Get("/tide", [](auto&, httplib::Response& reply) { reply.set_content("high at nine", "text/plain"); });
        server.Get("/moved", [](auto&, httplib::Response& reply) { reply.set_redirect("/tide"); });
        server.Get("/slow", [this](auto&, auto&) { mayAnswer.get_future().wait(); });
        address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        serving = std::jthread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    void TearDown() override { server.stop(); }

    static WebRequest Finished(WebRequest request) {
        while (!request.Done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return request;
    }

    httplib::Server server;
    std::promise<void> mayAnswer;
    std::string address;
    std::jthread serving;
};

TEST_F(WebRequestTest, FetchesATextAlsoByADetour) {
    const WebRequest request = Finished(WebRequest(address + "/moved"));
    EXPECT_EQ(request.Error(), "");
    EXPECT_EQ(request.Text(), "high at nine");
}

TEST_F(WebRequestTest, FailsWithAReasonAndNoText) {
    for (const std::string& url : {address + "/nowhere", std::string("file:///etc/hostname"), std::string()}) {
        const WebRequest request = Finished(WebRequest(url));
        EXPECT_TRUE(request.Failed()) << url;
        EXPECT_EQ(request.Text(), "") << url;
    }
}

TEST_F(WebRequestTest, AskingNeverWaitsForTheServer) {
    WebRequest request(address + "/slow");
    for (int frame = 0; frame < 20; ++frame) EXPECT_FALSE(request.Done());
    mayAnswer.set_value();
    EXPECT_FALSE(Finished(std::move(request)).Failed());
}

}  // namespace
}  // namespace tallivar
