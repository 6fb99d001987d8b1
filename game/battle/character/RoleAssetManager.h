#pragma once

#include <string>
#include <string_view>

#include "engine/core/time/Task.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

class CharacterTotalController;
enum class CharacterStatusType;
struct BeHurtInfo;

// Owns the player's hero: spawns it, ticks it, warms up what it will use, and tells the run of its death and revive.
class RoleAssetManager final : public SceneSingleton<RoleAssetManager> {
public:
    // Its physics step comes before the motors'.
    static constexpr int order = -10;

    // The hero, or null. Unlike `instance()` this never creates the manager.
    static CharacterTotalController* Hero();

    // The template of the hero for the next run, and the agent shown on the square
    std::string CurrentRolePrefabPath;
    int CurrentDummyRoleID() const;
    void SetCurrentDummyRoleID(int id);

    SceneObject* CurrentRole() const { return currentRole_.Get(); }
    CharacterTotalController* MainTotalController() const { return mainTotalController_.Get(); }
    // Only this character's attributes are held within the limit table.
    void SetMainTotalController(CharacterTotalController* total);

    // Spawns the hero, inactive until the room places it. False if it can't be made.
    bool SetCurrentRole(std::string_view id);
    CharacterTotalController* SpawnPlayer(std::string_view id);
    // Destroys the hero.
    void OnReset();

    // The warm-ups that the spawn began. They never fail
    Task<> WaitForCurrentRoleProjectileWarmupAsync() const { return projectileWarmup_; }
    Task<> WaitForCurrentRoleAudioWarmupAsync() const { return audioWarmup_; }
    Task<> WaitForCurrentRoleSkillEntityAudioWarmupAsync() const { return skillEntityWarmup_; }
    static IdSet CollectRoleMainProjectileIds(const CharacterTotalController* total);
    static IdSet CollectRoleSkillEntityIds(const CharacterTotalController* total);

    // For the attribute panel
    bool IsMainRoleAttributeAffectedByTemporaryBuff(CharacterStatusType type) const;
    float GetMainRoleAttributeTemporaryBuffDelta(CharacterStatusType type) const;

    void OnStep() override;
    void OnFrame() override;
    void OnLate() override;

private:
    void OnHeroDying(CharacterTotalController& hero);
    void OnHeroDead(CharacterTotalController& hero);
    void OnHeroRevived(CharacterTotalController& hero);
    void OnHeroDamaged(BeHurtInfo& info);

    void BeginWarmups(CharacterTotalController& hero);
    Task<> WarmUpProjectiles(Ref<CharacterTotalController> hero);
    Task<> WarmUpAudio(Ref<SceneObject> role);
    Task<> WarmUpSkillEntities(Ref<CharacterTotalController> hero);

    Ref<SceneObject> currentRole_;
    Ref<CharacterTotalController> mainTotalController_;
    IdSet preloadedProjectileIds_, warmedProjectileIds_, preloadedAudioIds_, preloadedSkillEntityIds_;
    Task<> projectileWarmup_, audioWarmup_, skillEntityWarmup_;
};

}  // namespace tallivar
