/*
 * Stands in for a randomly drawn prop. TryDraw picks a row of the random table, Reserve holds it
 * in the run's pool, and ChangeTo builds the matching enhancement and prop, either at once or
 * after a delay through the Switch coroutine. Uses are passed on to currentProp_, whose common
 * state is then copied to this prop. The reservation is committed only when the change has
 * succeeded, and the former row goes back to the pool after that. Dispose has to run at the end,
 * because it returns the last row and ends the wave subscription.
 */
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Routine.h"
#include "engine/render/Sprite.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/buffs/enhancements/effects/RuleEnhanceEffects.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/props/ActivePropBase.h"
#include "game/battle/skills/props/ActivePropDataManager.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/battle/skills/props/EnhanceTemplateEffect_AddActiveProp.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"
#include "game/common/Lists.h"
#include "game/common/Marks.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/state/progress/draws/RandomPoolTickets.h"

namespace tallivar {
namespace {

// Acts as another prop, which is drawn at random in each wave. While it is in use, one copy of the drawn item is missing from the run's
// draw pool.
class ActiveProp_RandomOtherProp final : public ActivePropBase {
public:
    static void Describe(Fields<ActiveProp_RandomOtherProp>& f) {
        f.Base<ActivePropBase>();
        f("randomTagID", &ActiveProp_RandomOtherProp::randomTagID_);
        f("excludeEnhanceIDs", &ActiveProp_RandomOtherProp::excludeEnhanceIDs_);
        f("randomizeOnInit", &ActiveProp_RandomOtherProp::randomizeOnInit_);
        f("randomizeOnWaveStart", &ActiveProp_RandomOtherProp::randomizeOnWaveStart_);
        f("allowRepeatCurrentProp", &ActiveProp_RandomOtherProp::allowRepeatCurrentProp_);
        f("switchDelay", &ActiveProp_RandomOtherProp::switchDelay_);
        f("switchDelayUIFX", &ActiveProp_RandomOtherProp::switchDelayUIFX_).Mark(EffectId);
    }

    void Init(CharacterTotalController& owner) override {
        ActivePropBase::Init(owner);
        // Stored only once, so a repeated Init can't replace it with an icon that was set later.
        if (!originIcon_) originIcon_ = icon;
        if (BattleSession* run = VSBattleManager::CurrentSession(); run && randomizeOnWaveStart_) {
            // The handler captures a bare `this`, so Dispose has to end the subscription.
            waveStarts_ = run->Wave->onWaveStart.Add([this] { RandomizeCurrentProp(); });
        }
        // Without this first draw there is no current prop until a wave starts, and UseProp
        // refuses until then.
        if (randomizeOnInit_) RandomizeCurrentProp();
    }

    void Dispose() override {
        // The subscription ends first, so that no wave start can draw again during the clean-up.
        waveStarts_.End();
        CancelPendingSwitch();
        // Has to come before ClearCurrentSelection, which resets the row id to -1. A row that was
        // only reserved isn't in current_; CancelPendingSwitch has already dropped its
        // reservation.
        if (current_.rowID > 0) RandomPoolManager::Instance()->ReturnConsume(current_.rowID);
        ClearCurrentSelection();
    }

    bool IsSwitchingCurrentEnhance() const override { return !pendingSwitch_.IsCompleted(); }

    // Asks both this prop and the drawn one. If none is drawn, the answer can still be true, and
    // UseProp handles that case itself.
    bool CheckCanUseByBuff(bool showTip) const override {
        if (!ActivePropBase::CheckCanUseByBuff(showTip)) return false;
        // The button only knows this prop, not the current one.
        const bool canUse = !currentProp_ || currentProp_->CheckCanUseByBuff(false);
        if (!canUse && showTip) RefusePress(Ref(this), MessageType::CurrentUnavailable);
        return canUse;
    }

    void UseProp() override {
        if (!CheckCanUseByBuff(true)) return;
        if (IsSwitchingCurrentEnhance() || !currentProp_) return RefusePress(Ref(this), MessageType::CurrentUnavailable);
        // This second pointer keeps the drawn prop alive while it acts, even if its use leads to
        // another draw and ClearCurrentSelection drops currentProp_.
        const std::shared_ptr<ActivePropBase> used = currentProp_;
        used->UseProp();
        // Reads currentProp_ again instead of `used`, because the use may have replaced or cleared
        // it.
        if (currentProp_) CopyCommonStateFrom(*currentProp_);
    }

private:
    // A row of the random table that can be drawn. The default row id of -1 stands for no
    // selection, which is why rows are only returned to the pool if their id is above 0.
    struct Candidate {
        int rowID = -1, enhanceID = 0;
        float weight = 0;
        float Odd() const { return weight; }
    };

    // ---- Drawing

    void RandomizeCurrentProp() {
        if (randomTagID_ < 1) return Log::Error("主动道具{0}没有配置有效的RandomTag ID", id);  // no valid random tag
        if (!TryDraw()) Log::Error("主动道具{0}没有可用的随机强化候选", id);                   // nothing to draw
    }

    bool TryDraw() {
        std::vector<Candidate> candidates = Candidates();
        // The current row is left out only if another one remains. With rows 7 and 9 and 7 in use,
        // only 9 is left; if 7 is the sole candidate, it may be drawn again.
        if (candidates.size() >= 2 && !allowRepeatCurrentProp_) {
            std::erase_if(candidates, [this](const Candidate& candidate) { return candidate.rowID == current_.rowID; });
        }
        if (candidates.empty()) return false;

        const Candidate pick = GetRandomByOdd(candidates);
        // A draw during the delay replaces the waiting one. Its reservation has to be dropped
        // before Reserve makes a new one.
        CancelPendingSwitch();
        // The current row needs no reservation, because the run already holds a copy of it.
        // ChangeTo then finds reservation_ empty and leaves the pool as it is.
        if (pick.rowID != current_.rowID && !Reserve(pick.rowID)) return false;
        if (switchDelay_ <= 0) return ChangeTo(pick);

        // During the delay the button shows the prop's own icon again. The former prop still
        // exists, but UseProp refuses to use it until the switch is over.
        icon = originIcon_;
        pendingSwitch_ =
            CoroutineManager::instance()->StartManagedCoroutine(Switch(this, pick), switchDelay_, ManagedCoroutineGroup::Battle);
        RefreshUI();
        if (!switchDelayUIFX_.empty())
            Visitor::EventCenter()->PostEvent(ACTIVEPROPSLOT_PLAY_FX, Ref<ActivePropBase>(this), switchDelayUIFX_);
        return true;
    }

    // Holds a copy of the row until the change is committed. On failure reservation_ is left
    // empty, so that ChangeTo can't commit it.
    bool Reserve(int rowID) {
        reservation_.emplace(RandomPoolManager::Instance()->BeginReservation(RandomPoolReservationSource::ActivePropChoice));
        if (!reservation_->Reserve(rowID)) reservation_.reset();
        return reservation_.has_value();
    }

    // Collects the rows that pass the pool, the tag's filters and the excluded ids, and whose
    // enhancement provides a prop that this one may become. Outside a run, or with an unknown tag,
    // the list is empty.
    std::vector<Candidate> Candidates() const {
        const RandomTagDataVO* tag = VSBattleManager::CurrentSession() ? VSShopController::GetRandomTagDataVOByID(randomTagID_) : nullptr;
        if (!tag) return {};

        std::vector<Candidate> candidates;
        for (const RandomStuffDataVO* row : RandomStuffDataCfg::Instance().ConfigList()) {
            if (row->Weight <= 0 || !RandomPoolManager::Instance()->CanRandom(row->id) || !tag->tagFilters.Evaluate(row->tags)) continue;
            if (ListContains(excludeEnhanceIDs_, row->enhanceID)) continue;
            const auto* enhance = dynamic_cast<AddEffectEnhanceTemplate*>(EnhanceTemplateManager::instance()->GetEnhance(row->enhanceID));
            if (enhance && MayBecome(PropIDOf(*enhance))) candidates.push_back({row->id, row->enhanceID, row->Weight});
        }
        return candidates;
    }

    // Returns the id of the prop that the enhancement provides, or 0.
    int PropIDOf(const AddEffectEnhanceTemplate& enhance) const {
        for (const AddEffectData& group : enhance.addEffectDatas) {
            if (!group.IsUnlock(total.Get(), enhance)) continue;
            for (const auto& effect : group.addEffects) {
                const auto* adding = dynamic_cast<EnhanceTemplateEffect_AddActiveProp*>(effect.get());
                if (adding && adding->activePropID >= 1) return adding->activePropID;
            }
        }
        return 0;
    }

    static bool MayBecome(int propID) {
        const auto prototype = GetData(ActivePropDataManager::instance()->activePropDic, propID);
        return prototype && !dynamic_cast<ActiveProp_RandomOtherProp*>(prototype.get());
    }

    // ---- Turning into the drawn prop

    static Routine Switch(Ref<ActiveProp_RandomOtherProp> self, Candidate pick) {
        // The prop may have been destroyed during the delay.
        if (!self) co_return;
        // Cleared before the change, so that the prop no longer counts as switching when ChangeTo
        // refreshes the UI.
        self->pendingSwitch_ = {};
        self->ChangeTo(pick);
    }

    bool ChangeTo(const Candidate& pick) {
        const auto enhance =
            std::dynamic_pointer_cast<AddEffectEnhanceTemplate>(EnhanceTemplateManager::instance()->CreateEnhanceInstance(pick.enhanceID));
        // The id is looked up again on the new instance, since the unlocked groups may have
        // changed during the delay.
        const int propID = enhance ? PropIDOf(*enhance) : 0;
        // All checks come before the old selection is cleared, so a failure leaves it untouched.
        // MayBecome also makes sure that GetActivePropByID finds a prototype below, where its
        // result is used without a null check.
        if (!total || !MayBecome(propID)) {
            // "The prop can't switch: the enhancement provides no usable prop."
            Log::Error("主动道具{0}随机切换失败，强化:{1}没有可用的主动道具效果", id, pick.enhanceID);
            reservation_.reset();
            return false;
        }

        // ClearCurrentSelection resets current_, but the former row is still needed for its return
        // to the pool.
        const int formerRowID = current_.rowID;
        ClearCurrentSelection();
        current_ = pick;
        currentEnhance_ = enhance;
        currentEnhance_->fromRandomStuffDataID = pick.rowID;
        SwitchRules(true);
        currentProp_ = ActivePropDataManager::instance()->GetActivePropByID(propID);
        // The enhancement is set before Init, so the prop can already refer to it there.
        currentProp_->SetEnhance(enhance.get());
        currentProp_->Init(*total);
        currentProp_->FillImmediateUseOnce();
        CopyCommonStateFrom(*currentProp_);

        // There is no reservation if the same row was drawn again. Its copy stays in use, and
        // returning it here would give the pool one copy too many.
        if (reservation_) CommitReservation(formerRowID);
        RefreshUI();
        return true;
    }

    // Expects current_ to hold the new row already. On the first draw formerRowID is -1, so
    // nothing is returned.
    void CommitReservation(int formerRowID) {
        RandomPoolManager& pool = *RandomPoolManager::Instance();
        reservation_->Commit();
        reservation_.reset();
        pool.CommitReservedOfferToOwned(current_.rowID);
        if (formerRowID > 0) pool.ReturnConsume(formerRowID);
    }

    // Switches the rules of the drawn enhancement on or off. Its other effects aren't used.
    void SwitchRules(bool on) const {
        for (const AddEffectData& group : currentEnhance_->addEffectDatas) {
            for (const auto& effect : group.addEffects) {
                if (!dynamic_cast<EnhanceTemplateEffect_AddAffixesEffect*>(effect.get())) continue;
                if (on) effect->Init(currentEnhance_.get(), total.Get());
                // An effect in a locked group is initialized but stays inactive. When switching
                // off, `on` is false and the unlock state doesn't matter.
                effect->SetActive(on && group.IsUnlock(total.Get(), *currentEnhance_));
            }
        }
    }

    void ClearCurrentSelection() {
        if (currentProp_) currentProp_->Dispose();
        // SwitchRules reads currentEnhance_, so the rules have to be switched off before the
        // pointer is cleared.
        if (currentEnhance_) SwitchRules(false);
        currentProp_ = nullptr;
        currentEnhance_ = nullptr;
        current_ = {};
        // Copying from a fresh ActivePropBase puts the common state back to its defaults.
        CopyCommonStateFrom(ActivePropBase());
    }

    void CancelPendingSwitch() {
        pendingSwitch_.Stop();
        reservation_.reset();
    }

    void RefreshUI() const {
        if (!total) return;
        if (total->activePropManager) total->activePropManager->onPropsChanged.Raise();
        // This prop may be held by a special attack instead of the list in the manager. That
        // button is bound again here, and only if it really holds this prop.
        HAtkSkillBase* const special = total->hAtkManager ? total->hAtkManager->hAtkBase.get() : nullptr;
        if (special && special->HeldProp() == this) BindSpecialAttackButton(*special);
    }

    int randomTagID_ = 0;
    std::vector<int> excludeEnhanceIDs_;
    bool randomizeOnInit_ = true, randomizeOnWaveStart_ = true, allowRepeatCurrentProp_ = false;
    float switchDelay_ = 0;
    std::string switchDelayUIFX_;

    Candidate current_;
    std::shared_ptr<ActivePropBase> currentProp_;
    std::shared_ptr<AddEffectEnhanceTemplate> currentEnhance_;
    ManagedCoroutine pendingSwitch_;
    std::optional<RandomPoolReservation> reservation_;
    AssetRef<Sprite> originIcon_;
    Subscription waveStarts_;
};
REGISTER(ActiveProp_RandomOtherProp);

}  // namespace
}  // namespace tallivar
