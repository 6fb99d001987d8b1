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

// Manages the player's hero: creates and updates it, preloads what it needs, and handles its death and revive in the run.
class RoleAssetManager final : public SceneSingleton<RoleAssetManager> {
public:
    // The update order. At -10, this manager updates the hero before the physics step of the motors.
    static constexpr int order = -10;

    // Returns the hero or null. Unlike `instance()`, this never creates the manager.
    static CharacterTotalController* Hero();

    // The template of the hero for the next run, and the id of the hero that is shown on the harbour square
    std::string CurrentRolePrefabPath;
    int CurrentDummyRoleID() const;
    void SetCurrentDummyRoleID(int id);

    SceneObject* CurrentRole() const { return currentRole_.Get(); }
    CharacterTotalController* MainTotalController() const { return mainTotalController_.Get(); }
    // Sets the hero. Unlike those of other characters, its attributes are limited to the ranges of the limit table.
    void SetMainTotalController(CharacterTotalController* total);

    // Creates the hero. It is inactive until the room places it. Returns false if that fails.
    bool SetCurrentRole(std::string_view id);
    CharacterTotalController* SpawnPlayer(std::string_view id);
    // Destroys the hero.
    void OnReset();

    // The preloading tasks that were started with the hero. They never throw
    Task<> WaitForCurrentRoleProjectileWarmupAsync() const { return projectileWarmup_; }
    Task<> WaitForCurrentRoleAudioWarmupAsync() const { return audioWarmup_; }
    Task<> WaitForCurrentRoleSkillEntityAudioWarmupAsync() const { return skillEntityWarmup_; }
    static IdSet CollectRoleMainProjectileIds(const CharacterTotalController* total);
    static IdSet CollectRoleSkillEntityIds(const CharacterTotalController* total);

    // Whether a temporary buff changes this attribute of the hero at the moment. Used by the attribute panel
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
