/*
 * Keeps rows of slots in step with the hero's buffs, and animates icons for buffs that come from
 * modules. Events only set a flag or queue an icon, and `OnLate` does the work, so several changes
 * in a frame cost one rebuild. A rebuild merges buffs with the same id into one slot. The battle
 * row rebuilds its slots before it starts the queued icons, because these look up the slot to fly
 * to.
 */
#include "game/ui/battle/hud/rows/BuffRows.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/BuffTag.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/tips/BuffInfoTipsShowManager.h"
#include "game/common/Lists.h"
#include "game/ui/battle/controls/CooldownFace.h"
#include "game/ui/battle/hud/rows/ComFlyBuffIcon.h"
#include "game/ui/battle/hud/rows/ListBattleModule.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ComBattleBuffSlot::Describe(Fields<ComBattleBuffSlot>& f) {
    f.Base<UIButton>();
    f("icon", &ComBattleBuffSlot::icon);
    f("maskLifeTime", &ComBattleBuffSlot::maskLifeTime);
    f("txtLayer", &ComBattleBuffSlot::txtLayer);
    f("ctrlDebuff", &ComBattleBuffSlot::ctrlDebuff);
}
REGISTER(ComBattleBuffSlot);

// Overwrites the totals of the previous rebuild. It has to run before `Add` for the same id, or
// old layers would be counted again.
void ComBattleBuffSlot::Refresh(const BuffEntity& buff) {
    data_.id = buff.buffID;
    data_.isEternal = buff.isEternal;
    data_.isWaveLifeTime = buff.IsWaveLifeTime;
    data_.minCurLifeTime = buff.CurrentTime();
    data_.maxLifeTime = buff.lifeTime;
    data_.totalLayer = buff.CurrentBufflayer();
    icon->SetSprite(buff.icon);
    // The flag serves as an index: 0 for a buff, 1 for a debuff.
    ctrlDebuff->SetSelectedIndex(buff.isDebuff);
    ShowLayersAndLife();
}

// Merges only the time and the layers. The icon, the flags and the full lifetime stay those of the
// first buff. For example, 2 layers with 5 seconds left and 3 layers with 3 seconds left show as 5
// layers and 3 seconds.
void ComBattleBuffSlot::Add(const BuffEntity& buff) {
    data_.minCurLifeTime = std::min(data_.minCurLifeTime, buff.CurrentTime());
    data_.totalLayer += buff.CurrentBufflayer();
    ShowLayersAndLife();
}

// The description is looked up when the tip is asked for. If there is no hero or the buff has
// ended, the tip still has the slot's last data.
BuffTip ComBattleBuffSlot::Tip() const {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    const BuffEntity* buff = hero ? hero->buffManager->FindBuff(data_.id) : nullptr;
    BuffTip tip = data_;
    if (buff) tip.describe = buff->Description();
    return tip;
}

// Counts down between rebuilds, which set the time again from the buffs. Reaching zero doesn't
// remove the slot: the next rebuild does that once the buff is no longer listed.
void ComBattleBuffSlot::OnUpdate(float deltaTime) {
    if (!RunsOut() || data_.minCurLifeTime <= 0) return;
    data_.minCurLifeTime -= deltaTime;
    ShowLayersAndLife();
}

void ComBattleBuffSlot::ShowLayersAndLife() {
    SetText(txtLayer, "{0}", data_.totalLayer);
    // `RunsOut` is true only for a lifetime above 0, which rules out a division by zero. Buffs
    // that don't run out show a full ring.
    SetSteppedFill(maskLifeTime, RunsOut() ? data_.minCurLifeTime / data_.maxLifeTime : 1);
}

void ComBattleBuffSlot::OnClick() {
    const TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    if (effects && effects->buffInfoTipsShow) effects->buffInfoTipsShow->Show(this);
}

// ---- Basic row

void ListStatusBuff::Describe(Fields<ListStatusBuff>& f) {
    f("battleBuffPerfab", &ListStatusBuff::battleBuffPerfab);
    f("requireAnyTags", &ListStatusBuff::requireAnyTags);
    f("excludeAnyTags", &ListStatusBuff::excludeAnyTags);
}
REGISTER(ListStatusBuff);

void ListStatusBuff::OnCreated() { Visitor::EventCenter()->AddListener(ON_BUFF_CHANGED, this, &ListStatusBuff::Refresh); }

ComBattleBuffSlot* ListStatusBuff::SlotOf(int buffID) const {
    for (const Ref<ComBattleBuffSlot>& slot : slots_.Taken()) {
        if (slot->BuffID() == buffID) return slot.Get();
    }
    return nullptr;
}

// `None` switches off the test in question. A buff with both a required and an excluded tag is
// hidden.
bool ListStatusBuff::Shows(const BuffEntity& buff) const {
    return buff.showInUI && (requireAnyTags == BuffTag::None || buff.HasAnyTag(requireAnyTags)) &&
           (excludeAnyTags == BuffTag::None || !buff.HasAnyTag(excludeAnyTags));
}

void ListStatusBuff::OnLate() {
    // The flag is cleared before the work, so a request made during the rebuild is kept for the
    // next frame.
    if (!std::exchange(refreshFlag_, false)) return;
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero) return slots_.ReturnAll();

    shownIds_.clear();
    for (const std::unique_ptr<BuffEntity>& buff : hero->buffManager->EntityList()) {
        if (!Shows(*buff)) continue;
        // A slot that already shows this id is used again, which is how it keeps its position.
        ComBattleBuffSlot* slot = SlotOf(buff->buffID);
        if (!slot) slot = &slots_.Take(battleBuffPerfab);
        // The first buff of an id resets the slot, and later ones add to it: the ids 7, 7, 9 lead
        // to `Refresh`, `Add`, `Refresh`. The id must therefore be recorded after this choice.
        ListContains(shownIds_, buff->buffID) ? slot->Add(*buff) : slot->Refresh(*buff);
        AddCE(shownIds_, buff->buffID);
    }
    // Goes backwards, so that returning a slot doesn't shift those still to be checked.
    for (size_t i = slots_.Taken().size(); i-- > 0;) {
        if (!ListContains(shownIds_, slots_.Taken()[i]->BuffID())) slots_.Return(slots_.Taken()[i]);
    }
}

// ---- Row in the battle view

void ListBattleBuff::Describe(Fields<ListBattleBuff>& f) {
    f.Base<ListStatusBuff>();
    f("modules", &ListBattleBuff::modules);
    f("flyIconPrefab", &ListBattleBuff::flyIconPrefab);
    f("stackedLifetime", &ListBattleBuff::stackedLifetime);
    f("stackedStep", &ListBattleBuff::stackedStep);
    f("stackedCycle", &ListBattleBuff::stackedCycle);
    f("stackedBaseOffset", &ListBattleBuff::stackedBaseOffset);
}
REGISTER(ListBattleBuff);

void ListBattleBuff::OnCreated() {
    // Without this call, the row wouldn't hear of changed buffs.
    ListStatusBuff::OnCreated();
    Visitor::EventCenter()->AddListener(ON_PLAYER_ADD_BUFF, this, &ListBattleBuff::OnPlayerAddBuff);
}

// Drops queued and flying icons, so that none of them appears when the row is enabled again.
void ListBattleBuff::OnDisabled() {
    pending_.clear();
    flyIcons_.ReturnAll();
}

// Ignores buffs whose module has no slot in `modules`. Additions of the same buff within a frame
// share one icon, and each counts as at least one layer: 2 layers and then 0 show as +3.
void ListBattleBuff::OnPlayerAddBuff(BuffEntity* buff, int addLayers) {
    ComBattleModule* module = IsActiveAndEnabled() && buff->showFlyIconAnim ? modules->SlotOf(buff->FromEnhance.Get()) : nullptr;
    if (!module) return;
    auto fly = std::ranges::find(pending_, buff->buffID, &PendingFly::buffID);
    if (fly == pending_.end()) fly = pending_.insert(fly, {buff->buffID, 0, module, buff->icon});
    fly->addLayers += std::max(addLayers, 1);
}

void ListBattleBuff::OnLate() {
    ListStatusBuff::OnLate();
    // Running icons advance before new ones are taken, so a new icon is first shown at its start.
    for (size_t i = flyIcons_.Taken().size(); i-- > 0;) {
        if (!flyIcons_.Taken()[i]->Advance(Time::Delta())) flyIcons_.Return(flyIcons_.Taken()[i]);
    }

    for (const PendingFly& fly : pending_) {
        if (!fly.module) continue;
        ComFlyBuffIcon& icon = flyIcons_.Take(flyIconPrefab);
        icon.Init(fly.icon, fly.addLayers);
        // There is no slot if the row's filter hides the buff, and the icon then floats above the
        // module.
        const ComBattleBuffSlot* slot = SlotOf(fly.buffID);
        slot ? icon.StartFly(fly.module->GetObject(), slot->GetObject())
             : icon.ShowStackedAt(fly.module->GetObject(), stackedLifetime, NextStackedOffset(*fly.module) + stackedBaseOffset);
    }
    pending_.clear();
}

// Consecutive icons above the same module have different offsets, so that they don't cover each other.
Vec2 ListBattleBuff::NextStackedOffset(ComBattleModule& module) const {
    const Vec2 places[] = {{0, 0}, {1, 0.3f}, {-1, 0.3f}, {0.8f, -0.1f}, {-0.8f, -0.1f}};
    // The counter belongs to the module and goes on across frames. With a cycle of 5, the sixth
    // icon is back at the first place. A longer cycle repeats the fifth place for its remaining
    // icons, and a cycle below 1 counts as 1, which avoids a modulo by zero. With a step of 12,
    // the second place is (12, 3.6).
    return places[std::min(module.floatedIcons++ % std::max(stackedCycle, 1), 4)] * stackedStep;
}

}  // namespace tallivar
