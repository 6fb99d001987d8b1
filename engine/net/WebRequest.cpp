/*
 * Sends an http or https request with libcurl and collects the response piece by piece. The
 * constructor of Transfer checks the request and sets up the handles, but nothing goes over the
 * network until Done calls Advance, which lets the library do what it can without waiting. A
 * transfer that has failed or finished sets done, and from then on its result stays as it is. The
 * library keeps pointers into the Transfer, so that object stays at one address on the heap while
 * the WebRequest that owns it may be moved.
 */
#include "engine/net/WebRequest.h"

#include <curl/curl.h>

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

constexpr long mostRedirects = 8;

size_t AppendToBody(char* bytes, size_t /*always 1*/, size_t count, void* target) {
    std::string& body = *static_cast<std::string*>(target);
    // Returning fewer bytes than were offered makes the library abort the transfer with an error,
    // and Advance then calls Fail, which drops the part received so far. A body of exactly
    // largestBody bytes still passes.
    if (body.size() + count > WebRequest::largestBody) return 0;
    body.append(bytes, count);
    return count;
}

// Returns null if the request may be sent.
const char* ReasonToRefuse(const std::string& url, const WebOptions& options) {
    const bool isSecure = url.starts_with("https://");
    if (!isSecure && !url.starts_with("http://")) return "The address is neither http nor https";
    if (!isSecure && options.isConfidential) return "This request needs https";
    // A line break inside a name or value would end the header early, and the rest would be sent
    // as a header of its own.
    for (const auto& [name, value] : options.headers) {
        if (HasControlCharacters(name) || HasControlCharacters(value)) return "A header holds a control character";
    }
    return nullptr;
}

}  // namespace

class WebRequest::Transfer {
public:
    Transfer(const std::string& url, const WebOptions& options) : isConfidential_(options.isConfidential) {
        // A refused request counts as made but not as sent. It is done at once and has no handles,
        // so Done must not call Advance for it.
        ++The<WebClient>().requestsMade;
        if (const char* reason = ReasonToRefuse(url, options)) {
            Fail(reason);
            return;
        }
        ++The<WebClient>().requestsSent;
        request_.reset(curl_easy_init());
        driver_.reset(curl_multi_init());
        if (!request_ || !driver_) throw std::runtime_error("The HTTP client could not be set up");
        SetConnection(url, options);
        SetHeaders(options);
        SetContent(options);
        curl_multi_add_handle(driver_.get(), request_.get());
    }
    ~Transfer() {
        if (driver_) curl_multi_remove_handle(driver_.get(), request_.get());
    }

    void Advance() {
        int count = 0;
        // This returns without waiting for the network. Trouble here concerns the driver itself; a
        // failed transfer is reported by the message read below.
        if (const CURLMcode trouble = curl_multi_perform(driver_.get(), &count)) return Fail(curl_multi_strerror(trouble));
        const CURLMsg* outcome = curl_multi_info_read(driver_.get(), &count);
        // There is no message until the transfer has ended, so the request simply stays unfinished
        // until the next call.
        if (!outcome) return;
        if (outcome->data.result != CURLE_OK) return Fail(details_[0] ? details_ : curl_easy_strerror(outcome->data.result));
        long code = 0;
        curl_easy_getinfo(request_.get(), CURLINFO_RESPONSE_CODE, &code);
        // With redirects switched off, a 302 arrives as an ordinary response. Failing before
        // status is set leaves it at 0, as for a request without a response.
        if (isConfidential_ && code / 100 == 3) return Fail("This request follows no redirect");
        done = true;
        status = static_cast<int>(code);
        // The body is kept here, unlike in Fail, so that the explanation a server sends with a 404
        // can still be read through Body.
        if (status >= 400) error = Format("The requested URL returned error: {0}", status);
    }

    bool done = false;
    int status = 0;
    std::string body, error;

private:
    // The library's function takes variable arguments and can't convert them, so numbers must be
    // passed as long, hence the casts and 0L.
    void Set(CURLoption option, auto value) { curl_easy_setopt(request_.get(), option, value); }

    void SetConnection(const std::string& url, const WebOptions& options) {
        WebClient& client = The<WebClient>();
        Set(CURLOPT_URL, url.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_FOLLOWLOCATION, options.isConfidential ? 0L : 1L);
        Set(CURLOPT_MAXREDIRS, mostRedirects);
        // Keeps the library from using signals for its timeouts, which would affect the whole
        // process.
        Set(CURLOPT_NOSIGNAL, 1L);
        // The limit covers the whole transfer and is given in milliseconds: 2.5 seconds become
        // 2500.
        Set(CURLOPT_TIMEOUT_MS, static_cast<long>(options.timeoutSeconds.value_or(client.timeoutSeconds) * 1000));
        Set(CURLOPT_ERRORBUFFER, details_);
        Set(CURLOPT_WRITEFUNCTION, AppendToBody);
        Set(CURLOPT_WRITEDATA, &body);
        if (!options.usesProxy) Set(CURLOPT_PROXY, "");
        if (client.extraAuthority.empty()) return;
        curl_blob authority{client.extraAuthority.data(), client.extraAuthority.size(), CURL_BLOB_COPY};
        Set(CURLOPT_CAINFO_BLOB, &authority);
    }

    // The library ignores "name:", and sends "name;" as a header with an empty value.
    void SetHeaders(const WebOptions& options) {
        for (const auto& [name, value] : options.headers) {
            // Appending returns the head of the list, so ownership is released first and the
            // returned head is taken over. Otherwise reset would free the list that was just
            // extended.
            headers_.reset(curl_slist_append(headers_.release(), (value.empty() ? name + ";" : name + ": " + value).c_str()));
        }
        Set(CURLOPT_HTTPHEADER, headers_.get());
    }

    void SetContent(const WebOptions& options) {
        if (options.method == "GET") return;
        // This replaces just the method's name. The options below still build the request like a
        // POST, so a PUT or DELETE carries its body the same way.
        if (options.method != "POST") Set(CURLOPT_CUSTOMREQUEST, options.method.c_str());
        if (options.parts.empty()) {
            // The size must be set before the body is copied. Without it the library would stop at
            // the first zero byte.
            Set(CURLOPT_POSTFIELDSIZE, static_cast<long>(options.body.size()));
            return Set(CURLOPT_COPYPOSTFIELDS, options.body.c_str());
        }
        form_.reset(curl_mime_init(request_.get()));
        for (const WebOptions::Part& given : options.parts) {
            curl_mimepart* part = curl_mime_addpart(form_.get());
            curl_mime_name(part, given.name.c_str());
            curl_mime_data(part, given.bytes.data(), given.bytes.size());
            if (!given.fileName.empty()) curl_mime_filename(part, given.fileName.c_str());
        }
        Set(CURLOPT_MIMEPOST, form_.get());
    }

    void Fail(const char* reason) {
        done = true;
        body.clear();
        error = reason;
    }

    bool isConfidential_;
    char details_[CURL_ERROR_SIZE] = {};
    // Members are destroyed from the last to the first, so the request is cleaned up before the
    // form and the headers it points to.
    std::unique_ptr<curl_slist, void (*)(curl_slist*)> headers_{nullptr, curl_slist_free_all};
    std::unique_ptr<curl_mime, void (*)(curl_mime*)> form_{nullptr, curl_mime_free};
    std::unique_ptr<CURL, void (*)(CURL*)> request_{nullptr, curl_easy_cleanup};
    std::unique_ptr<CURLM, CURLMcode (*)(CURLM*)> driver_{nullptr, curl_multi_cleanup};
};

WebRequest::WebRequest(const std::string& url, const WebOptions& options) : transfer_(std::make_unique<Transfer>(url, options)) {}
WebRequest::WebRequest(WebRequest&&) noexcept = default;
WebRequest& WebRequest::operator=(WebRequest&&) noexcept = default;
// The destructor and the moves are defined here because unique_ptr needs the complete Transfer to
// delete it, and the header only declares that class.
WebRequest::~WebRequest() = default;

bool WebRequest::Done() const {
    // Once the transfer is done, further calls change nothing. A request that was moved from has
    // no transfer, and may only be assigned to or destroyed.
    if (!transfer_->done) transfer_->Advance();
    return transfer_->done;
}

const std::string& WebRequest::Error() const { return transfer_->error; }
int WebRequest::Status() const { return transfer_->status; }
const std::string& WebRequest::Body() const { return transfer_->body; }

const std::string& WebRequest::Text() const {
    // The function returns a reference, so the empty text must outlive the call.
    static const std::string none;
    return Failed() ? none : Body();
}

std::string HttpStatusName(int status) {
    static constexpr std::pair<int, const char*> names[] = {{200, "OK"},
                                                            {201, "Created"},
                                                            {202, "Accepted"},
                                                            {204, "NoContent"},
                                                            {304, "NotModified"},
                                                            {400, "BadRequest"},
                                                            {401, "Unauthorized"},
                                                            {403, "Forbidden"},
                                                            {404, "NotFound"},
                                                            {405, "MethodNotAllowed"},
                                                            {408, "RequestTimeout"},
                                                            {409, "Conflict"},
                                                            {429, "TooManyRequests"},
                                                            {500, "InternalServerError"},
                                                            {501, "NotImplemented"},
                                                            {502, "BadGateway"},
                                                            {503, "ServiceUnavailable"},
                                                            {504, "GatewayTimeout"}};
    for (const auto& [number, name] : names) {
        if (number == status) return name;
    }
    return std::to_string(status);
}

std::string PercentEncoded(std::string_view text) {
    // The library takes a length of 0 as a request to measure the text itself, which would read
    // past an empty view.
    if (text.empty()) return {};
    const std::unique_ptr<char, void (*)(void*)> encoded(curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), curl_free);
    return encoded ? encoded.get() : "";
}

bool HasControlCharacters(std::string_view text) {
    // The byte must be unsigned. As a signed char, the bytes of non-ASCII letters in UTF-8 would
    // be negative and count as control characters.
    return std::ranges::any_of(text, [](unsigned char byte) { return byte < ' ' || byte == 0x7f; });
}

}  // namespace tallivar
