/*
 * Implements props that throw, hide, spawn and count. For throwing, ReleaserController decides
 * when and where, and FoodEntityReleaser creates and launches the entity. The spawners put a
 * callback on each object they hand out, and through it get the object back for reuse.
 * TotalDeadManager and WAMController both subscribe to the deaths of characters, one to empty a
 * list and the other to add to a score.
 */
#include "game/spare/world/props/RoomProps.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/core/time/Wait.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Marks.h"
#include "game/common/RandomValues.h"
#include "game/spare/battle/hit/reactions/AccessBattleComponent.h"
#include "game/world/loaders/SkillEntityLoadManager.h"

namespace tallivar {

// ---- Throwing

void FoodEntityReleaser::Describe(Fields<FoodEntityReleaser>& f) {
    f("enemyList", &FoodEntityReleaser::enemyList);
    f("entityID", &FoodEntityReleaser::entityID).Mark(SkillEntityId);
    f("releasePoint", &FoodEntityReleaser::releasePoint);
}
REGISTER(FoodEntityReleaser);

void FoodEntityReleaser::ReleaseEntity(float speed) {
    SkillEntityBase* entity = SkillEntityLoadManager::CreateAssetSkillEntity(entityID, this);
    // If no entity could be created for the id, this throw is skipped.
    if (!entity) return;

    FlyingPropSkillEntity& food = entity->Need<FlyingPropSkillEntity>();
    food.Init(nullptr);
    food.speed.SetBaseValue(speed);
    // Both lists of the trigger get the same tags. Speed, targets and place are all set before
    // ReleaseEnter, so that the entity has them when its release begins.
    if (food.validTrigger) food.validTrigger->validList = food.validTrigger->extraValidList = enemyList;
    food.SetTrans(ReleasePoint());
    food.ReleaseEnter();
}

void ReleaserController::Describe(Fields<ReleaserController>& f) {
    f("target", &ReleaserController::target);
    f("releaser", &ReleaserController::releaser);
    f("releaseNum", &ReleaserController::releaseNum);
    f("intervalTime", &ReleaserController::intervalTime);
    f("triggerRange", &ReleaserController::triggerRange);
    f("releaseRange", &ReleaserController::releaseRange);
    f("releaseOffsetRange", &ReleaserController::releaseOffsetRange);
    f("speedRangeMin", &ReleaserController::speedRangeMin);
    f("speedRangeMax", &ReleaserController::speedRangeMax);
}
REGISTER(ReleaserController);

void ReleaserController::OnCreated() {
    // A hero replaces whatever `target` already holds; without one, that value stays.
    if (const CharacterTotalController* hero = RoleAssetManager::Hero()) target = hero->GetObject();
}

bool ReleaserController::CheckTrigger() const {
    // The range is a full width, so 10 reaches 5 to either side. Height and depth don't count.
    return target && std::abs(target->Position().x - GetObject().Position().x) <= triggerRange / 2;
}

void ReleaserController::OnFrame() {
    // The order of the tests matters: time is added only after the others have passed. With an
    // interval of 2, a target that leaves after 1.5 seconds and comes back later is thrown at
    // after another 0.5. An interval of 0 throws on every frame in range.
    if (!releaser || !CheckTrigger() || (currentTime_ += Time::Delta()) < intervalTime) return;
    currentTime_ = 0;
    for (int i = 0; i < releaseNum; ++i) RandomRelease(*releaser);
}

// Reads `target` without a test, so a caller must make sure that it exists, as CheckTrigger does
// for OnFrame.
void ReleaserController::RandomRelease(FoodEntityReleaser& from) const {
    const Vec3 goal = target->Position(), point = from.ReleasePoint().Position();
    // Only x changes. With the target at x = 4 and a range of 30, the point lands between -11 and
    // 19. A releaser without a release point of its own is moved itself, so its position must be
    // read after this line.
    from.ReleasePoint().SetPosition({goal.x + Range(-releaseRange / 2, releaseRange / 2), point.y, point.z});

    // The thrower only turns sideways and keeps its pitch.
    SceneObject& thrower = from.GetObject();
    const Vec3 way = goal + Vec3(Range(-releaseOffsetRange / 2, releaseOffsetRange / 2), 0, 0) - thrower.Position();
    // The yaw is measured from the z axis: a way of (3, 0, 3) gives 45 degrees. This object's yaw
    // is subtracted because the angle is set locally; at a yaw of 30, 15 remain. This fits a
    // thrower whose parent shares that yaw.
    thrower.SetLocalAngles({thrower.LocalAngles().x, glm::degrees(std::atan2(way.x, way.z)) - GetObject().Angles().y, 0});
    from.ReleaseEntity(Range(speedRangeMin, speedRangeMax));
}

// ---- Hiding

void CheckStatisticsToHide::Describe(Fields<CheckStatisticsToHide>& f) {
    f("go", &CheckStatisticsToHide::go);
    f("hits", &CheckStatisticsToHide::hits);
    f("minHp", &CheckStatisticsToHide::minHp);
    f("maxHp", &CheckStatisticsToHide::maxHp);
    f.Operation("CheckHP", &CheckStatisticsToHide::CheckHP);
    f.Operation("CheckHits", &CheckStatisticsToHide::CheckHits);
    f.Operation("TurnGo", &CheckStatisticsToHide::TurnGo);
}
REGISTER(CheckStatisticsToHide);

void CheckStatisticsToHide::TurnGo(bool on) {
    if (go) go->SetActive(on);
}

void CheckStatisticsToHide::HideIf(bool reached) {
    // Hits and health share the flag, so whichever is reached first hides the object. The flag is
    // left alone until then, and TurnGo can still show the object afterwards.
    if (reached && !std::exchange(isOver_, true)) TurnGo(false);
}

// ---- Spawning

void GOSpawner::Describe(Fields<GOSpawner>& f) { f("prefabGo", &GOSpawner::prefabGo); }
REGISTER(GOSpawner);

void GOSpawner::SpawnGoInPoint() {
    if (!prefabGo) return;
    // Spare objects may have been destroyed meanwhile. They have to go first, because the next
    // line dereferences the last one.
    std::erase_if(spare_, [](const Ref<SceneObject>& spare) { return !spare; });
    SceneObject& instance = spare_.empty() ? prefabGo->Copy(&GetObject()) : *spare_.back();
    if (!spare_.empty()) spare_.pop_back();

    currentGo_ = instance;
    instance.SetLocalPosition({});
    instance.SetLocalAngles({});
    instance.SetActive(true);
    if (auto* access = instance.InChildren<BeAccessedBattleComponent>()) {
        // The spawner is held by a Ref, since the object may outlive it.
        access->beAccessedHandle = [spawner = Ref(this), &instance](BeAccessedBattleComponent&) {
            if (spawner) spawner->OnTaken(instance);
        };
    }
}

void GOSpawnerForUnique::Describe(Fields<GOSpawnerForUnique>& f) {
    f.Base<GOSpawner>();
    f("waitTime", &GOSpawnerForUnique::waitTime);
}
REGISTER(GOSpawnerForUnique);

// The timer stands still while there is an object. One that vanishes without being taken is
// replaced on the next frame, because the timer had already run out when it was spawned.
void GOSpawnerForUnique::OnFrame() {
    if (currentGo_) return;
    if (currentTime_ <= 0) SpawnGoInPoint();
    currentTime_ -= Time::Delta();
}

void GOSpawnerForUnique::OnTaken(SceneObject& instance) {
    GOSpawner::OnTaken(instance);
    instance.SetActive(false);
    // Clearing this lets OnFrame count down again. The hidden object now waits among the spare
    // ones until SpawnGoInPoint shows it again.
    currentGo_ = nullptr;
    currentTime_ = waitTime;
}

// ---- Counting deaths, and the whack-a-mole game

void TotalDeadManager::Describe(Fields<TotalDeadManager>& f) { f("totalList", &TotalDeadManager::totalList); }
REGISTER(TotalDeadManager);

void TotalDeadManager::OnStarted() {
    isStart_ = true;
    for (const Ref<CharacterTotalController>& total : totalList) {
        // Skips empty and repeated entries, so A, null, A counts and subscribes A once. If nothing
        // is left, CheckOver is true right away.
        if (!total || std::ranges::count(living_, total) > 0) continue;
        living_.push_back(total);
        total->onDeadAction1.Always(this, &TotalDeadManager::DeadOver);
    }
}

void TotalDeadManager::DeadOver(CharacterTotalController& total) { std::erase(living_, Ref(&total)); }

void HamsterAppearInfo::Describe(Fields<HamsterAppearInfo>& f) {
    f("waitTime", &HamsterAppearInfo::waitTime);
    f("appearIndex", &HamsterAppearInfo::appearIndex);
}

void WAMController::Describe(Fields<WAMController>& f) {
    f("prefabHamster", &WAMController::prefabHamster);
    f("points", &WAMController::points);
    f("appearInfos", &WAMController::appearInfos);
    f.Operation("GameStart", &WAMController::GameStart);
}
REGISTER(WAMController);

void WAMController::GameStart() {
    score = 0;
    Start(PlayWaves());
}

// The moles aren't part of a run, so nothing else ticks them.
void WAMController::TickMoles(void (CharacterTotalController::*tick)()) const {
    for (const Ref<CharacterTotalController>& mole : moles_) {
        // Destroyed moles stay in the list until the next one appears, hence the test.
        if (mole && mole->GetObject().IsActive()) (mole.Get()->*tick)();
    }
}

void WAMController::OnStep() { TickMoles(&CharacterTotalController::PhysicUpdate); }
void WAMController::OnFrame() { TickMoles(&CharacterTotalController::LogicUpdate); }

Routine WAMController::PlayWaves() {
    for (const HamsterAppearInfo& wave : appearInfos) {
        // The waits add up: waves with 2 and 3 seconds appear at 2 and 5. Moles run in routines of
        // their own, so those of the first wave stay until 6 and overlap the second.
        co_await Seconds(wave.waitTime);
        for (const int index : wave.appearIndex) {
            // Indices outside `points` and empty points are skipped; the rest of the wave still
            // appears.
            if (index >= 0 && index < std::ssize(points) && points[index]) Start(AppearHamster(points[index]->Position()));
        }
    }
}

Routine WAMController::AppearHamster(Vec3 place) {
    constexpr float stayTime = 4;
    if (!prefabHamster) co_return Log::Error("没有{0}预制件!", "prefabHamster");  // the template is missing

    const Ref<CharacterTotalController> mole = prefabHamster->Copy(nullptr).Need<CharacterTotalController>();
    std::erase_if(moles_, std::logical_not());
    moles_.push_back(mole);
    mole->GetObject().SetPosition(place);
    mole->onDeadAction1.Always(this, &WAMController::HitToAddScore);
    mole->onDespawn.Add(this, [mole] { Destroy(mole->GetObject()); });
    co_await Seconds(stayTime);
    // A mole for which DeadStart holds isn't removed here but by the onDespawn callback above.
    if (mole && !mole->DeadStart()) Destroy(mole->GetObject());
}

}  // namespace tallivar
