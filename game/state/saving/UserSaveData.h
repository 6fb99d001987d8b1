#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace tallivar {

// Texts by name, as modules read and write them.
class ISaveData {
public:
    // Null if there is no such entry.
    virtual const std::string* TryGetData(std::string_view name) const = 0;
    virtual void TrySetData(std::string_view name, std::string data) = 0;

protected:
    ~ISaveData() = default;
};

// The container for the two upper levels of the save. Each level is stored as a text in the level above:
//
//     root     {"SaveVersion":1,"ModuleVersions":{"TokenManager":1},"DataSet":{"TokenManager":LEAF}}
//     leaf     {"DataSet":{"tokenSet":ENTRY}}
//     entry    {"1":{"tokenType":1,"num":250}}
class UserSaveData final : public ISaveData {
public:
    static constexpr int CurrentSaveVersion = 1;

    // Empty for an empty text and for "null". Unknown members are ignored. Throws JsonError if the text isn't a container.
    static std::optional<UserSaveData> FromString(std::string_view text);
    std::string ToString() const;

    const std::string* TryGetData(std::string_view name) const override;
    void TrySetData(std::string_view name, std::string data) override;
    // 0 if the module has no version.
    int VersionOf(std::string_view moduleKey) const;

    int SaveVersion = 0;                                                     // not written if 0
    std::optional<std::vector<std::pair<std::string, int>>> ModuleVersions;  // not written if empty
    std::vector<std::pair<std::string, std::string>> DataSet;                // in the order of the text
};

}  // namespace tallivar
