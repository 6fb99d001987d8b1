/*
 * Places creatures at equal angles around a character. Each wished point is first fitted to the
 * room's move map, then pulled in front of obstacles, and only then used for spawning. Creatures
 * that were really spawned are collected for the caller.
 */
#include "game/battle/actions/SpawnAround.h"

#include "engine/assets/Layers.h"
#include "engine/physics/MoveMap.h"
#include "engine/physics/Physics.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/geometry/Ground.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {
namespace {

// Moves a place that is behind an obstacle in front of it. A creature behind a prop in a corner could neither be reached nor reach an
// enemy.
Vec3 BeforeObstacles(Vec3 from, Vec3 place) {
    const Vec3 way = place - from;
    // The ray starts 0.1 above the centre's position and is only as long as the way to the place,
    // so obstacles beyond it don't count.
    const std::optional<RayHit> hit =
        Physics::Cast(Ray{from + Vec3(0, 0.1f, 0), way}, glm::length(way), LayerMask::Named({"Scenery", "BarrierMain"}));
    return hit ? from + Normalised(way) * hit->distance : place;
}

}  // namespace

std::vector<Ref<CharacterTotalController>> SpawnAround(const CharacterTotalController& centre, std::string_view id, int count, float radius,
                                                       const std::function<void(CharacterTotalController&)>& onDead) {
    std::vector<Ref<CharacterTotalController>> spawned;
    BattleSession* session = VSBattleManager::CurrentSession();
    const RoomCreateForm* room = VSBattleManager::currentRoom();
    for (int i = 0; session && i < count; ++i) {
        // A count of 4 gives the angles 0, 90, 180 and 270 degrees. A count of 0 never gets here,
        // so nothing is divided by it.
        const Vec3 wished = centre.Position() + AngleToDirection(360.f * static_cast<float>(i) / static_cast<float>(count)) * radius;
        Vec3 place = wished;
        if (room && room->moveMap) TryClampToFilledTile(room->moveMap.Get(), wished, place);
        place = BeforeObstacles(centre.Position(), place);
        // Spawn can return null, so the result may hold fewer creatures than count.
        if (CharacterTotalController* creature = session->Spawn->Spawn(id, place, onDead)) spawned.emplace_back(creature);
    }
    return spawned;
}

}  // namespace tallivar
