// Registers all modules of the save, in the order in which they are read and written.
#include <memory>

#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/meta/collection/drinks/DrinkManager.h"
#include "game/meta/collection/handbook/HandbookManager.h"
#include "game/meta/collection/slots/GamblingManager.h"
#include "game/run/messages/GlobalMesseageController.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/FirstTimeUnlockManager.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/IAPDataManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/state/saving/GameManager.h"

namespace tallivar {
namespace {

using Row = std::pair<std::string, SaveRoot::ModuleGetter>;

// Stores the address of `T::Instance` without calling it, so building the table asks for no
// module. The key comes from `NameOf<T>()`: whatever changes that name also changes the key under
// which the module is registered.
template <class T>
Row Module() {
    return {std::string(NameOf<T>()), &T::Instance};
}

}  // namespace

void GameManager::RegisterCoreModules() {
    // A second call does nothing. The test is for an empty root, not for each key, so a module
    // registered before the first call would keep this whole table out.
    if (!root_.IsEmpty()) return;
    // An array keeps the rows as written, where a map would sort them by key. Moving a row
    // therefore changes the order of reading and writing.
    const Row rows[] = {
        Module<UnlockManager>(),
        Module<AffixesEffectGameManager>(),
        Module<EnhanceUnlockManager>(),
        Module<TokenManager>(),
        Module<FodderManager>(),
        Module<AgentManager>(),
        Module<RandomPoolManager>(),
        Module<IAPDataManager>(),
        Module<HandbookManager>(),
        Module<DrinkManager>(),
        Module<AchievementManager>(),
        Module<BattlePassManager>(),
        Module<PlayerManager>(),
        Module<TalentManager>(),
        Module<GlobalMesseageController>(),
        Module<GamblingManager>(),
        Module<FirstTimeUnlockManager>(),
    };
    for (const auto& [key, get] : rows) Register(key, get);
}

}  // namespace tallivar
