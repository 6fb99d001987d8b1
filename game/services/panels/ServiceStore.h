#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

// Saves a few values. The key of each starts with the prefix and the account. Setters don't write the file.
class ServiceStore {
public:
    enum class Backend { InPreferences, InMemory };

    explicit ServiceStore(const std::string& prefix, const std::string& account = {}, Backend backend = Backend::InPreferences)
        : prefix_(account.empty() ? prefix : prefix + account + "_"), backend_(backend) {}

    // Values in memory are stored as text. Text that isn't a number is read as 0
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
