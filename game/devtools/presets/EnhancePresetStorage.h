#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

class CharacterTotalController;

// In the player's data folder, or beside the program.
enum class PresetLocation { PersistentDataPath, ProjectAssets };

// For developers: writes the enhancements that a character owns to a named file, and gives them to a character again.
// Saving, loading and deleting throw nothing: they log what went wrong, and answer false.
class EnhancePresetStorage {
public:
    using Note = std::optional<std::string>;

    static std::filesystem::path GetPresetDir(PresetLocation location);
    static std::filesystem::path GetPresetPath(std::string_view presetName, PresetLocation location);
    // Sorted, ignoring letter case. It makes the folder if there is none.
    static std::vector<std::string> ListPresets(PresetLocation location);
    static bool DeletePreset(std::string_view presetName, PresetLocation location);

    static bool Save(const CharacterTotalController* total, std::string_view presetName, PresetLocation location, const Note& note = {});
    // True if every entry was applied. A file that can't be read leaves the character untouched.
    static bool Load(CharacterTotalController* total, std::string_view presetName, PresetLocation location, bool clearFirst = true);

    // The same for the hero
    static bool SaveCurrentMain(std::string_view presetName, PresetLocation location, const Note& note = {});
    static bool LoadToCurrentMain(std::string_view presetName, PresetLocation location, bool clearFirst = true);
};

}  // namespace tallivar
