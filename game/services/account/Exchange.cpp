#include "game/services/account/Exchange.h"

#include <memory>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/time/Task.h"
#include "engine/net/WebRequest.h"
#include "game/services/account/Secrets.h"

namespace tallivar {
namespace {

struct PendingExchange {
    WebRequest request;
    WebCompletion onCompleted;
};

Task<> FinishExchange(std::shared_ptr<PendingExchange> pending) {
    co_await NextFrame();
    while (!pending->request.Done()) co_await NextFrame();
    if (pending->onCompleted) pending->onCompleted(pending->request);
}

}  // namespace

void Exchange(std::string url, WebOptions options, WebCompletion onCompleted) {
    FinishExchange(std::make_shared<PendingExchange>(WebRequest(url, options), std::move(onCompleted)));
}

WebOptions JsonPostOptions(std::string json, std::string contentType) {
    const bool isConfidential = CarriesSecret(json);
    return {
        .method = "POST", .headers = {{"Content-Type", std::move(contentType)}}, .body = std::move(json), .isConfidential = isConfidential};
}

}  // namespace tallivar
