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
    // Empty if the request succeeded.
    std::string ErrorMessage() const;

    int status = 0;  // 0 if there was no reply
    std::string responseText, responseBytes, error;
};

using RequestCompletion = std::function<void(const RequestOverData&)>;

// A request to the account service. It may be destroyed as soon as `Send` returns.
class BaseRequest {
public:
    virtual ~BaseRequest() = default;

    void Send(const std::string& url, RequestCompletion onCompleted) const;
    // True if the reply is a {code, message, data} record, false if it is a file.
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
    std::map<std::string, std::string> headers;  // sent after "token", which is always included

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

// A GET request without the token.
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

// Writes to the log if `ServiceConfig::showLog` is on.
struct LogUtils {
    static void Log(std::string_view message);
};

}  // namespace tallivar
