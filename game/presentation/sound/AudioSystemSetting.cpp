/*
 * Names the fields of the sound tables for the field system, and turns a file name from the table
 * into a search in the asset catalogue.
 */
#include "game/presentation/sound/AudioSystemSetting.h"

#include "engine/assets/Assets.h"
#include "engine/audio/Sound.h"
#include "game/common/KeshEditorBridge.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

// The names are separate strings, so renaming a member doesn't change the name under which its
// field is known.
void AudioParam::Describe(Fields<AudioParam>& f) {
    f("audioId", &AudioParam::audioId);
    f("name", &AudioParam::name);
    f("volumeFactor", &AudioParam::volumeFactor);
    f("pitchFactor", &AudioParam::pitchFactor);
    f("audioPath", &AudioParam::audioPath);
    f("randomAudios", &AudioParam::randomAudios);
}

void AudioMaterialParam::Describe(Fields<AudioMaterialParam>& f) {
    f("matchAudioId", &AudioMaterialParam::matchAudioId);
    f("materials", &AudioMaterialParam::materials);
}

void AudioSystemSetting::Describe(Fields<AudioSystemSetting>& f) {
    f.Base<LoadManager>();
    f("AudioGroupName", &AudioSystemSetting::AudioGroupName);
    f("maxSoundPool", &AudioSystemSetting::maxSoundPool);
    f("maxMusicPool", &AudioSystemSetting::maxMusicPool);
    f("materialKeys", &AudioSystemSetting::materialKeys);
    f("audioParams", &AudioSystemSetting::audioParams);
    f("audioMaterials", &AudioSystemSetting::audioMaterials);
    f.Operation("OpenWindow", &AudioSystemSetting::OpenWindow);
}
REGISTER_SETTINGS(AudioSystemSetting);

// Only raises an event. Opening a window is up to whoever listens to it.
void AudioSystemSetting::OpenWindow() const { The<KeshEditorBridge>().OnOpenAudioSystemWindowHandle.Raise(); }

// The table contains file names with their endings, the catalogue those without.
AssetLoad AudioSystemSetting::LoadAsset(std::string_view id, const AssetLabels& asked) {
    // Only the last ending is cut off: "hit.heavy.wav" becomes "hit.heavy". Without a dot `rfind`
    // returns `npos`, and the id is used whole.
    return The<Assets>().Find<Sound>(CatalogueKeys(id.substr(0, id.rfind('.')), asked));
}

}  // namespace tallivar
