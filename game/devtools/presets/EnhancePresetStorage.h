#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

class CharacterTotalController;

// Where presets are stored: in the folder for the player's data, or in that of the program.
enum class PresetLocation { PersistentDataPath, ProjectAssets };

// Saves a character's enhancements to a named file, and adds them to a character again. For developers. Saving, loading and deleting never
// throw. They log errors and return false.
class EnhancePresetStorage {
public:
    using Note = std::optional<std::string>;

    static std::filesystem::path GetPresetDir(PresetLocation location);
    static std::filesystem::path GetPresetPath(std::string_view presetName, PresetLocation location);
    // Returns the names of all presets, sorted without regard to upper and lower case. Creates the folder if there is none.
    static std::vector<std::string> ListPresets(PresetLocation location);
    static bool DeletePreset(std::string_view presetName, PresetLocation location);

    static bool Save(const CharacterTotalController* total, std::string_view presetName, PresetLocation location, const Note& note = {});
    // Adds the enhancements of a preset to a character. Returns whether all of them could be added. If the file can't be read, the
    // character doesn't change.
    static bool Load(CharacterTotalController* total, std::string_view presetName, PresetLocation location, bool clearFirst = true);

    // Save and load the hero's enhancements
    static bool SaveCurrentMain(std::string_view presetName, PresetLocation location, const Note& note = {});
    static bool LoadToCurrentMain(std::string_view presetName, PresetLocation location, bool clearFirst = true);
};

}  // namespace tallivar
