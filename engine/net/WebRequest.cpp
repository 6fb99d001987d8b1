#include "engine/net/WebRequest.h"

#include <curl/curl.h>
#include <stdexcept>

namespace tallivar {
namespace {

constexpr long connectSeconds = 30;
constexpr long silentSeconds = 30;
constexpr long mostRedirects = 8;

size_t AppendToText(char* bytes, size_t /*always 1*/, size_t count, void* text) {
    static_cast<std::string*>(text)->append(bytes, count);
    return count;
}

}  // namespace

class WebRequest::Transfer {
public:
    explicit Transfer(const std::string& url) {
        if (!request_ || !driver_) throw std::runtime_error("The HTTP client could not be set up");
        CURL* request = request_.get();
        curl_easy_setopt(request, CURLOPT_URL, url.c_str());
        curl_easy_setopt(request, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(request, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(request, CURLOPT_MAXREDIRS, mostRedirects);
        curl_easy_setopt(request, CURLOPT_FAILONERROR, 1L);
        curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(request, CURLOPT_CONNECTTIMEOUT, connectSeconds);
        curl_easy_setopt(request, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(request, CURLOPT_LOW_SPEED_TIME, silentSeconds);
        curl_easy_setopt(request, CURLOPT_ERRORBUFFER, details_);
        curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, AppendToText);
        curl_easy_setopt(request, CURLOPT_WRITEDATA, &text);
        curl_multi_add_handle(driver_.get(), request);
    }

    ~Transfer() { curl_multi_remove_handle(driver_.get(), request_.get()); }

    void Advance() {
        int count = 0;
        if (const CURLMcode trouble = curl_multi_perform(driver_.get(), &count)) return Fail(curl_multi_strerror(trouble));
        const CURLMsg* outcome = curl_multi_info_read(driver_.get(), &count);
        if (!outcome) return;
        if (outcome->data.result != CURLE_OK) return Fail(details_[0] ? details_ : curl_easy_strerror(outcome->data.result));
        done = true;
    }

    bool done = false;
    std::string text;
    std::string error;

private:
    void Fail(const char* reason) {
        done = true;
        text.clear();
        error = reason;
    }

    char details_[CURL_ERROR_SIZE] = {};
    std::unique_ptr<CURL, void (*)(CURL*)> request_{curl_easy_init(), curl_easy_cleanup};
    std::unique_ptr<CURLM, CURLMcode (*)(CURLM*)> driver_{curl_multi_init(), curl_multi_cleanup};
};

WebRequest::WebRequest(const std::string& url) : transfer_(std::make_unique<Transfer>(url)) {}
WebRequest::WebRequest(WebRequest&&) noexcept = default;
WebRequest& WebRequest::operator=(WebRequest&&) noexcept = default;
WebRequest::~WebRequest() = default;

bool WebRequest::Done() const {
    if (!transfer_->done) transfer_->Advance();
    return transfer_->done;
}

const std::string& WebRequest::Error() const { return transfer_->error; }

const std::string& WebRequest::Text() const { return transfer_->text; }

}  // namespace tallivar
