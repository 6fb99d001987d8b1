#pragma once

#include <string>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Routine.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

class CharacterTotalController;
class SceneObject;

// Throws a flying skill entity that belongs to no character.
class FoodEntityReleaser final : public Component {
public:
    static void Describe(Fields<FoodEntityReleaser>& f);

    EntityTagList enemyList;  // the tags of its targets
    std::string entityID;
    Ref<SceneObject> releasePoint;

    SceneObject& ReleasePoint() const { return releasePoint ? *releasePoint : GetObject(); }
    void ReleaseEntity(float speed);
};

// Throws skill entities at the hero while the hero walks past. The interval only elapses while the target is in range.
class ReleaserController : public Component {
public:
    static void Describe(Fields<ReleaserController>& f);

    Ref<SceneObject> target;  // the hero, if there is one when this component is created
    Ref<FoodEntityReleaser> releaser;
    int releaseNum = 1;
    float intervalTime = 0;
    // Widths along x, in metres: around this object, where the target must be; around the target, where the thrown entities start; and
    // again around the target, where they are aimed.
    float triggerRange = 0, releaseRange = 30, releaseOffsetRange = 30;
    float speedRangeMin = 35, speedRangeMax = 60;

    virtual bool CheckTrigger() const;
    void RandomRelease(FoodEntityReleaser& from) const;

    void OnCreated() override;
    void OnFrame() override;

private:
    float currentTime_ = 0;
};

// Hides an object once. Listeners in templates report hits to `CheckHits` and health to `CheckHP`. The object is hidden when these reach
// the set values.
class CheckStatisticsToHide final : public Component {
public:
    static void Describe(Fields<CheckStatisticsToHide>& f);

    Ref<SceneObject> go;
    int hits = 0, minHp = 0, maxHp = 0;

    void CheckHP(int value) { HideIf(minHp <= value && value <= maxHp); }
    void CheckHits(int count) { HideIf(count == hits); }
    void TurnGo(bool on);

private:
    void HideIf(bool reached);

    bool isOver_ = false;
};

// Spawns one object that can be taken. An object that has been taken is reused for a later spawn.
class GOSpawner : public Component {
public:
    static void Describe(Fields<GOSpawner>& f);

    AssetRef<Template> prefabGo;

    void SpawnGoInPoint();
    void OnStarted() override { SpawnGoInPoint(); }

protected:
    virtual void OnTaken(SceneObject& instance) { spare_.emplace_back(instance); }
    Ref<SceneObject> currentGo_;

private:
    std::vector<Ref<SceneObject>> spare_;
};

// Spawns the next object `waitTime` after the last one was taken.
class GOSpawnerForUnique final : public GOSpawner {
public:
    static void Describe(Fields<GOSpawnerForUnique>& f);

    float waitTime = 12;

    void OnFrame() override;

private:
    void OnTaken(SceneObject& instance) override;

    float currentTime_ = 0;
};

// Reports when all of the given characters have died.
class TotalDeadManager final : public Component {
public:
    static void Describe(Fields<TotalDeadManager>& f);

    std::vector<Ref<CharacterTotalController>> totalList;

    bool CheckOver() const { return isStart_ && living_.empty(); }
    void OnStarted() override;

private:
    void DeadOver(CharacterTotalController& total);

    bool isStart_ = false;
    std::vector<Ref<CharacterTotalController>> living_;
};

// A wave of the whack-a-mole game of `WAMController`.
struct HamsterAppearInfo {
    static void Describe(Fields<HamsterAppearInfo>& f);

    float waitTime = 0;
    std::vector<int> appearIndex;  // where characters appear, all at once: indices in `WAMController::points`
};

// A whack-a-mole game: characters appear in waves and stay for four seconds. Each kill scores a point.
class WAMController final : public Component {
public:
    static void Describe(Fields<WAMController>& f);

    AssetRef<Template> prefabHamster;
    std::vector<Ref<SceneObject>> points;
    std::vector<HamsterAppearInfo> appearInfos;
    int score = 0;

    void GameStart();

    void OnStep() override;
    void OnFrame() override;

private:
    Routine PlayWaves();
    Routine AppearHamster(Vec3 place);
    void HitToAddScore(CharacterTotalController&) { ++score; }
    void TickMoles(void (CharacterTotalController::*tick)()) const;

    std::vector<Ref<CharacterTotalController>> moles_;
};

}  // namespace tallivar
