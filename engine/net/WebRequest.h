#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

// The parts of a request besides its address.
struct WebOptions {
    // One part of a multipart form. With a file name it is sent as a file.
    struct Part {
        std::string name, bytes, fileName;
    };

    std::string method = "GET";
    std::vector<std::pair<std::string, std::string>> headers;  // empty values are sent too
    std::string body;
    std::vector<Part> parts;  // the parts of a form, which are sent instead of the body
    bool usesProxy = true;
    // For passwords and tokens: the request then requires https and follows no redirects.
    bool isConfidential = false;
    std::optional<float> timeoutSeconds;
};

// Settings shared by all requests: The<WebClient>().
struct WebClient {
    float timeoutSeconds = 30;
    std::string extraAuthority;  // for tests: a certificate to trust, as PEM
    int requestsMade = 0, requestsSent = 0;
};

// An http or https request that never blocks a frame. It progresses whenever Done is called, so a routine can simply await it. Destroying
// it cancels the request. Certificates are always checked.
class WebRequest {
public:
    static constexpr std::size_t largestBody = 16 << 20;

    // Creates a request, which is only sent by the first call of Done. Addresses that are neither http nor https, and headers with control
    // characters, fail without a connection.
    explicit WebRequest(const std::string& url, const WebOptions& options = {});
    WebRequest(WebRequest&&) noexcept;
    WebRequest& operator=(WebRequest&&) noexcept;
    ~WebRequest();

    bool Done() const;

    // The result, valid once Done returns true. A status of 400 or more counts as a failure, and a failed request has no text.
    bool Failed() const { return !Error().empty(); }
    const std::string& Error() const;
    const std::string& Text() const;

    // The response, whatever its status. If none was received completely, the status is 0 and the body is empty.
    int Status() const;
    const std::string& Body() const;

private:
    class Transfer;
    std::unique_ptr<Transfer> transfer_;
};

// The name of an HTTP status, for example "NotFound" for 404. Returns the number if the status has no name here.
std::string HttpStatusName(int status);
// Encodes a text so that it can be used as a value in the query part of an address.
std::string PercentEncoded(std::string_view text);
bool HasControlCharacters(std::string_view text);

}  // namespace tallivar
