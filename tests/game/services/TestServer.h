#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

// A local server that records all requests and sends the given answers. Its certificate is created when it starts.
class TestServer {
public:
    enum class Security { None, Trusted, UnknownAuthority, Expired, OtherName };

    struct Received {
        std::string method, target, body;
        std::map<std::string, std::string> headers;
    };

    // The game trusts the certificate of the last server that was created, unless its authority is unknown.
    explicit TestServer(Security security = Security::Trusted);
    ~TestServer();

    const std::string& Url() const { return url_; }
    // Sets the answer for a path. For status 302 the body is the new address. All other paths answer 404.
    void Answer(const std::string& path, std::string body, int status = 200);
    std::vector<Received> Seen() const;

private:
    struct Running;
    std::unique_ptr<Running> running_;
    std::string url_;
};

}  // namespace tallivar
