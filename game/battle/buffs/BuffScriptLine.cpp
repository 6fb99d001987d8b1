// The script command that adds a buff: "buff 2 creatures", "buff 10 hero". The hero is the caster.

#include "engine/core/script/Script.h"
#include "game/battle/buffs/BuffDataManager.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/RoleAssetManager.h"

namespace tallivar {
namespace {

// A fraction in the number is cut off, so 2.9 means buff 2. Both checks come before the target
// word is read, so a wrong id is reported even if the target is wrong too.
void GiveBuff(Script& script) {
    const int id = static_cast<int>(script.Number());
    CharacterTotalController* hero = RoleAssetManager::Hero();
    // The code below uses the hero without another check, so it relies on Fail not returning.
    if (!hero) script.Fail("there is no hero");
    if (!BuffDataManager::instance()->Find(id)) script.Fail("there is no such buff");

    if (script.Take("hero")) return hero->buffManager->AddBuff(id, hero);
    if (!script.Take("creatures")) script.Fail("expected \"hero\" or \"creatures\"");
    // Enemies without a buff manager are skipped.
    for (CharacterTotalController* creature : FindTotalManager::Instance()->GetTotalRecycle(EntityTag::Enemy)) {
        if (creature->buffManager) creature->buffManager->AddBuff(id, hero);
    }
}
SCRIPT_LINE("buff", GiveBuff);

}  // namespace
}  // namespace tallivar
