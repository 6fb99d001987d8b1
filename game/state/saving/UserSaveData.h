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
    // Returns the version of the module's own format in which its data was saved, or 0 if it is unknown.
    int VersionOf(std::string_view moduleKey) const;

    // The format versions of the whole save and of each module's data. Only the root has them. They aren't written if they are 0 or empty
    int SaveVersion = 0;
    std::optional<std::vector<std::pair<std::string, int>>> ModuleVersions;

    // The texts of the next level by name, in the order of adding: a root has those of the modules, a leaf those of its entries.
    std::vector<std::pair<std::string, std::string>> DataSet;
};

}  // namespace tallivar
