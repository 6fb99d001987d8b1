#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/FunctionRef.h"
#include "game/battle/buffs/BuffTag.h"
#include "game/battle/character/ManagerBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

class BaseEnhanceTemplate;
class BuffEntity;
enum class CharacterStatusType;

// A character's buffs, and the only way in which they come and go. Effects, listeners and rules run inside these calls and may add or
// remove buffs themselves; a buff that has left stays in memory until the outermost call returns.
class BuffManager : public ManagerBase {
public:
    BuffManager();
    ~BuffManager() override;
    static void Describe(Fields<BuffManager>& f);

    // While it is off, buffs stand still and additions by id are lost, though their rule events are raised.
    bool Enable() const { return enable_; }
    void SetEnable(bool enable) { enable_ = enable; }
    FloatNumeric timeScale{1};

    // Adding by id, between the rule events `OnTotalPreAddBuff` and `OnTotalAddBuff`. The answer is the instance that was announced.
    void AddBuff(int buffID, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance = nullptr);
    BuffEntity* AddBuffLayer(int buffID, int layerCount, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance = nullptr);
    // Adding a prepared buff, without rule events: that very object, even while the manager is off; or one more layer, else a copy.
    void AddBuff(std::unique_ptr<BuffEntity> entity);
    BuffEntity* ExertBuff(const BuffEntity& entity);

    // Removing, between `OnPreTotalRemoveBuff` and `OnTotalRemoveBuff`. By id it takes the first instance; layers come off the oldest
    // first.
    void RemoveBuff(BuffEntity& entity);
    void RemoveBuff(int buffID);
    void RemoveBuffLayer(int buffID, int buffLayer);
    // Death: switches the manager off, and removes all but those with `canDeadDispel`.
    void FinishBuff();
    // These raise only `OnTotalRemoveBuff`. What is added meanwhile stays.
    void RemoveAllBuff(int buffID);
    void ClearBuff(FunctionRef<bool(const BuffEntity&)> canRemove);
    void ClearBuff();

    // In the order of adding. Don't add or remove while walking it.
    const std::vector<std::unique_ptr<BuffEntity>>& EntityList() const { return entityList_; }
    // The first that fits, or null. For the tags see `BuffEntity::HasTag`.
    BuffEntity* FindBuff(int buffID) const;
    BuffEntity* FindBuffByTag(BuffTag tag) const;
    BuffEntity* FindBuffByAnyTag(BuffTag tag) const;
    // Appends every instance of that id.
    void FindAllBuff(int buffID, std::vector<BuffEntity*>& found) const;
    bool HasBuffEntity(int buffID) const { return FindBuff(buffID) != nullptr; }
    bool HasBuffEntity(const BuffEntity& entity) const;
    bool HasBuffTag(BuffTag tag) const { return FindBuffByTag(tag) != nullptr; }
    bool HasAnyBuffTag(BuffTag tag) const { return FindBuffByAnyTag(tag) != nullptr; }

    // What the buffs that are not eternal do to an attribute. Only the first of these leaves out debuffs.
    bool HasTemporaryBuffAffectingStatus(CharacterStatusType statusType) const;
    void CollectTemporaryBuffStatusModifiers(CharacterStatusType statusType, std::vector<const FloatModifier*>& result) const;
    float GetStatusValueWithoutTemporaryBuff(CharacterStatusType statusType) const;
    float GetTemporaryBuffStatusDelta(CharacterStatusType statusType) const;

    void UpdateAction(float deltaTime) override;
    // A character that goes back to its pool loses all its buffs.
    void OnDisabled() override;

    // A buff was added or stacked on; the second also tells the layers that were asked for.
    Event<BuffEntity&> onBuffAdd;
    Event<BuffEntity&, int> onBuffAddWithLayer;
    Event<BuffEntity&> onBuffRemove;
    // Only `RemoveBuffLayer` raises this.
    Event<BuffEntity&> onBuffLayerChanged;

private:
    friend BuffEntity;

    // Marks a call that is under way. When the outermost ends, the buffs that have left are destroyed.
    class Busy {
    public:
        explicit Busy(BuffManager& manager) : manager_(manager) { ++manager.calls_; }
        ~Busy();

    private:
        BuffManager& manager_;
    };
    enum class Notice { None, Before };

    bool ShouldBlock(const BuffEntity* entity) const;
    BuffEntity* FindStaying(int buffID) const;
    BuffEntity* ExertBuff(int buffID, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance);
    BuffEntity* ExertBuffLayer(int buffID, int layerCount, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance);
    BuffEntity* StackOn(BuffEntity& active, const BuffEntity& incoming);
    BuffEntity& Append(std::unique_ptr<BuffEntity> entity);
    BuffEntity* Announce(BuffEntity& entity, int layerCount);
    void Remove(BuffEntity& entity, Notice notice);
    void RemoveEach(FunctionRef<bool(const BuffEntity&)> chosen, Notice notice);
    BuffEntity* FindFirst(FunctionRef<bool(const BuffEntity&)> fits) const;
    const FloatNumeric* StatusOf(CharacterStatusType statusType) const;

    bool enable_ = true;
    int calls_ = 0;
    std::vector<std::unique_ptr<BuffEntity>> entityList_, departed_;
};

}  // namespace tallivar
