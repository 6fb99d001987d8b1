/*
 * Starts a list of effects when a character dies and ends each one after a set time. DeadAction
 * plays them through the character's CharacterFXManager and gives each effect it finds to a timed
 * routine, while Check reports entries whose key has no effect on the character.
 */
#include <string>
#include <vector>

#include "engine/assets/SelfChecking.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Wait.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/assets/Loan.h"
#include "game/battle/character/BaseDeadAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/CharacterFXManager.h"
#include "game/presentation/effects/FXBase.h"

namespace tallivar {
namespace {

struct DeadFXInfo {
    static void Describe(Fields<DeadFXInfo>& f) {
        f("fxKey", &DeadFXInfo::fxKey);
        f("destroyTime", &DeadFXInfo::destroyTime);
        f("isAttachment", &DeadFXInfo::isAttachment);
    }

    std::string fxKey;
    float destroyTime = 2;  // seconds until the effect is ended, unless it ends earlier
    bool isAttachment = false;
};

Routine EndEffectAfter(Loan<FXBase> effect, float seconds) {
    // A time of 0 or less ends the effect without waiting.
    if (seconds > 0) co_await Seconds(seconds);
    // The effect may have ended by itself during the wait, so the loan is tested only afterwards.
    if (effect) effect->ReleaseOver();
}

// Plays some of the character's own effects when its death starts.
class FXDeadAction final : public BaseDeadAction, public SelfChecking {
public:
    static void Describe(Fields<FXDeadAction>& f) { f("fxList", &FXDeadAction::fxList); }

    std::vector<DeadFXInfo> fxList;

    void DeadAction(CharacterTotalController& dying) override {
        if (!dying.fxManager) return;
        for (const DeadFXInfo& info : fxList) {
            // An unknown key gives no copy, and the remaining effects still play.
            const SceneObject* copy = dying.fxManager->ReleaseFX(info.fxKey, info.isAttachment);
            FXBase* effect = copy ? copy->Get<FXBase>() : nullptr;
            // Runs on a global object, because the character may be back in its pool before the effect ends.
            CoroutineRunner* runner = CoroutineRunner::instance();
            if (effect && runner) runner->RunCoroutine(EndEffectAfter(effect, info.destroyTime));
        }
    }

    void Check(std::vector<std::string>& faults) const override {
        // Also searches inactive objects, so that a character that is switched off can be checked.
        const auto* effects = GetObject().InChildren<CharacterFXManager>(Inactive::Too);
        for (const DeadFXInfo& info : fxList) {
            // Uses the same lookup as ReleaseFX, so a key that passes here is also found at death.
            // Without a manager, each entry is reported.
            if (!effects || !effects->FindFXGo(info.fxKey)) faults.push_back(Format("no effect \"{0}\" on this character", info.fxKey));
        }
    }
};
REGISTER(FXDeadAction);

}  // namespace

}  // namespace tallivar
