#pragma once

#include <string>
#include <vector>

#include "game/assets/LoadManagerBase.h"

namespace tallivar {

// What an audio id sounds like.
struct AudioParam {
    std::string audioId;
    std::string name;
    float volumeFactor = 1;
    float pitchFactor = 1;
    // The main take and its alternatives, which are all equally likely. Only a path's file name counts.
    std::string audioPath;
    std::vector<std::string> randomAudios;

    static void Describe(Fields<AudioParam>& f);
};

// What is heard when these materials meet, in whichever order: iron on wood, a step on tiles.
struct AudioMaterialParam {
    std::string matchAudioId;
    std::vector<std::string> materials;

    static void Describe(Fields<AudioMaterialParam>& f);
};

// The table of all sounds, and the load manager of their files.
class AudioSystemSetting : public LoadManagerBase<AudioSystemSetting> {
public:
    std::string AudioGroupName;
    // How many idle voices each channel keeps when it tidies up
    int maxSoundPool = 16;
    int maxMusicPool = 4;

    std::vector<std::string> materialKeys;
    std::vector<AudioParam> audioParams;
    std::vector<AudioMaterialParam> audioMaterials;

    static void Describe(Fields<AudioSystemSetting>& f);

    // Asks the authors' tools, if there are any, for their window on sounds.
    void OpenWindow() const;

private:
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;
};

}  // namespace tallivar
