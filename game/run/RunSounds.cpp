#include <map>
#include <string>
#include <string_view>

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/run/RunEvents.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/run/spawning/EnemySpawnManager.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

// The general sounds of a run: waves, signs, bosses and tides. Their music replaces the room's, and silence replaces both once the run is
// won or lost. All of it is removed from the music stack when the run is left.
class RunSounds final : public Component {
public:
    static void Describe(Fields<RunSounds>& f) {
        f("waveStart", &RunSounds::waveStart).Mark(AudioId);
        f("waveEnd", &RunSounds::waveEnd).Mark(AudioId);
        f("spawnSign", &RunSounds::spawnSign).Mark(AudioId);
        f("bossAppears", &RunSounds::bossAppears).Mark(AudioId);
        f("tideRises", &RunSounds::tideRises).Mark(AudioId);
        f("bossMusic", &RunSounds::bossMusic).Mark(AudioId);
        f("ownMusic", &RunSounds::ownMusic).Mark(AudioId);
        f("tideMusic", &RunSounds::tideMusic).Mark(AudioId);
    }

    std::string waveStart, waveEnd, spawnSign, bossAppears, tideRises;
    std::string bossMusic, tideMusic;
    std::map<int, std::string> ownMusic;  // instead of `bossMusic`, by the boss's row in the attribute table

    void OnCreated() override {
        RunEvents& run = The<RunEvents>();
        run.onEntered.Add(this, &RunSounds::ListenTo);
        run.onStarted.Add(this, &RunSounds::OnRunStarted);
        run.onLeaving.Add(this, &RunSounds::TakeAllOff);
        // Also reports a boss that another one has left behind.
        EnemySpawnManager::Instance()->onEnemySpawned.Add(this, &RunSounds::OnSpawned);
    }

    void OnFrame() override {
        const BattleSession* run = isPlaying_ ? VSBattleManager::CurrentSession() : nullptr;
        if (!run) return;
        if (!VSBattleManager::IsStartBattle()) return FallSilent();

        const bool isTide = run->Wave->isSurviveTide();
        if (isTide && !IsOn(tideMusic)) {
            PlaySound(tideRises);
            boss_ = nullptr;
        }
        // Plays on until the next room's music replaces it. Otherwise the old room's would return for a moment.
        Keep(tideMusic, isTide || (run->Wave->IsChangingRoom() && IsOn(tideMusic)));
        // All music stops at once when a boss dies, and returns when windows can open again.
        const bool bossFalls = run->UIShowEffect->IsHeld();
        Keep(BackgroundMusicManager::Silence, bossFalls, bossFalls ? 0 : fade);
        KeepBossMusic(boss_ && !boss_->IsDead() ? MusicOf(*boss_) : "");
    }

private:
    static constexpr float fade = RoomCreateForm::DefaultRoomAudioFadeDuration;

    static BackgroundMusicManager& Music() { return *BackgroundMusicManager::Instance(); }
    static bool IsOn(std::string_view music) { return Music().FindAudioClipIdIndex(music) >= 0; }

    static void Keep(std::string_view music, bool on, float fadeOut = fade) {
        if (on != IsOn(music)) on ? Music().Play(music, fadeOut, fade) : Music().Stop(music, fadeOut, fade);
    }

    std::string_view MusicOf(const CharacterTotalController& boss) const {
        const auto own = ownMusic.find(boss.status->statusID);
        return own == ownMusic.end() ? bossMusic : own->second;
    }

    // Plays this music, and no other boss's.
    void KeepBossMusic(std::string_view wanted) {
        Keep(bossMusic, bossMusic == wanted);
        for (const auto& [boss, music] : ownMusic) Keep(music, music == wanted);
    }

    void ListenTo(BattleSession& run) {
        run.Wave->onWaveStart.Add(this, [this] { PlaySound(waveStart); });
        run.Wave->onWaveEnd.Add(this, [this] { PlaySound(waveEnd); });
        run.Spawn->onSpawnSign.Add(this, &RunSounds::OnSign);
    }

    void OnRunStarted() {
        isPlaying_ = true;
        RoleAssetManager::Hero()->onDeadAction2.Always(this, &RunSounds::FallSilent);
    }

    // Plays the sound once per frame, because all signs of a row appear in the same frame.
    void OnSign() {
        if (std::exchange(lastSignFrame_, Time::Frame()) != Time::Frame()) PlaySound(spawnSign);
    }

    void OnSpawned(CharacterTotalController* enemy) {
        if (!enemy->status->IsBoss()) return;
        PlaySound(bossAppears);
        if (!IsOn(tideMusic)) boss_ = enemy;
    }

    void FallSilent() {
        isPlaying_ = false;
        Keep(BackgroundMusicManager::Silence, true);
    }

    void TakeAllOff() {
        isPlaying_ = false;
        KeepBossMusic("");
        Keep(tideMusic, false);
        Keep(BackgroundMusicManager::Silence, false);
    }

    Loan<CharacterTotalController> boss_;
    std::int64_t lastSignFrame_ = -1;
    bool isPlaying_ = false;
};
REGISTER(RunSounds);

}  // namespace tallivar
