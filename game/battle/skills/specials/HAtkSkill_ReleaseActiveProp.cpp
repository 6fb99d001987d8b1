/*
 * Works in two phases, told apart by whether `currentActiveProp_` is null. At first a press
 * releases an ability, and the cast that follows draws offers and shows them to the player. The
 * chosen enhancement comes back through `SetActivePropEnhance`, which finds or creates its prop
 * and hands it to `SetActiveProp`. From then on a press uses the prop, and through `HeldProp` the
 * base class also takes price, charges and cooldown from it.
 */
#include "game/battle/skills/specials/HAtkSkill_ReleaseActiveProp.h"

#include <ranges>

#include "engine/core/fields/Fields.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/props/ActivePropDataManager.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/battle/skills/props/EnhanceTemplateEffect_AddActiveProp.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/RewardUIParams.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/state/progress/draws/RandomPoolTickets.h"

namespace tallivar {

void HAtkSkill_ReleaseActiveProp::Describe(Fields<HAtkSkill_ReleaseActiveProp>& f) {
    f.Base<HAtkSkillBase>();
    f("switchShapeSkillName", &HAtkSkill_ReleaseActiveProp::switchShapeSkillName);
    f("randomPool", &HAtkSkill_ReleaseActiveProp::randomPool);
    f("num", &HAtkSkill_ReleaseActiveProp::num);
}
REGISTER(HAtkSkill_ReleaseActiveProp);

void HAtkSkill_ReleaseActiveProp::Init(CharacterTotalController& owner) {
    HAtkSkillBase::Init(owner);
    // Disposes a prop that is still held, so the skill starts in its first phase again.
    SetActiveProp(nullptr);
}

std::string_view HAtkSkill_ReleaseActiveProp::InterruptAnimatorStateName() const {
    // With a prop the name is empty, so using it doesn't interrupt the hero's attack.
    return currentActiveProp_ ? std::string_view() : switchShapeSkillName;
}

void HAtkSkill_ReleaseActiveProp::ReleaseStart() {
    if (!currentActiveProp_) {
        // This phase doesn't call `UseSkill`, so the press spends neither a charge nor tokens.
        ReleaseAbility(switchShapeSkillName);
    } else if (currentActiveProp_->IsSwitchingCurrentEnhance()) {
        // Returns early so that a refused press doesn't raise the release event.
        return RefusePress(Ref(this), MessageType::CurrentUnavailable);
    } else {
        currentActiveProp_->UseProp();
        // The prop is used at the press, so the time for `CastCDPercent` is taken here. The base
        // version is named because the override also deals with the choice of props.
        HAtkSkillBase::ReleaseEnd();
    }
    RaiseReleased();
}

void HAtkSkill_ReleaseActiveProp::ReleaseEnd() {
    HAtkSkillBase::ReleaseEnd();
    BattleSession* const run = VSBattleManager::CurrentSession();
    // As long as no prop has been set, each cast during a run draws and shows a new choice.
    if (currentActiveProp_ || !run) return;

    const auto choice = std::make_shared<ActivePropReplaceAgentSkillShowUIParam>();
    choice->enhanceTemplateList = DrawOffers();
    run->UIShowEffect->Show(choice);
}

std::vector<std::shared_ptr<BaseEnhanceTemplate>> HAtkSkill_ReleaseActiveProp::DrawOffers() const {
    // Starts with what the shop offers and is passed to each draw and reservation below, so that
    // these can take the earlier offers into account.
    DrawCounts onOffer = EnhanceUtility::ShopOfferCounts();
    RandomPoolOfferContext ticket = RandomPoolManager::Instance()->BeginOfferContext(RandomPoolReservationSource::ActivePropChoice);
    const auto pickFrom = [&](const RandomTagDataVO* tag) -> const RandomStuffDataVO* {
        const RandomStuffDataVO* row = VSShopController::GetRandomStuffDataByRandomTagDataVO(tag, onOffer);
        // A row that can't be reserved counts as not drawn, which lets the next source have its
        // turn.
        return row && ticket.Reserve(row->id, &onOffer) ? row : nullptr;
    };

    std::vector<std::shared_ptr<BaseEnhanceTemplate>> offers;
    for (int offer = 0; offer < num; ++offer) {
        // Three sources are tried in order: the skill's own pool, the fallback tag, and finally
        // any row that can be reserved. The last one reserves by itself and therefore doesn't go
        // through `pickFrom`. A round that finds nothing is skipped, so with `num` 3 and one empty
        // round there are 2 offers.
        const RandomStuffDataVO* row = pickFrom(VSShopController::GetRandomTagDataVOByID(randomPool));
        if (!row) row = pickFrom(EnhanceUtility::FallbackTagData());
        if (int anyID = 0; !row && ticket.TryReserveRandom(&onOffer, anyID)) row = RandomStuffDataCfg::Instance().GetData(anyID);
        if (auto enhance = row ? EnhanceUtility::CreateFromRow(*row) : nullptr) offers.push_back(std::move(enhance));
    }
    ticket.Commit();
    return offers;
}

void HAtkSkill_ReleaseActiveProp::SetActivePropEnhance(std::shared_ptr<BaseEnhanceTemplate> enhance) {
    if (!Total() || !Total()->enhanceManager) return;
    // Comes before the search for the prop, because joining is what can put it among the owner's
    // props. An enhancement without a prop is still joined, but leaves the button as it was.
    Total()->enhanceManager->TryJoinExtraEnhance(enhance);

    auto* const carrier = dynamic_cast<AddEffectEnhanceTemplate*>(enhance.get());
    if (!carrier) return;
    const auto effects = carrier->EffectsOf<EnhanceTemplateEffect_AddActiveProp>();
    if (effects.empty()) return;
    const int propID = effects.front()->activePropID;

    // Adding the enhancement has also added the prop to the owner's props, if there was room. It is taken from there.
    if (ActivePropManager* bar = Total()->activePropManager.Get()) {
        // Searched from the end, so if several props have the same id, the last one in the list is
        // taken.
        for (const ActivePropManager::Prop& prop : bar->ActivePropList() | std::views::reverse) {
            if (prop->id == propID) return SetActiveProp(bar->DetachActiveProp(prop.get()), false);
        }
    }
    if (const auto prop = ActivePropDataManager::instance()->GetActivePropByID(propID)) {
        // Reached when the owner's props don't contain it. The new prop is linked to its
        // enhancement before `SetActiveProp` initialises it.
        prop->SetEnhance(carrier);
        SetActiveProp(prop);
    }
}

void HAtkSkill_ReleaseActiveProp::SetActiveProp(int propID) { SetActiveProp(ActivePropDataManager::instance()->GetActivePropByID(propID)); }

void HAtkSkill_ReleaseActiveProp::SetActiveProp(std::shared_ptr<ActivePropBase> prop, bool needInit) {
    // The comparison keeps a prop alive when it is set a second time.
    if (currentActiveProp_ && currentActiveProp_ != prop) currentActiveProp_->Dispose();
    currentActiveProp_ = std::move(prop);
    if (!currentActiveProp_) return;
    // Needs the owner, so `Init` of this skill must have run before. The button is bound last,
    // when the prop is ready for use.
    if (needInit) currentActiveProp_->Init(*Total());
    BindSpecialAttackButton(*this);
}

}  // namespace tallivar
