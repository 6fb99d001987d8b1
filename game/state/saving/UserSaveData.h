#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace tallivar {

// Texts by name, as a module reads them.
class ISaveData {
public:
    // Null if there is no such entry.
    virtual const std::string* TryGetData(std::string_view name) const = 0;
    virtual void TrySetData(std::string_view name, std::string data) = 0;

protected:
    ~ISaveData() = default;
};

// The container of the save, on both of its upper levels. Each level stands as a text in the one above:
//
//     root     {"SaveVersion":1,"ModuleVersions":{"TokenManager":1},"DataSet":{"TokenManager":LEAF}}
//     leaf     {"DataSet":{"tokenSet":ENTRY}}
//     entry    {"1":{"tokenType":1,"num":250}}
class UserSaveData final : public ISaveData {
public:
    static constexpr int CurrentSaveVersion = 1;

    // None for an empty text and for "null". Members that it doesn't know are skipped. Throws JsonError for what is no container.
    static std::optional<UserSaveData> FromString(std::string_view text);
    std::string ToString() const;

    const std::string* TryGetData(std::string_view name) const override;
    void TrySetData(std::string_view name, std::string data) override;
    // 0 if none is noted.
    int VersionOf(std::string_view moduleKey) const;

    int SaveVersion = 0;                                                     // not written if 0
    std::optional<std::vector<std::pair<std::string, int>>> ModuleVersions;  // not written if none
    std::vector<std::pair<std::string, std::string>> DataSet;                // in the order of the text
};

}  // namespace tallivar
