#include "game/run/VSQAController.h"

#include <stdexcept>
#include <vector>

#include "engine/core/The.h"
#include "engine/core/text/Format.h"
#include "engine/input/Devices.h"
#include "game/assets/Loan.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/skills/props/ActivePropBase.h"
#include "game/battle/skills/props/ActivePropDataManager.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/config/enums/RunKinds.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/VSTimer.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/run/waves/VSBattleWaveController.h"

namespace tallivar {

namespace {

BattleSession& RunForCommand() {
    BattleSession* session = VSBattleManager::CurrentSession();
    if (!session || !VSBattleManager::IsStartBattle()) throw std::runtime_error("there is no run");
    return *session;
}

CharacterTotalController& HeroForCommand() {
    CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero) throw std::runtime_error("there is no hero");
    return *hero;
}

}  // namespace

void VSQAController::HandleUpdate() {
    if (The<Devices>().WentDown(Key::Backquote)) ToggleQAConsole();
}

void VSQAController::AddEnhance(int enhanceID) {
    EnhanceManager& owned = *HeroForCommand().enhanceManager;
    const EnhanceTemplateManager* prototypes = EnhanceTemplateManager::instance();
    if (!prototypes->enhanceTemplateDic.contains(enhanceID)) throw std::runtime_error(Format("there is no enhancement {0}", enhanceID));
    owned.TryJoinEnhance(prototypes->CreateEnhanceInstance(enhanceID));
}

void VSQAController::AddTrigger(int id) {
    AffixesManager& carried = *HeroForCommand().affixesManager;
    if (!AffixesEffectDataManager::instance()->FindAffixesEffectByID(id)) throw std::runtime_error(Format("there is no rule {0}", id));
    carried.AddAffixesEffect(id);
}

void VSQAController::AddActiveProp(int activePropId) {
    ActivePropManager& carried = *HeroForCommand().activePropManager;
    std::shared_ptr<ActivePropBase> prop = ActivePropDataManager::instance()->GetActivePropByID(activePropId);
    if (!prop) throw std::runtime_error(Format("there is no prop {0}", activePropId));
    carried.AddActiveProp(std::move(prop));
}

void VSQAController::SetPlayerLevel(int level) {
    CharacterStatus& status = *HeroForCommand().status;
    if (level < 1) throw std::runtime_error("levels count from 1");
    status.Lv = level - 1;
    status.LevelUp();
}

void VSQAController::Suicide() { HeroForCommand().status->SetHP(0); }

// Each call counts, but only the console's own requests are withdrawn.
void VSQAController::UpdateInvincible() {
    BattleObjectManager& hub = *HeroForCommand().battleObjectManager;
    if (shielded_ != &hub) shieldRequests_ = 0;
    shielded_ = &hub;
    if (IsInvincible) {
        ++shieldRequests_;
        hub.OpenAllBodyInvincible();
    } else if (shieldRequests_ > 0) {
        --shieldRequests_;
        hub.CloseAllBodyInvincible();
    }
}

void VSQAController::SetWave(int wave) {
    VSBattleWaveController& waves = *RunForCommand().Wave;
    if (wave < 1 || !waves.JumpToWave(wave - 1)) throw std::runtime_error(Format("the run can't go to wave {0}", wave));
}

void VSQAController::SetWaveTime(int seconds) { RunForCommand().Timer->SetWaveTime(seconds); }

void VSQAController::KillAll() {
    for (const Loan<CharacterTotalController>& enemy : std::vector(RunForCommand().Total->totalList)) {
        if (enemy) enemy->status->SetHP(0);
    }
}

void VSQAController::OpenShop() {
    VSBattleWaveController& waves = *RunForCommand().Wave;
    waves.RefreshAndOpenShop([&waves] { waves.EnterNextWave(); });
}

void VSQAController::CreateEnhanceItemIn(int poolId, Vec3 position) {
    VSEnemyRewardController& drops = *RunForCommand().Reward;
    drops.CreateRewardObjectAt(RewardData(RewardInfoType::EnhanceModule, poolId, 1), position);
}

}  // namespace tallivar
