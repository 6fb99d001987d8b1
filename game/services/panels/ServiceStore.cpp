/*
 * Reads and writes prefixed keys either in the preferences or in a map that lives as long as the
 * store. The map holds only text, so numbers are converted on the way in and out. Each public
 * method adds the prefix itself: prefix `P_`, account `7` and key `n` give `P_7_n`.
 */
#include "game/services/panels/ServiceStore.h"

#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/files/Preferences.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"

namespace tallivar {

bool ServiceStore::HasData(std::string_view key) const {
    return IsInMemory() ? memory_.contains(ExchangeKey(key)) : The<Preferences>().Has(ExchangeKey(key));
}

std::string ServiceStore::GetString(std::string_view key, const std::string& otherwise) const {
    if (!IsInMemory()) return The<Preferences>().Text(ExchangeKey(key), otherwise);
    return HasData(key) ? memory_.at(ExchangeKey(key)) : otherwise;
}

int ServiceStore::GetInt(std::string_view key, int otherwise) const {
    if (!IsInMemory()) return The<Preferences>().Int(ExchangeKey(key), otherwise);
    // The default applies only to a missing key. With a default of 5, a missing key gives 5, but
    // the text `abc` gives 0.
    return HasData(key) ? ParseNumber<int>(GetString(key)).value_or(0) : otherwise;
}

float ServiceStore::GetFloat(std::string_view key, float otherwise) const {
    if (!IsInMemory()) return The<Preferences>().Float(ExchangeKey(key), otherwise);
    return HasData(key) ? ParseNumber<float>(GetString(key)).value_or(0) : otherwise;
}

void ServiceStore::SetString(std::string_view key, std::string value) {
    IsInMemory() ? void(memory_[ExchangeKey(key)] = std::move(value)) : The<Preferences>().Set(ExchangeKey(key), std::move(value));
}

void ServiceStore::SetInt(std::string_view key, int value) {
    // `SetString` gets the plain key, since it adds the prefix itself. An exchanged key would be
    // prefixed twice.
    IsInMemory() ? SetString(key, std::to_string(value)) : The<Preferences>().Set(ExchangeKey(key), value);
}

void ServiceStore::SetFloat(std::string_view key, float value) {
    IsInMemory() ? SetString(key, Format("{0}", value)) : The<Preferences>().Set(ExchangeKey(key), value);
}

void ServiceStore::Save() const {
    if (!IsInMemory()) The<Preferences>().Save();
}

}  // namespace tallivar
