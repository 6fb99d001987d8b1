#include "game/battle/actions/SpawnAround.h"

#include "engine/physics/MoveMap.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/run/BattleSession.h"
#include "game/battle/run/VSBattleManager.h"
#include "game/battle/run/spawning/VSEnemySpawnController.h"
#include "game/common/geometry/Ground.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

std::vector<Ref<CharacterTotalController>> SpawnAround(const CharacterTotalController& centre, std::string_view id, int count, float radius,
                                                       const std::function<void(CharacterTotalController&)>& onDead) {
    std::vector<Ref<CharacterTotalController>> spawned;
    BattleSession* session = VSBattleManager::CurrentSession();
    const RoomCreateForm* room = VSBattleManager::currentRoom();
    for (int i = 0; session && i < count; ++i) {
        const Vec3 wished = centre.Position() + AngleToDirection(360.f * static_cast<float>(i) / static_cast<float>(count)) * radius;
        Vec3 place = wished;
        if (room && room->moveMap) TryClampToFilledTile(room->moveMap.Get(), wished, place);
        if (CharacterTotalController* creature = session->Spawn->Spawn(id, place, onDead)) spawned.emplace_back(creature);
    }
    return spawned;
}

}  // namespace tallivar
