#pragma once

#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

// The address of the account service and the names of its methods. The game ships without an address. A deployment replaces
// content/settings/ServiceConfig.json with its own.
class ServiceConfig : public AssetSingleton<ServiceConfig> {
public:
    static void Describe(Fields<ServiceConfig>& f);

    // Returns the settings, with default values if the file is missing.
    static ServiceConfig& Instance() { return instance() ? *instance() : The<ServiceConfig>(); }

    std::string url, projectName = "halden";
    std::string noticePostName = "getVornNotice", codePostName = "sendSms", emilPostName = "getEmail",
                emilAlreadyPostName = "postEmailAlready";
    std::string responseCode_Success = "200";
    std::vector<std::string> ignoreTokenMethods;  // methods that are called without the user's token
    bool showLog = false;
    // The password for accounts that are registered by phone. If it is empty, each gets a random one.
    std::string phoneRegisterPassword;

    // Settings that the game doesn't use
    bool testModeInEditor = true;
    std::string testUrl, privateKey, publicKey;
};

// The regular expressions with which the game checks input before it is sent to the account service. An expression matches any part of the
// value unless it begins with ^ and ends with $.
class ServiceFormatConfig : public AssetSingleton<ServiceFormatConfig> {
public:
    static void Describe(Fields<ServiceFormatConfig>& f);
    static ServiceFormatConfig& Instance() { return instance() ? *instance() : The<ServiceFormatConfig>(); }

    // Returns whether a value matches a regular expression. Values of more than 256 bytes never do, because matching calls itself for each
    // character.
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
