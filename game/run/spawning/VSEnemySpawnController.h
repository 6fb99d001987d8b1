#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"

namespace tallivar {

class BattleSession;
class CharacterTotalController;
class SceneObject;
struct BattleWaveVO;

// A creature's template, as a template names it.
struct EnemyAssetData {
    static void Describe(Fields<EnemyAssetData>& f);

    std::string groupName, prefabID;
};

// Brings creatures into the run and wires them in: registry, strength, target, kill count, drops and boss count.
// Wave rows show signs first; they and the tide go through a queue that makes a few creatures a frame. Summons come at once.
class VSEnemySpawnController : public Object {
public:
    using SpawnedAction = std::function<void(CharacterTotalController*)>;  // null if none came
    using DeadAction = std::function<void(CharacterTotalController&)>;

    static constexpr int DefaultMaxSpawnPerFrame = 2;

    struct SpawnRequest {
        Vec3 pos;
        std::string entityID;
        bool addCount = true;
        bool isSurviveTide = false;  // passes the cap, and is as strong as a running tide makes it
        SpawnedAction onSpawned;
        DeadAction onRemoveDeadTotal;
        bool isRewarded = true;  // off, its death only counts it out
    };

    explicit VSEnemySpawnController(BattleSession& session) : session_(session) {}

    // Through the queue. What is still queued when the room is left is dropped
    void Spawn(const BattleWaveVO& row);
    void SpawnAsync(std::string id, Vec3 position, SpawnedAction onSpawned = {}, DeadAction onRemoveDeadTotal = {},
                    bool isSurviveTide = false);
    void CancelPendingSpawns() { ++roomNumber_; }

    // Inside the call, without cap, boss bar or `onSpawnTotal`. Null if the template can't be made.
    CharacterTotalController* Spawn(std::string_view id, Vec3 position, DeadAction onRemoveDeadTotal = {}, bool isSurviveTide = false);

    // The same for one whose death is the caller's business: no kill count, no drops, and no fading corpse.
    CharacterTotalController* SpawnWithoutReward(std::string_view id, Vec3 position, DeadAction onDead);
    // It draws no more shots, and fades.
    static void BecomeCorpse(CharacterTotalController& enemy);

    // A free place around the source; see SpawnPlaces.h.
    static Vec3 FindPosition(Vec3 source, float distanceMin, float distanceMax);
    static Vec3 FindPosition(Vec3 source, float distance) { return FindPosition(source, distance, distance); }

    // What a template is
    static std::optional<int> TryGetAttributeCfgID(std::string_view prefabName);
    static bool IsBossPrefab(std::string_view prefabName);
    float GetSpawnCountRate(std::string_view prefabName) const;

    void Reset();

    Event<SceneObject*> onSpawnSign;
    Event<CharacterTotalController*> onSpawnTotal;

private:
    struct QueuedRequest : SpawnRequest {
        int roomNumber = 0;
    };

    Routine ShowSignAndEnqueue(QueuedRequest request, float delay);
    void EnqueueSpawn(QueuedRequest request);
    Routine SpawnQueueWorker();
    Routine SpawnEnemyByRequest(QueuedRequest request);
    bool IsWanted(const QueuedRequest& request) const;
    void MakeRoomUnderCap();

    CharacterTotalController* WireIn(const SpawnRequest& request, bool isFromQueue);
    void OnEnemyDied(CharacterTotalController& enemy);

    BattleSession& session_;
    std::deque<QueuedRequest> spawnQueue_;
    int roomNumber_ = 0;
    bool isServing_ = false;
};

}  // namespace tallivar
