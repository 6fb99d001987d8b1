#include "engine/core/script/Script.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"

namespace tallivar {
namespace {

// learn-talents: pays for every talent's last level.
void LearnTalents(Script& script) {
    script.PlayUntil([] { return PlayerManager::Instance()->IsLogin(); }, "the start-up");
    TalentManager& talents = *TalentManager::Instance();
    for (const auto& [line, places] : TalentManager::CreateDefaultTalentSet()) {
        for (const TalentData& talent : places) {
            while (talents.GetTalentLv(line, talent.posIndex) < talent.Config()->maxLv) {
                TokenManager::Instance()->Add(TokenType::Coin, talent.Config()->upgradeCost.at(talents.GetTalentLv(line, talent.posIndex)));
                talents.RequestUpgradeTalent(line, talent.posIndex);
            }
        }
    }
}
SCRIPT_LINE("learn-talents", LearnTalents);

}  // namespace
}  // namespace tallivar
