#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

// A service on loopback that records what it is sent and answers as told. Its certificate is made when it starts.
class TestServer {
public:
    enum class Security { None, Trusted, UnknownAuthority, Expired, OtherName };

    struct Received {
        std::string method, target, body;
        std::map<std::string, std::string> headers;
    };

    // The game trusts the last one that was made, unless that is of an unknown authority.
    explicit TestServer(Security security = Security::Trusted);
    ~TestServer();

    const std::string& Url() const { return url_; }
    // By path. With a status of 302 the body is the new address. Any other path answers 404.
    void Answer(const std::string& path, std::string body, int status = 200);
    std::vector<Received> Seen() const;

private:
    struct Running;
    std::unique_ptr<Running> running_;
    std::string url_;
};

}  // namespace tallivar
