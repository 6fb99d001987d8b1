/*
 * Binds the settings of the account service and the input patterns to their names in JSON, and
 * matches input against those patterns. The CheckMatch functions of ServiceFormatConfig all end in
 * IsMatch, which shares one cache of compiled patterns between them.
 */
#include "game/services/account/ServiceConfig.h"

#include <map>
#include <regex>

#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

// The quoted names are those used in the settings file. A field that is renamed in C++ must keep
// its quoted name, or existing files no longer set it.
void ServiceConfig::Describe(Fields<ServiceConfig>& f) {
    f("testModeInEditor", &ServiceConfig::testModeInEditor);
    f("testUrl", &ServiceConfig::testUrl);
    f("showLog", &ServiceConfig::showLog);
    f("url", &ServiceConfig::url);
    f("projectName", &ServiceConfig::projectName);
    f("noticePostName", &ServiceConfig::noticePostName);
    f("codePostName", &ServiceConfig::codePostName);
    f("emilPostName", &ServiceConfig::emilPostName);
    f("emilAlreadyPostName", &ServiceConfig::emilAlreadyPostName);
    f("responseCode_Success", &ServiceConfig::responseCode_Success);
    f("privateKey", &ServiceConfig::privateKey);
    f("publicKey", &ServiceConfig::publicKey);
    f("ignoreTokenMethods", &ServiceConfig::ignoreTokenMethods);
    f("phoneRegisterPassword", &ServiceConfig::phoneRegisterPassword);
}
REGISTER(ServiceConfig);

void ServiceFormatConfig::Describe(Fields<ServiceFormatConfig>& f) {
    f("phoneRegex", &ServiceFormatConfig::phoneRegex);
    f("captchaRegex", &ServiceFormatConfig::captchaRegex);
    f("mailRegex", &ServiceFormatConfig::mailRegex);
    f("idCardRegex", &ServiceFormatConfig::idCardRegex);
    f("postalRegex", &ServiceFormatConfig::postalRegex);
    f("accountRegex", &ServiceFormatConfig::accountRegex);
    f("passwordRegex", &ServiceFormatConfig::passwordRegex);
}
REGISTER(ServiceFormatConfig);

bool ServiceFormatConfig::IsMatch(const std::string& value, const std::string& pattern) {
    // Caches the compiled patterns, because forms are checked every frame.
    struct Compiled : std::map<std::string, std::regex> {};
    // This counts bytes, not characters: 256 bytes are still matched, 257 are refused before the
    // expression runs.
    constexpr std::size_t longestValue = 256;
    // The pattern is both the key and the argument from which the regex is built. It is compiled
    // only if the key is new, and a changed pattern gets its own entry. An invalid pattern makes
    // std::regex throw.
    return value.size() <= longestValue && std::regex_search(value, The<Compiled>().try_emplace(pattern, pattern).first->second);
}

}  // namespace tallivar
