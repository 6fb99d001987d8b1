/*
 * Keeps the list of active buffs of a character and runs their whole life: adding, stacking,
 * updating and removing, with rule events and listeners told along the way. An add by id checks
 * immunity, raises the rule event, then either stacks onto a staying instance or appends a new
 * one, and announces the result. Effects and listeners may call back into the manager at nearly
 * any step, so functions that go on using a buff afterwards hold a `Busy`. A removed buff moves
 * from `entityList_` to `departed_` and is destroyed when the last `Busy` ends, which keeps
 * pointers held further up the call stack valid.
 */
#include "game/battle/buffs/BuffManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/BuffDataManager.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/Logger.h"
#include "game/common/SimplePool.h"
#include "game/devtools/stats/BattleRuntimeStats.h"

namespace tallivar {
namespace {

// The removal events pass no layer count, so their listeners see 0.
void RaiseBuffEvent(AffixesEffectTriggerType type, const BuffManager& manager, int buffID, int layerCount = 0) {
    RaiseAffixEvent(type, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = manager.total;
        event.modifyBuffID = buffID;
        event.modifyBuffLayer = layerCount;
    });
}

// Lets the tags of a buff be tested before an instance of it exists.
const BuffEntity* BuffPrototype(int buffID) { return BuffDataManager::instance()->Find(buffID); }

void SetOrigin(BuffEntity& entity, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance) {
    entity.caster = fromTotal;
    entity.FromEnhance = fromEnhance;
}

std::unique_ptr<BuffEntity> NewBuff(int buffID, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance) {
    std::unique_ptr<BuffEntity> entity = BuffDataManager::instance()->CreateBuffInstance(buffID);
    if (entity) SetOrigin(*entity, fromTotal, fromEnhance);
    return entity;
}

// Decides between stacking and a new instance. With `maxLayer` 3 and `canExitsRepeat`, a buff at 2
// layers is stacked on, but at 3 layers a second instance is needed. Without `canExitsRepeat` a
// full buff still counts as stackable, so adding it again goes to StackOn and creates no
// duplicate.
bool CanStackOn(const BuffEntity* active) { return active && !(active->canExitsRepeat && active->CurrentBufflayer() >= active->maxLayer); }

}  // namespace

// Defined here because destroying the `unique_ptr` lists needs the complete `BuffEntity`, which
// the header only declares.
BuffManager::BuffManager() = default;
BuffManager::~BuffManager() = default;

void BuffManager::Describe(Fields<BuffManager>& f) {
    f("enable", &BuffManager::enable_);
    f("timeScale", &BuffManager::timeScale);
}
REGISTER(BuffManager);

// Nested calls only lower the count. The buffs in `departed_` are destroyed when it reaches 0, as
// an outer function may still hold pointers to them.
BuffManager::Busy::~Busy() {
    if (--manager_.calls_ == 0) manager_.departed_.clear();
}

// ---- Adding

bool BuffManager::ShouldBlock(const BuffEntity* entity) const {
    const BattleObjectManager* hub = total ? total->battleObjectManager.Get() : nullptr;
    // A null entity, as for an id without a prototype, isn't blocked here. The callers deal with
    // it themselves.
    if (!entity || !hub) return false;
    return (entity->HasTag(BuffTag::Control) && hub->CanBlockControlBuff()) ||
           (entity->HasTag(BuffTag::EnemyDebuff) && hub->IsAllInvincible());
}

void BuffManager::AddBuff(int buffID, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance) {
    // A blocked buff raises neither rule event. ExertBuff tests this again, because rules that run
    // on the first event may have changed the character's immunity.
    if (ShouldBlock(BuffPrototype(buffID))) return;
    const Busy busy(*this);
    const Ref source(fromEnhance);  // a rule may remove the enhancement
    RaiseBuffEvent(AffixesEffectTriggerType::OnTotalPreAddBuff, *this, buffID, 1);
    ExertBuff(buffID, fromTotal, source.Get());
    RaiseBuffEvent(AffixesEffectTriggerType::OnTotalAddBuff, *this, buffID, 1);
}

BuffEntity* BuffManager::AddBuffLayer(int buffID, int layerCount, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance) {
    if (layerCount < 1 || ShouldBlock(BuffPrototype(buffID))) return nullptr;
    const Busy busy(*this);
    const Ref source(fromEnhance);
    RaiseBuffEvent(AffixesEffectTriggerType::OnTotalPreAddBuff, *this, buffID, layerCount);
    BuffEntity* result = ExertBuffLayer(buffID, layerCount, fromTotal, source.Get());
    RaiseBuffEvent(AffixesEffectTriggerType::OnTotalAddBuff, *this, buffID, layerCount);
    // A rule on the last event may have removed the buff. `busy` still keeps the object alive, so
    // it can be asked, but the caller must not get a pointer that dies on return.
    return result && !result->IsLeaving() ? result : nullptr;
}

// Adds the object as a separate instance even if the character already has this buff: neither
// CanStackOn nor CheckCanExert is consulted.
void BuffManager::AddBuff(std::unique_ptr<BuffEntity> entity) {
    if (!entity || ShouldBlock(entity.get())) return;
    const Busy busy(*this);
    BuffEntity& added = Append(std::move(entity));
    Announce(added, std::max(1, added.CurrentBufflayer()));
}

BuffEntity* BuffManager::ExertBuff(const BuffEntity& entity) {
    if (!enable_ || ShouldBlock(&entity) || !entity.CheckCanExert(*this)) return nullptr;
    const Busy busy(*this);
    if (BuffEntity* active = FindStaying(entity.buffID); CanStackOn(active)) return StackOn(*active, entity);

    if (Logger* logger = Logger::Instance()) logger->Log("未实现-新的Buff创建");  // "A new buff is created."
    BuffEntity& added = Append(entity.Create());
    return Announce(added, std::max(1, added.CurrentBufflayer()));
}

// Opens no `Busy` of its own, and neither does ExertBuffLayer. Callers must hold one, as AddBuff
// and AddBuffLayer do, or a buff removed by a listener could be destroyed while it's still in use
// here.
BuffEntity* BuffManager::ExertBuff(int buffID, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance) {
    if (!enable_ || ShouldBlock(BuffPrototype(buffID))) return nullptr;
    BuffEntity* active = FindStaying(buffID);
    if (active) SetOrigin(*active, fromTotal, fromEnhance);
    // No new instance is created for stacking. The active buff also serves as the incoming one, so
    // CommomInherit and Inherit must cope with two references to the same object.
    if (CanStackOn(active)) return StackOn(*active, *active);

    std::unique_ptr<BuffEntity> entity = NewBuff(buffID, fromTotal, fromEnhance);
    return entity ? Announce(Append(std::move(entity)), 1) : nullptr;
}

// Fills the first instance, and creates others for the remaining layers if the buff allows that. Only the last instance is reported.
BuffEntity* BuffManager::ExertBuffLayer(int buffID, int layerCount, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance) {
    if (!enable_ || ShouldBlock(BuffPrototype(buffID))) return nullptr;
    const Ref source(fromEnhance);
    // The lower limit of 1 guarantees progress: with a `maxLayer` of 0, the loop below would
    // otherwise create buffs without ever reducing `remaining`.
    const auto capOf = [](const BuffEntity& entity) { return std::max(1, entity.maxLayer); };
    int remaining = layerCount;
    BuffEntity* last = nullptr;

    if (BuffEntity* active = FindStaying(buffID)) {
        SetOrigin(*active, fromTotal, fromEnhance);
        // With `maxLayer` 5, 3 current layers and 4 requested, 2 are added here. If the buff can
        // repeat, the other 2 go to a new instance, otherwise they are lost. The inner limit of 0
        // keeps a buff that is already above its maximum from losing layers.
        const int added = std::min(remaining, std::max(0, capOf(*active) - active->CurrentBufflayer()));
        // A full buff that can't repeat still gets here with `added` 0, so that its effects learn
        // of the repeated add and it is reported. A full one that can repeat is left alone.
        if (added > 0 || !active->canExitsRepeat) {
            active->ChangeLayer(*this, active->CurrentBufflayer() + added);
            active->NotifyRepeatAdd(*this);
            last = active;
        }
        remaining = active->canExitsRepeat ? remaining - added : 0;
    }
    while (remaining > 0) {
        // Effects of the previous instance may have removed the enhancement, so it's fetched from
        // `source` again for each new buff.
        std::unique_ptr<BuffEntity> entity = NewBuff(buffID, fromTotal, source.Get());
        if (!entity) break;
        last = &Append(std::move(entity));
        const int layers = std::min(remaining, capOf(*last));
        // A prototype may start with more layers than requested, and keeps them: with 1 requested
        // and 3 from the start, it stays at 3.
        last->ChangeLayer(*this, std::max(layers, last->CurrentBufflayer()));
        remaining = last->canExitsRepeat ? remaining - layers : 0;
    }
    return last ? Announce(*last, layerCount) : nullptr;
}

BuffEntity* BuffManager::StackOn(BuffEntity& active, const BuffEntity& incoming) {
    active.CommomInherit(*this, incoming);
    // Since CanStackOn has let the buff through, Inherit runs only for a repeatable buff that was
    // below its maximum.
    if (active.canExitsRepeat) active.Inherit(*this, incoming);
    return Announce(active, 1);
}

BuffEntity& BuffManager::Append(std::unique_ptr<BuffEntity> entity) {
    // The buff joins the list before Enter, so code that runs there can already find or remove it.
    // The reference is to the object and not to its place in the list, so it survives growth of
    // the vector.
    BuffEntity& added = *entityList_.emplace_back(std::move(entity));
    added.Enter(*this);
    return added;
}

// Reports an added buff. If it has been removed again, that isn't reported any more, because listeners already know of the removal.
BuffEntity* BuffManager::Announce(BuffEntity& entity, int layerCount) {
    if (!entity.IsLeaving()) onBuffAdd.Raise(entity);
    // Tested again, because a listener of the first event may have removed the buff.
    if (!entity.IsLeaving()) onBuffAddWithLayer.Raise(entity, layerCount);
    return entity.IsLeaving() ? nullptr : &entity;
}

// ---- Removing

void BuffManager::Remove(BuffEntity& entity, Notice notice) {
    // Stops a second removal that is started from within the first, and ignores buffs that aren't
    // in this manager's list.
    if (entity.IsLeaving() || !HasBuffEntity(entity)) return;
    const Busy busy(*this);
    // Must be set before any event or Exit runs, so that nested calls to Remove return at once and
    // FindStaying no longer offers this buff for stacking.
    entity.isLeaving_ = true;
    if (notice == Notice::Before) RaiseBuffEvent(AffixesEffectTriggerType::OnPreTotalRemoveBuff, *this, entity.buffID);
    entity.Exit(*this);

    // Looked up only now, because the event and Exit may have added or removed other buffs and so
    // shifted positions. Moving the pointer to `departed_` keeps `entity` valid for the lines
    // below.
    const auto place = std::ranges::find(entityList_, &entity, &std::unique_ptr<BuffEntity>::get);
    departed_.push_back(std::move(*place));
    entityList_.erase(place);
    if (Logger* logger = Logger::Instance()) logger->Log(Format("成功移除BuffID为：{0}的", entity.buffID));  // "The buff was removed."
    onBuffRemove.Raise(entity);
    RaiseBuffEvent(AffixesEffectTriggerType::OnTotalRemoveBuff, *this, entity.buffID);
}

void BuffManager::RemoveEach(FunctionRef<bool(const BuffEntity&)> chosen, Notice notice) {
    const Busy busy(*this);
    const Scratch<BuffEntity*> leaving;
    // Choosing comes first and removing second, since Remove changes the list. A chosen buff that
    // disappears through the removal of another is skipped by Remove.
    for (const auto& entity : entityList_) {
        if (chosen(*entity)) leaving->push_back(entity.get());
    }
    for (BuffEntity* entity : leaving) Remove(*entity, notice);
}

void BuffManager::RemoveBuff(BuffEntity& entity) { Remove(entity, Notice::Before); }

void BuffManager::RemoveBuff(int buffID) {
    if (BuffEntity* entity = FindStaying(buffID)) RemoveBuff(*entity);
}

void BuffManager::RemoveBuffLayer(int buffID, int buffLayer) {
    const Busy busy(*this);
    const Scratch<BuffEntity*> instances, emptied;
    FindAllBuff(buffID, *instances);
    // With instances of 3 and 2 layers and `buffLayer` 4, the first is used up, which leaves 1,
    // and the second drops to 1 layer. `buffLayer` is then -1, which ends the loop.
    for (BuffEntity* entity : instances) {
        if (buffLayer < 1) break;
        // Changing an earlier instance may have triggered the removal of this one.
        if (entity->IsLeaving()) continue;
        const int layers = entity->CurrentBufflayer();
        if (buffLayer < layers) {
            entity->ChangeLayer(*this, layers - buffLayer);
        } else {
            emptied->push_back(entity);
        }
        buffLayer -= layers;
        if (!entity->IsLeaving()) onBuffLayerChanged.Raise(*entity);
    }
    // Removal waits until the layers have been distributed. Until then, a used-up buff stays in
    // the list with its old number of layers.
    for (BuffEntity* entity : emptied) RemoveBuff(*entity);
}

void BuffManager::RemoveAllBuff(int buffID) {
    if (Logger* logger = Logger::Instance(); logger && !HasBuffEntity(buffID)) {
        logger->Log(Format("没有找到BuffID为：{0}的Buff", buffID));  // "No buff with this id was found."
    }
    ClearBuff([&](const BuffEntity& entity) { return entity.buffID == buffID; });
}

void BuffManager::ClearBuff(FunctionRef<bool(const BuffEntity&)> canRemove) { RemoveEach(canRemove, Notice::None); }

void BuffManager::ClearBuff() {
    ClearBuff([](const BuffEntity&) { return true; });
}

void BuffManager::FinishBuff() {
    // Comes first, so that effects and rules that react to the removals can't add new buffs by id.
    // Buffs that stay aren't updated until SetEnable turns the manager on again.
    enable_ = false;
    RemoveEach([](const BuffEntity& entity) { return !entity.canDeadDispel; }, Notice::Before);
}

void BuffManager::OnDisabled() {
    // Being disabled isn't enough by itself: the buffs stay unless the character has a loan number
    // above 0 and is no longer active.
    if (!entityList_.empty() && total && total->LoanNumber() > 0 && !total->IAssetCache::IsActive()) ClearBuff();
}

// ---- Updating

void BuffManager::UpdateAction(float deltaTime) {
    if (!enable_ || entityList_.empty()) return;
    // With a scale of 0.5, a frame of 0.1 seconds counts as 0.05 for the buffs.
    deltaTime *= timeScale.FinalValue();
    BattleRuntimeStats::RecordBuffTick(static_cast<int>(entityList_.size()));

    const Busy busy(*this);
    const Scratch<BuffEntity*> ended;
    // Uses an index because TimeUpdate may change the list, which would invalidate iterators.
    // Buffs appended meanwhile are updated in the same pass. If B in A, B, C removes A, C moves to
    // index 1, so the index stays and C is next.
    for (size_t index = 0; index < entityList_.size();) {
        BuffEntity* entity = entityList_[index].get();
        if (entity->TimeUpdate(*this, deltaTime)) ended->push_back(entity);
        // If the buff was removed, the next one has already moved to this index.
        if (index < entityList_.size() && entityList_[index].get() == entity) ++index;
    }
    for (BuffEntity* entity : ended) RemoveBuff(*entity);
}

// ---- Finding buffs, attribute changes

BuffEntity* BuffManager::FindFirst(FunctionRef<bool(const BuffEntity&)> fits) const {
    const auto found = std::ranges::find_if(entityList_, [&](const auto& entity) { return fits(*entity); });
    return found == entityList_.end() ? nullptr : found->get();
}

// Also finds a buff that is just being removed, since it stays in the list until its Exit is done.
// FindStaying leaves such buffs out.
BuffEntity* BuffManager::FindBuff(int buffID) const {
    return FindFirst([&](const BuffEntity& entity) { return entity.buffID == buffID; });
}

BuffEntity* BuffManager::FindStaying(int buffID) const {
    return FindFirst([&](const BuffEntity& entity) { return entity.buffID == buffID && !entity.IsLeaving(); });
}

BuffEntity* BuffManager::FindBuffByTag(BuffTag tag) const {
    return FindFirst([&](const BuffEntity& entity) { return entity.HasTag(tag); });
}

BuffEntity* BuffManager::FindBuffByAnyTag(BuffTag tag) const {
    return FindFirst([&](const BuffEntity& entity) { return entity.HasAnyTag(tag); });
}

void BuffManager::FindAllBuff(int buffID, std::vector<BuffEntity*>& found) const {
    for (const auto& entity : entityList_) {
        if (entity->buffID == buffID) found.push_back(entity.get());
    }
}

bool BuffManager::HasBuffEntity(const BuffEntity& wanted) const {
    // Compares addresses, so another instance with the same id doesn't match.
    return FindFirst([&](const BuffEntity& entity) { return &entity == &wanted; });
}

const FloatNumeric* BuffManager::StatusOf(CharacterStatusType statusType) const {
    return total && total->status ? total->status->GetStatusByType(statusType) : nullptr;
}

bool BuffManager::HasTemporaryBuffAffectingStatus(CharacterStatusType statusType) const {
    return FindFirst(
        [&](const BuffEntity& entity) { return !entity.isEternal && !entity.isDebuff && entity.IsAffectingStatus(statusType); });
}

void BuffManager::CollectTemporaryBuffStatusModifiers(CharacterStatusType statusType, std::vector<const FloatModifier*>& result) const {
    for (const auto& entity : entityList_) {
        if (!entity->isEternal) entity->CollectStatusModifiers(statusType, result);
    }
}

float BuffManager::GetStatusValueWithoutTemporaryBuff(CharacterStatusType statusType) const {
    const FloatNumeric* numeric = StatusOf(statusType);
    if (!numeric) return 0;
    const Scratch<const FloatModifier*> temporary;
    CollectTemporaryBuffStatusModifiers(statusType, *temporary);
    // `numeric` works out the value as if the collected modifiers weren't there; the attribute
    // itself isn't changed.
    return temporary->empty() ? numeric->FinalValue() : numeric->ValueWithout(*temporary);
}

float BuffManager::GetTemporaryBuffStatusDelta(CharacterStatusType statusType) const {
    const FloatNumeric* numeric = StatusOf(statusType);
    // A final value of 120 against 100 without temporary buffs gives 20. If debuffs outweigh the
    // rest, the result is negative.
    return numeric ? numeric->FinalValue() - GetStatusValueWithoutTemporaryBuff(statusType) : 0;
}

}  // namespace tallivar
