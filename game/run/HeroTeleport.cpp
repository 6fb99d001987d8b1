#include "game/run/HeroTeleport.h"

#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/TeleportAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/run/waves/SurvivalTide.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

namespace {

CharacterTotalController& TeleportingHero() { return *Ref(RoleAssetManager::Hero()); }

TeleportAction& HeroTeleportAction() { return *Ref(TeleportingHero().actionManager->FindAction<TeleportAction>()); }

}  // namespace

void TeleportHeroOut(BattleSession& session) {
    ReceiverBase::SetInputEnable(false);
    SkillStateBehaviour::OnSkillInterrupts(TeleportingHero());
    session.UIShowEffect->SetCanShow(false);
    TeleportingHero().battleObjectManager->OpenAllBodyInvincible();
    if (const RoomCreateForm* room = VSBattleManager::currentRoom(); room && room->survivalTide) {
        room->survivalTide->Stop();
        room->survivalTide->ShowExit();
    }
    HeroTeleportAction().TeleportStart();
}

void TeleportHeroIn() { HeroTeleportAction().TeleportEnd(); }

void ReleaseHeroAfterTeleport(BattleSession& session) {
    TeleportingHero().battleObjectManager->CloseAllBodyInvincible();
    ReceiverBase::SetInputEnable(true);
    session.UIShowEffect->SetCanShow(true);
}

}  // namespace tallivar
