#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

// What a request is, beyond its address.
struct WebOptions {
    // One part of a multipart form. With a file name it is sent as a file.
    struct Part {
        std::string name, bytes, fileName;
    };

    std::string method = "GET";
    std::vector<std::pair<std::string, std::string>> headers;  // an empty value is sent too
    std::string body;
    std::vector<Part> parts;  // instead of the body
    bool usesProxy = true;
    // For passwords, tokens and the like: the request needs https and follows no redirect.
    bool isConfidential = false;
    std::optional<float> timeoutSeconds;
};

// What all requests share: The<WebClient>().
struct WebClient {
    float timeoutSeconds = 30;
    std::string extraAuthority;  // for tests: a certificate to trust, as PEM
    int requestsMade = 0, requestsSent = 0;
};

// One exchange over http or https that never holds up a frame. It moves on whenever it is asked whether it is done, so a routine can
// simply await it. Dropping it gives the request up. Certificates are always checked.
class WebRequest {
public:
    static constexpr std::size_t largestBody = 16 << 20;

    // Nothing is sent before the first `Done`. Any other scheme, or a header with a control character, fails without a connection.
    explicit WebRequest(const std::string& url, const WebOptions& options = {});
    WebRequest(WebRequest&&) noexcept;
    WebRequest& operator=(WebRequest&&) noexcept;
    ~WebRequest();

    bool Done() const;

    // Once it is done. A status of 400 or more is a failure too, and a failure has no text.
    bool Failed() const { return !Error().empty(); }
    const std::string& Error() const;
    const std::string& Text() const;

    // The reply, whatever its status. If no whole reply has come, the status is 0 and the body empty.
    int Status() const;
    const std::string& Body() const;

private:
    class Transfer;
    std::unique_ptr<Transfer> transfer_;
};

// "NotFound"; the number itself for a status that has no name here.
std::string HttpStatusName(int status);
// For a value in a query.
std::string PercentEncoded(std::string_view text);
bool HasControlCharacters(std::string_view text);

}  // namespace tallivar
