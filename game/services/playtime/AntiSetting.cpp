/*
 * Holds the local settings of the play-time rules and chooses between them and the values that the
 * service sent. The received settings belong to AntiAddictionSystem; Received reads them there and
 * falls back to defaults. PublishInformation builds request bodies and asks the service for a
 * project's plate number, which arrives as JSON inside a JSON text.
 */
#include "game/services/playtime/AntiSetting.h"

#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"
#include "engine/net/WebRequest.h"
#include "game/services/account/Exchange.h"
#include "game/services/account/Secrets.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSettingData.h"

namespace tallivar {
namespace {

// Returns an empty text if the reply contains no number.
std::string PlateNumberIn(std::string_view text) {
    // Unreadable text becomes an empty Json, so it fails the test for code 200 like an error reply
    // does.
    const Json reply = ServiceJson::TryParse(text).value_or(Json());
    const std::string code = ServiceJson::TextOf(reply["code"]);
    if (code == "741")
        Log::Info("访问错误 741，检查参数是否正确，联系后端下后端程序");  // check the parameters, or ask the backend's authors
    if (code != "200") return {};
    return ServiceJson::TextOf(ServiceJson::TryParse(ServiceJson::TextOf(reply["data"]["copyrightMsg"])).value_or(Json())["plateNumber"]);
}

}  // namespace

void AntiSetting::Describe(Fields<AntiSetting>& f) {
    f("projectName", &AntiSetting::projectName);
    f("isAntiDataUrl", &AntiSetting::isAntiDataUrl);
    f("querySingleProjectDataPath", &AntiSetting::querySingleProjectDataPath);
    f("isShowAgeBtn", &AntiSetting::isShowAgeBtn);
    f("isShowPrivacyBtn", &AntiSetting::isShowPrivacyBtn);
    f("isApplyAuditMode", &AntiSetting::isApplyAuditMode);
    f("isOfflineMode", &AntiSetting::isOfflineMode);
    f("contactInformation", &AntiSetting::contactInformation);
    f("gameUrl", &AntiSetting::gameUrl);
    f("gameEnUrl", &AntiSetting::gameEnUrl);
}
REGISTER(AntiSetting);

AntiSetting& AntiSetting::Instance() { return *instance(); }

const AntiSettingData& AntiSetting::Received() {
    // Stands in until settings arrive. Call Received anew for each use, because a kept reference
    // to these defaults wouldn't show the later reply.
    static const AntiSettingData none;
    const std::optional<AntiSettingData>& received = AntiAddictionSystem::Instance()->SettingData();
    return received ? *received : none;
}

int AntiSetting::AboveAge() {
    // Values other than 1 and 2 count as 0, so 7 gives 0.
    return Received().projectSettingData.aboveAge == 1 ? 1 : Received().projectSettingData.aboveAge == 2 ? 2 : 0;
}

std::string AntiSetting::ContactInformation() const {
    // Once settings have arrived their text is used even if it is empty; the local one isn't a
    // fallback for single values.
    return AntiAddictionSystem::Instance()->SettingData() ? Received().generalSettingData.isContactInformation : contactInformation;
}

std::string AntiSetting::GameUrl() const {
    const bool isChinese = AntiAddictionSystem::IsLanguageEnable();
    if (!AntiAddictionSystem::Instance()->SettingData()) return isChinese ? gameUrl : gameEnUrl;
    return isChinese ? Received().generalSettingData.isGameUrl : Received().generalSettingData.isGameEnUrl;
}

std::string PublishInformation::SendJson(std::string_view key, std::string_view value) {
    // Building the body with Json instead of joining texts keeps quotes in the value from breaking
    // it.
    Json body;
    body.Set(key, value);
    return body.Dump();
}

void PublishInformation::GetRequestData(const std::string& body, std::function<void(const std::string&)> success,
                                        std::function<void()> fail) {
    Log::Info("请求参数：{0}", ReplyForLog(body));  // the request's parameters
    // The callbacks are captured by copy, since the answer may come after this function has
    // returned.
    const auto onAnswer = [success, fail](const WebRequest& request) {
        Log::Info(request.Failed() ? request.Error() : "json +" + ReplyForLog(request.Text()));
        const std::string plateNumber = PlateNumberIn(request.Text());
        // A failed request has no separate branch: without a plate number in its text it ends here
        // too. One answer leads to either fail or success, and both may be empty.
        if (plateNumber.empty()) return fail ? fail() : void();
        Log::Info("data:{0}", plateNumber);
        if (success) success(plateNumber);
    };
    Exchange(AntiSetting::Instance().querySingleProjectDataPath, JsonPostOptions(body, "application/json;charset=utf-8"), onAnswer);
}

}  // namespace tallivar
