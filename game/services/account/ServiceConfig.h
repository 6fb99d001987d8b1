#pragma once

#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

// Where the account service is, and what its methods are called. The game ships without an address; a deployment lays its own file over it.
class ServiceConfig : public AssetSingleton<ServiceConfig> {
public:
    static void Describe(Fields<ServiceConfig>& f);

    // The defaults, if the file is missing.
    static ServiceConfig& Instance() { return instance() ? *instance() : The<ServiceConfig>(); }

    std::string url, projectName = "halden";
    std::string noticePostName = "getVornNotice", codePostName = "sendSms", emilPostName = "getEmail",
                emilAlreadyPostName = "postEmailAlready";
    std::string responseCode_Success = "200";
    std::vector<std::string> ignoreTokenMethods;  // sent without the user's token
    bool showLog = false;
    // While it is empty, each registration by phone draws a password of its own.
    std::string phoneRegisterPassword;

    // The game reads none of these
    bool testModeInEditor = true;
    std::string testUrl, privateKey, publicKey;
};

// What the service accepts as input. A pattern is searched anywhere in the value unless it is anchored.
class ServiceFormatConfig : public AssetSingleton<ServiceFormatConfig> {
public:
    static void Describe(Fields<ServiceFormatConfig>& f);
    static ServiceFormatConfig& Instance() { return instance() ? *instance() : The<ServiceFormatConfig>(); }

    // A value over 256 bytes fails unread, because matching recurses for each character.
    static bool IsMatch(const std::string& value, const std::string& pattern);

    bool CheckMatchForPhone(const std::string& value) const { return IsMatch(value, phoneRegex); }
    bool CheckMatchForCaptcha(const std::string& value) const { return IsMatch(value, captchaRegex); }
    bool CheckMatchForMail(const std::string& value) const { return IsMatch(value, mailRegex); }
    bool CheckMatchForIdCard(const std::string& value) const { return IsMatch(value, idCardRegex); }
    bool CheckMatchForPostal(const std::string& value) const { return IsMatch(value, postalRegex); }
    bool CheckMatchForAccount(const std::string& value) const { return IsMatch(value, accountRegex); }
    bool CheckMatchForPassWord(const std::string& value) const { return IsMatch(value, passwordRegex); }

    std::string phoneRegex = R"(^1(3[0-9]|4[01456879]|5[0-35-9]|6[2567]|7[0-8]|8[0-9]|9[0-35-9])\d{8}$)";
    std::string captchaRegex = R"(\d{6})";
    std::string mailRegex = R"(^\w+([-+.]\w+)*@\w+([-.]\w+)*\.\w+([-.]\w+)*$)";
    std::string idCardRegex = R"((^\d{15}$)|(^\d{18}$)|(^\d{17}(\d|X|x)$))";
    std::string postalRegex = R"(^[0-9]\d{5}$)";
    std::string accountRegex = "^[a-zA-Z0-9_]{5,15}$";
    std::string passwordRegex = "^[a-zA-Z0-9_]{8,15}$";
};

}  // namespace tallivar
