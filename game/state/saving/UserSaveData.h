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
    // Returns the text with this name, or null if there is none.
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

    // Reads the container from its text. The result is empty for an empty text and for "null". Unknown members are ignored. Throws
    // JsonError if the text isn't a container.
    static std::optional<UserSaveData> FromString(std::string_view text);
    std::string ToString() const;

    const std::string* TryGetData(std::string_view name) const override;
    void TrySetData(std::string_view name, std::string data) override;
    // Returns the version in which a module was saved, or 0 if it is unknown.
    int VersionOf(std::string_view moduleKey) const;

    int SaveVersion = 0;                                                     // isn't written if it is 0
    std::optional<std::vector<std::pair<std::string, int>>> ModuleVersions;  // isn't written if it is empty
    std::vector<std::pair<std::string, std::string>> DataSet;                // in the order of the text
};

}  // namespace tallivar
