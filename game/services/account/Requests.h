#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/net/WebRequest.h"

namespace tallivar {

// The result of a request, before it is parsed.
struct RequestOverData {
    // Returns why the request failed, or an empty text if it succeeded.
    std::string ErrorMessage() const;

    int status = 0;  // the HTTP status; 0 if there was no reply
    std::string responseText, responseBytes, error;
};

using RequestCompletion = std::function<void(const RequestOverData&)>;

// Base of requests to the account service. A request may be destroyed as soon as `Send` returns.
class BaseRequest {
public:
    virtual ~BaseRequest() = default;

    void Send(const std::string& url, RequestCompletion onCompleted) const;
    // Returns true if the reply is a {code, message, data} record, and false if it is a file.
    virtual bool AnswersWithJson() const { return true; }

    std::string Token;

protected:
    virtual const char* LogTag() const = 0;
    virtual WebOptions Options() const = 0;
    virtual bool WantsBytes() const { return false; }
};

class JsonRequest : public BaseRequest {
public:
    explicit JsonRequest(std::string json) : jsonData(std::move(json)) {}

    std::string jsonData;
    std::map<std::string, std::string> headers;  // these are sent in addition to "token"

private:
    const char* LogTag() const override { return "[Json]"; }
    WebOptions Options() const override;
};

class MultiRequest : public BaseRequest {
public:
    explicit MultiRequest(std::vector<WebOptions::Part> parts) : content(std::move(parts)) {}

    std::vector<WebOptions::Part> content;

private:
    const char* LogTag() const override { return "[Multi]"; }
    WebOptions Options() const override;
};

// Downloads a text or a file. The user's token isn't sent.
class DownLoadRequest : public BaseRequest {
public:
    enum class DownLoadType { String, ByteArray };

    explicit DownLoadRequest(DownLoadType type) : downLoadType(type) {}
    bool AnswersWithJson() const override { return false; }

    DownLoadType downLoadType;

private:
    const char* LogTag() const override { return "[Download]"; }
    WebOptions Options() const override { return {}; }
    bool WantsBytes() const override { return downLoadType == DownLoadType::ByteArray; }
};

// Writes messages about the account service to the log, but only if `ServiceConfig::showLog` is on.
struct LogUtils {
    static void Log(std::string_view message);
};

}  // namespace tallivar
