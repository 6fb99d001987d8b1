/*
 * Leads from an audio id, or from a set of materials, to a loaded sound. The constructor indexes
 * both tables of the settings in maps that only point into the rows, so the rows must stay in
 * place while this object is in use. An id leads to its row, the row to one of its paths, and the
 * file name in that path is the key under which the settings load the sound. Materials take one
 * step more: they are joined into a key that yields the audio id. Preloading collects the same
 * keys in advance and loads them in turn.
 */
#include "game/presentation/sound/AudioRawGetter.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/common/text/Text.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/presentation/sound/AudioSystemSetting.h"

namespace tallivar {
namespace {

void AddResPathKey(std::vector<std::string>& keys, std::string_view path) {
    // The folder is dropped before the comparison, so "a/Hit.wav" and "b/hit.wav" count as one
    // file, and only "Hit.wav" is added.
    const std::string_view key = AudioRawGetter::GetResPathKey(path);
    const auto isSame = [&](const std::string& known) { return EqualsIgnoringCase(known, key); };
    if (!key.empty() && std::ranges::none_of(keys, isSame)) keys.emplace_back(key);
}

AssetRef<Sound> SoundOf(const DemandAssetData* entry) { return entry ? entry->AssetAs<Sound>() : nullptr; }

}  // namespace

AudioRawGetter::AudioRawGetter(AudioSystemSetting* setting) : setting_(setting) {
    if (!setting) return;
    for (const AudioParam& row : setting->audioParams) {
        // The sound's id stands there twice.
        if (!audioParamsDic_.try_emplace(row.audioId, &row).second) Log::Error("Audio键值重复：{0}", row.audioId);
    }
    for (const AudioMaterialParam& row : setting->audioMaterials) {
        // `CombineId` returns its shared buffer, which the next row overwrites. The map is safe
        // from that because `try_emplace` copies the key.
        const std::string& key = CombineId(std::vector<std::string_view>(row.materials.begin(), row.materials.end()));
        // The pair of materials stands there twice.
        if (!audioMaterialParams_.try_emplace(key, &row).second) Log::Error("AudioMaterial键值重复：{0}", key);
    }
}

const AudioParam* AudioRawGetter::GetAudioParam(std::string_view audioId) const {
    const auto found = audioParamsDic_.find(audioId);
    return found == audioParamsDic_.end() ? nullptr : found->second;
}

AssetRef<Sound> AudioRawGetter::GetClipByAudioId(std::string_view audioId, const Object* owner) {
    const AudioParam* row = GetAudioParam(audioId);
    if (!row) return nullptr;
    // Position 0 stands for `audioPath`, and the others are shifted by one. With two entries in
    // `randomAudios`, `take` is 0, 1 or 2, and 2 means `randomAudios[1]`. Without entries no
    // random number is drawn.
    const int take = row->randomAudios.empty() ? 0 : The<CosmeticRandom>().Range(0, static_cast<int>(row->randomAudios.size()) + 1);
    return GetClipByResPath(GetResPathKey(take == 0 ? row->audioPath : row->randomAudios[take - 1]), owner);
}

AssetRef<Sound> AudioRawGetter::GetClipByResPath(std::string_view key, const Object* owner) {
    if (key.empty() || !setting_) return nullptr;
    const bool counts = BattleFlags::Now().isRunning;
    // This has to be asked before `Demand`, which may load the file itself and so hide that it
    // wasn't ready. Requests are only counted while a battle is running.
    const bool wasPreloaded = counts && SoundOf(setting_->GetDemandAssetData(key));
    AssetRef<Sound> clip = SoundOf(setting_->Demand(key, owner));
    if (counts) BattleRuntimeStats::RecordAudioClipRequest(wasPreloaded, static_cast<bool>(clip));
    return clip;
}

std::string_view AudioRawGetter::GetResPathKey(std::string_view path) {
    // Without a slash `rfind` returns `npos`, and adding 1 wraps to 0, so the whole path is the
    // key. "sfx/hit.wav" becomes "hit.wav". The result is a view into `path` and must not outlive
    // it.
    return Trimmed(path).empty() ? "" : path.substr(path.rfind('/') + 1);
}

// Adds to what is already in `keys`, so calls for several ids can share a list without duplicates.
// An unknown id adds nothing.
void AudioRawGetter::CollectAudioResPathKeys(std::string_view audioId, std::vector<std::string>& keys) const {
    const AudioParam* row = GetAudioParam(audioId);
    if (!row) return;
    AddResPathKey(keys, row->audioPath);
    for (const std::string& path : row->randomAudios) AddResPathKey(keys, path);
}

// Sorting makes the order of the materials irrelevant: "wood", "iron" and "iron", "wood" both give
// "iron_wood". The returned reference is only valid until the next call, which reuses the same
// buffer.
const std::string& AudioRawGetter::CombineId(std::span<const std::string_view> materials) const {
    sortedMaterials_.assign(materials.begin(), materials.end());
    std::ranges::sort(sortedMaterials_);
    combinedId_.clear();
    for (size_t i = 0; i < sortedMaterials_.size(); ++i) combinedId_.append(i > 0 ? "_" : "").append(sortedMaterials_[i]);
    return combinedId_;
}

const AudioMaterialParam* AudioRawGetter::GetAudioMaterial(std::span<const std::string_view> materials) const {
    const auto found = audioMaterialParams_.find(CombineId(materials));
    return found == audioMaterialParams_.end() ? nullptr : found->second;
}

std::string_view AudioRawGetter::GetAudioIdByMaterials(std::span<const std::string_view> materials) const {
    const AudioMaterialParam* row = GetAudioMaterial(materials);
    return row ? std::string_view(row->matchAudioId) : "";
}

Task<> AudioRawGetter::PreloadAudioByIdAsync(std::string audioId, Ref<const Object> owner) {
    return PreloadAudioByIdsAsync({std::move(audioId)}, owner);
}

// The parameters are taken by value because the coroutine goes on after the caller's own arguments
// may be gone.
Task<> AudioRawGetter::PreloadAudioByIdsAsync(std::vector<std::string> audioIds, Ref<const Object> owner,
                                              std::function<void(float)> progress) {
    std::vector<std::string> keys;
    for (const std::string& audioId : audioIds) CollectAudioResPathKeys(audioId, keys);
    // Nothing to load still counts as finished. This is also the case without settings, since no
    // id has a row then, so the loop below never touches a null `setting_`.
    if (keys.empty() && progress) progress(1);

    for (size_t i = 0; i < keys.size(); ++i) {
        const Task<Ref<DemandAssetData>> loading = setting_->PreloadAssetAsync(keys[i], owner);
        co_await loading;
        // An entry that holds no sound is skipped here but still counts as a step below, so the
        // progress reaches 1: four files give 0.25, 0.5, 0.75 and 1.
        if (const AssetRef<Sound> clip = SoundOf(loading.Result().Get())) clip->Load();
        if (progress) progress(static_cast<float>(i + 1) / static_cast<float>(keys.size()));
    }
}

}  // namespace tallivar
