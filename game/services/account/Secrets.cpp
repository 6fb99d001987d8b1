/*
 * Finds and masks secrets by the names of JSON members. CarriesSecret and ReplyForLog both walk a
 * parsed copy with HideSecrets: the first uses its result, the second the masked JSON. The
 * caller's text stays as it is.
 */
#include "game/services/account/Secrets.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/MendUtf8.h"
#include "engine/text/Utf8.h"
#include "game/common/text/Text.h"
#include "game/services/account/ServiceJson.h"

namespace tallivar {
namespace {

bool IsSecretName(std::string_view name) {
    static constexpr std::string_view names[] = {"token",  "password", "identity", "idcard",       "realname",
                                                 "cardNo", "ai",       "authData", "Anti_BirthDay"};
    return std::ranges::any_of(names, [&](std::string_view secret) { return EqualsIgnoringCase(name, secret); });
}

// Returns whether the JSON contained any secrets.
bool HideSecrets(Json& json) {
    bool found = false;
    if (json.IsList()) {
        // Unlike ||, |= doesn't stop at the first hit, so the later items are masked too.
        for (Json& item : json.Items()) found |= HideSecrets(item);
    }
    if (!json.IsRecord()) return found;
    for (auto& [name, value] : json.Members()) {
        // The exchange masks the value and returns the old one. An empty or null token is thus
        // masked as well, but doesn't count as found.
        found |= IsSecretName(name) ? !ServiceJson::TextOf(std::exchange(value, "***")).empty() : HideSecrets(value);
    }
    return found;
}

}  // namespace

bool CarriesSecret(std::string_view json) {
    std::optional<Json> parsed = ServiceJson::TryParse(json);
    return parsed && HideSecrets(*parsed);
}

std::string ReplyForLog(std::string_view reply) {
    std::optional<Json> json = ServiceJson::TryParse(reply);
    // A bare text or number has no name that would show whether it is secret, so only its size is
    // given.
    if (!json || !(json->IsRecord() || json->IsList())) return Format("({0} bytes)", reply.size());
    HideSecrets(*json);
    return json->Dump();
}

std::string_view AddressForLog(std::string_view url) { return url.substr(0, url.find('?')); }

std::string TextForPlayer(std::string_view text) {
    constexpr std::size_t mostLetters = 300, longestLetter = 4;
    // The first cut, at 300 * 4 = 1200 bytes, keeps a huge reply from being converted whole. It
    // may split a letter, so the mending comes after it.
    std::u32string letters = ToLetters(MendUtf8(text.substr(0, mostLetters * longestLetter))).substr(0, mostLetters);
    std::ranges::replace(letters, U'<', U'＜');
    std::ranges::replace(letters, U'>', U'＞');
    return ToUtf8(letters);
}

}  // namespace tallivar
