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

// Turns audio ids into sounds, and meetings of materials into audio ids. An owner keeps what it asks for loaded.
class AudioRawGetter : public Object {
public:
    // Of two rows with one id, or with the same materials, the first counts and the second is logged. Without settings it knows nothing.
    explicit AudioRawGetter(AudioSystemSetting* setting);

    // Ids. Each call draws one of the id's takes anew
    const AudioParam* GetAudioParam(std::string_view audioId) const;
    AssetRef<Sound> GetClipByAudioId(std::string_view audioId, const Object* owner = nullptr);

    // Files, by their key: the name with its ending. Keys that differ only in letter case are collected once
    AssetRef<Sound> GetClipByResPath(std::string_view key, const Object* owner = nullptr);
    static std::string_view GetResPathKey(std::string_view path);
    void CollectAudioResPathKeys(std::string_view audioId, std::vector<std::string>& keys) const;

    // Materials, in any order. The id is empty if no row has them
    const AudioMaterialParam* GetAudioMaterial(std::span<const std::string_view> materials) const;
    std::string_view GetAudioIdByMaterials(std::span<const std::string_view> materials) const;
    std::string_view GetAudioIdByMaterials(std::initializer_list<std::string_view> materials) const {
        return GetAudioIdByMaterials(std::span(materials));
    }

    // Loads and decodes all takes, one after the other. The progress ends with 1
    Task<> PreloadAudioByIdAsync(std::string audioId, Ref<const Object> owner = {});
    Task<> PreloadAudioByIdsAsync(std::vector<std::string> audioIds, Ref<const Object> owner = {},
                                  std::function<void(float)> progress = {});

private:
    const std::string& CombineId(std::span<const std::string_view> materials) const;

    AudioSystemSetting* setting_;
    std::map<std::string_view, const AudioParam*> audioParamsDic_;
    std::map<std::string, const AudioMaterialParam*> audioMaterialParams_;

    // Scratch, because every blow and every step asks
    mutable std::vector<std::string_view> sortedMaterials_;
    mutable std::string combinedId_;
};

}  // namespace tallivar
