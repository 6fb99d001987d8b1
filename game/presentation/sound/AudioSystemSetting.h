#pragma once

#include <string>
#include <vector>

#include "game/assets/LoadManagerBase.h"

namespace tallivar {

// A row of the table of sounds: the files for an audio id, and how they are played.
struct AudioParam {
    std::string audioId;
    std::string name;
    float volumeFactor = 1;
    float pitchFactor = 1;
    // The paths of the sound's files. Each time, one of them is chosen at random, either `audioPath` or one of `randomAudios`. Only the
    // file name of a path is used.
    std::string audioPath;
    std::vector<std::string> randomAudios;

    static void Describe(Fields<AudioParam>& f);
};

// The sound of two or more materials that touch, in any order: iron on wood, a step on tiles.
struct AudioMaterialParam {
    std::string matchAudioId;
    std::vector<std::string> materials;

    static void Describe(Fields<AudioMaterialParam>& f);
};

// The table of all sounds. It also loads their files.
class AudioSystemSetting : public LoadManagerBase<AudioSystemSetting> {
public:
    std::string AudioGroupName;
    // The number of unused voices that each channel keeps when it destroys the others
    int maxSoundPool = 16;
    int maxMusicPool = 4;

    std::vector<std::string> materialKeys;
    std::vector<AudioParam> audioParams;
    std::vector<AudioMaterialParam> audioMaterials;

    static void Describe(Fields<AudioSystemSetting>& f);

    // Opens the authoring tool for sounds, if there is one.
    void OpenWindow() const;

private:
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;
};

}  // namespace tallivar
