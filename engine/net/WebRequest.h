#pragma once

#include <memory>
#include <string>

namespace tallivar {

// One GET over http or https that never holds up a frame. It moves on whenever it is asked whether it is done, so a routine can
// simply await it. Dropping it gives the request up. Certificates are checked as the system does.
class WebRequest {
public:
    // Nothing is sent before the first `Done`.
    explicit WebRequest(const std::string& url);
    WebRequest(WebRequest&&) noexcept;
    WebRequest& operator=(WebRequest&&) noexcept;
    ~WebRequest();

    bool Done() const;

    // Once it is done. A status of 400 or more is a failure too, and a failure has no text.
    bool Failed() const { return !Error().empty(); }
    const std::string& Error() const;
    const std::string& Text() const;

private:
    class Transfer;
    std::unique_ptr<Transfer> transfer_;
};

}  // namespace tallivar
