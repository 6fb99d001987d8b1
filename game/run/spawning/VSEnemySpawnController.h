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

// A reference to a creature's template, for use in other templates.
struct EnemyAssetData {
    static void Describe(Fields<EnemyAssetData>& f);

    std::string groupName, prefabID;
};

// Spawns creatures and prepares them for the run: registry, strength, target, kill count, drops and boss count. The creatures of a wave are
// announced by signs. They and those of a tide use a queue, which creates a few creatures per frame. Summoned creatures are created at
// once.
class VSEnemySpawnController : public Object {
public:
    using SpawnedAction = std::function<void(CharacterTotalController*)>;  // receives the creature, or null if none was created
    using DeadAction = std::function<void(CharacterTotalController&)>;

    static constexpr int DefaultMaxSpawnPerFrame = 2;

    struct SpawnRequest {
        Vec3 pos;
        std::string entityID;
        bool addCount = true;
        bool isSurviveTide = false;  // ignores the cap on the number of creatures, and gets the strength of a running tide
        SpawnedAction onSpawned;
        DeadAction onRemoveDeadTotal;
        bool isRewarded = true;  // if false, the creature's death doesn't add to the kill count and drops nothing
    };

    explicit VSEnemySpawnController(BattleSession& session) : session_(session) {}

    // Spawning through the queue. Requests that are still in the queue when the room is left are dropped
    void Spawn(const BattleWaveVO& row);
    void SpawnAsync(std::string id, Vec3 position, SpawnedAction onSpawned = {}, DeadAction onRemoveDeadTotal = {},
                    bool isSurviveTide = false);
    void CancelPendingSpawns() { ++roomNumber_; }

    // Spawns a creature within the call. The cap on the number of creatures doesn't apply, and there is no boss bar and no `onSpawnTotal`.
    // Null if the creature can't be created.
    CharacterTotalController* Spawn(std::string_view id, Vec3 position, DeadAction onRemoveDeadTotal = {}, bool isSurviveTide = false);

    // Like `Spawn`, but for a creature whose death is handled by the caller: no kill count, no drops, and no fading corpse.
    CharacterTotalController* SpawnWithoutReward(std::string_view id, Vec3 position, DeadAction onDead);
    // Disables the body, so that it attracts no more shots, and fades it out.
    static void BecomeCorpse(CharacterTotalController& enemy);

    // Returns a free place around the source; see SpawnPlaces.h.
    static Vec3 FindPosition(Vec3 source, float distanceMin, float distanceMax);
    static Vec3 FindPosition(Vec3 source, float distance) { return FindPosition(source, distance, distance); }

    // Properties of a creature, by the name of its template
    static std::optional<int> TryGetAttributeCfgID(std::string_view prefabName);
    static bool IsBossPrefab(std::string_view prefabName);
    // Returns by how much the run multiplies the number of these creatures. Large ones never become more, because they hide the others.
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
