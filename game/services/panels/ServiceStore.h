#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

// Saves a few values for the login or the play-time rules. The constructor's prefix and account are put in front of each key. Setting a
// value doesn't write the file yet: call `Save`.
class ServiceStore {
public:
    enum class Backend { InPreferences, InMemory };

    explicit ServiceStore(const std::string& prefix, const std::string& account = {}, Backend backend = Backend::InPreferences)
        : prefix_(account.empty() ? prefix : prefix + account + "_"), backend_(backend) {}

    // Get and set values. In a store in memory, a text that isn't a number is read as 0
    std::string GetString(std::string_view key, const std::string& otherwise = {}) const;
    int GetInt(std::string_view key, int otherwise = 0) const;
    float GetFloat(std::string_view key, float otherwise = 0) const;
    void SetString(std::string_view key, std::string value);
    void SetInt(std::string_view key, int value);
    void SetFloat(std::string_view key, float value);
    bool HasData(std::string_view key) const;
    void Save() const;

private:
    std::string ExchangeKey(std::string_view key) const { return prefix_ + std::string(key); }
    bool IsInMemory() const { return backend_ == Backend::InMemory; }

    std::string prefix_;
    Backend backend_;
    std::map<std::string, std::string> memory_;
};

}  // namespace tallivar
