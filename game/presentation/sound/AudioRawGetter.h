#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/Sound.h"
#include "engine/core/Ref.h"
#include "engine/core/time/Task.h"

namespace tallivar {

class AudioSystemSetting;
struct AudioMaterialParam;
struct AudioParam;

// Finds the sound for an audio id, and the audio id for touching materials.
class AudioRawGetter : public Object {
public:
    // Uses the two tables in `setting`, which list the sounds and the materials that make a sound when they touch. If it is null, nothing
    // is found. If two rows have the same id, or the same touching materials, the first one is used and the second one is logged.
    explicit AudioRawGetter(AudioSystemSetting* setting);

    // Find a sound by its audio id. If the id has several files, each call chooses one of them at random. The sound stays loaded as long as
    // `owner` exists
    const AudioParam* GetAudioParam(std::string_view audioId) const;
    AssetRef<Sound> GetClipByAudioId(std::string_view audioId, const Object* owner = nullptr);

    // Find a sound by its file's name with the ending. Names that differ only in upper and lower case are loaded once. The sound stays
    // loaded as long as `owner` exists
    AssetRef<Sound> GetClipByResPath(std::string_view key, const Object* owner = nullptr);
    static std::string_view GetResPathKey(std::string_view path);
    void CollectAudioResPathKeys(std::string_view audioId, std::vector<std::string>& keys) const;

    // Find the sound of materials that touch, given in any order. The result is null or empty if the table has no row for them
    const AudioMaterialParam* GetAudioMaterial(std::span<const std::string_view> materials) const;
    std::string_view GetAudioIdByMaterials(std::span<const std::string_view> materials) const;
    std::string_view GetAudioIdByMaterials(std::initializer_list<std::string_view> materials) const {
        return GetAudioIdByMaterials(std::span(materials));
    }

    // Load and decode all files of one or more audio ids, one after another. They stay loaded as long as `owner` exists, or until all
    // sounds are released if it is null. `progress` receives values up to 1
    Task<> PreloadAudioByIdAsync(std::string audioId, Ref<const Object> owner = {});
    Task<> PreloadAudioByIdsAsync(std::vector<std::string> audioIds, Ref<const Object> owner = {},
                                  std::function<void(float)> progress = {});

private:
    const std::string& CombineId(std::span<const std::string_view> materials) const;

    AudioSystemSetting* setting_;
    std::map<std::string_view, const AudioParam*> audioParamsDic_;
    std::map<std::string, const AudioMaterialParam*> audioMaterialParams_;

    // Memory that each search by materials uses again, because there is one for every hit and every step
    mutable std::vector<std::string_view> sortedMaterials_;
    mutable std::string combinedId_;
};

}  // namespace tallivar
