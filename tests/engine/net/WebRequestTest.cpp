/*
 * Sends web requests to a small server on this machine and checks the text, status and error they
 * end with. SetUp binds a free port and serves from a thread of its own, while Finished polls a
 * request until it is done. The routes give a good answer, a redirect, a broken or too large body,
 * or wait for mayAnswer. One test opens a bare socket instead, to read exactly what is sent.
 */
#include "engine/net/WebRequest.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <future>
#include <thread>

#include "tests/support/HttpLib.h"

namespace tallivar {
namespace {

class WebRequestTest : public testing::Test {
protected:
    void SetUp() override {
        setenv("no_proxy", "127.0.0.1", 1);  // the machine's proxy couldn't reach this server
        server.Get("/tide", [](auto&, httplib::Response& reply) { reply.set_content("high at nine", "text/plain"); });
        server.Get("/moved", [](auto&, httplib::Response& reply) { reply.set_redirect("/tide"); });
        server.Get("/cut", [](auto&, httplib::Response& reply) {
            // Promises 1000 bytes but writes four; the false then makes the server break off.
            reply.set_content_provider(1000, "text/plain",
                                       [](auto, auto, httplib::DataSink& sink) { return sink.write("high", 4) && false; });
        });
        server.Get("/flood",
                   [](auto&, httplib::Response& reply) { reply.set_content(std::string(WebRequest::largestBody + 1, '~'), "text/plain"); });
        // A promise gives its future once, so a test can ask for this path once, and must set the
        // value before it ends or the server's thread can't finish.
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
    // Declared last and so destroyed first: the thread is joined while the server and the promise
    // still exist. TearDown has stopped the server by then, or the join would wait forever.
    std::jthread serving;
};

TEST_F(WebRequestTest, FetchesATextEvenAfterARedirect) {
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

TEST_F(WebRequestTest, AnIncompleteResponseCountsAsNone) {
    for (const char* path : {"/cut", "/flood", "/slow"}) {
        // Only /slow should run into its time limit; the other two have 30 seconds and must fail
        // because of their bodies.
        const WebRequest request = Finished(WebRequest(address + path, {.timeoutSeconds = path == std::string("/slow") ? 0.05f : 30}));
        EXPECT_NE(request.Error(), "") << path;
        // Even the headers that did arrive don't count: the status stays 0 and the part of the
        // body is dropped.
        EXPECT_EQ(request.Status(), 0) << path;
        EXPECT_EQ(request.Body(), "") << path;
    }
    mayAnswer.set_value();
}

// The server's library drops such a header, so this looks at the bytes.
TEST_F(WebRequestTest, SendsAHeaderWithoutAValue) {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof place;
    // The single | runs both calls, and the sum is 0 only if both succeed. Port 0 lets the system
    // choose one, which getsockname then reads. Listening starts before the request, so the
    // connection can wait for accept.
    ASSERT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&place), size) | listen(listener, 1), 0);
    getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);

    const std::string url = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
    const WebRequest request(url, {.method = "POST", .headers = {{"token", ""}}, .body = "tide"});
    std::string sent(4096, 0);
    const std::jthread answering([&] {
        const int peer = accept(listener, nullptr, nullptr);
        // The request is complete in sent before the reply goes out, so it can be checked once the
        // request is done.
        sent.resize(recv(peer, sent.data(), sent.size(), 0));
        const std::string_view reply = "HTTP/1.0 204 No Content\r\n\r\n";
        send(peer, reply.data(), reply.size(), 0);
        close(peer);
    });
    while (!request.Done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(request.Status(), 204);
    EXPECT_THAT(sent, testing::HasSubstr("\r\ntoken:\r\n"));
    close(listener);
}

TEST_F(WebRequestTest, CheckingARequestNeverBlocks) {
    WebRequest request(address + "/slow");
    // The server can't answer before set_value below, so a Done that waited for the answer would
    // hang here.
    for (int frame = 0; frame < 20; ++frame) EXPECT_FALSE(request.Done());
    mayAnswer.set_value();
    EXPECT_FALSE(Finished(std::move(request)).Failed());
}

}  // namespace
}  // namespace tallivar
