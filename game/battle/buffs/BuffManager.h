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

// Adds, updates and removes the buffs of a character. Effects, listeners and rules run during these calls and may also add or remove buffs.
// A removed buff stays in memory until the outermost call has returned.
class BuffManager : public ManagerBase {
public:
    BuffManager();
    ~BuffManager() override;
    static void Describe(Fields<BuffManager>& f);

    // While disabled, buffs aren't updated and nothing can be added by id, although the rule events for that are raised.
    bool Enable() const { return enable_; }
    void SetEnable(bool enable) { enable_ = enable; }
    FloatNumeric timeScale{1};

    // Adds a buff by its id, and raises `OnTotalPreAddBuff` before and `OnTotalAddBuff` after that. AddBuffLayer returns the last instance
    // that got layers, or null.
    void AddBuff(int buffID, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance = nullptr);
    BuffEntity* AddBuffLayer(int buffID, int layerCount, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance = nullptr);
    // Both add a prepared buff without rule events. AddBuff adds the object itself, even while the manager is disabled. ExertBuff adds a
    // layer to an existing buff, or otherwise a copy.
    void AddBuff(std::unique_ptr<BuffEntity> entity);
    BuffEntity* ExertBuff(const BuffEntity& entity);

    // Removes buffs, and raises `OnPreTotalRemoveBuff` before and `OnTotalRemoveBuff` after that. By id, the first instance is removed.
    // Layers are taken from the oldest instances first.
    void RemoveBuff(BuffEntity& entity);
    void RemoveBuff(int buffID);
    void RemoveBuffLayer(int buffID, int buffLayer);
    // Called when the character dies. Disables the manager and removes all buffs without `canDeadDispel`.
    void FinishBuff();
    // These functions raise only `OnTotalRemoveBuff`. Buffs that are added during the call aren't removed.
    void RemoveAllBuff(int buffID);
    void ClearBuff(FunctionRef<bool(const BuffEntity&)> canRemove);
    void ClearBuff();

    // In the order in which they were added. Don't add or remove buffs during a loop over this list.
    const std::vector<std::unique_ptr<BuffEntity>>& EntityList() const { return entityList_; }
    // Return the first match or null. `BuffEntity::HasTag` explains the tags.
    BuffEntity* FindBuff(int buffID) const;
    BuffEntity* FindBuffByTag(BuffTag tag) const;
    BuffEntity* FindBuffByAnyTag(BuffTag tag) const;
    // Appends all instances with this id.
    void FindAllBuff(int buffID, std::vector<BuffEntity*>& found) const;
    bool HasBuffEntity(int buffID) const { return FindBuff(buffID) != nullptr; }
    bool HasBuffEntity(const BuffEntity& entity) const;
    bool HasBuffTag(BuffTag tag) const { return FindBuffByTag(tag) != nullptr; }
    bool HasAnyBuffTag(BuffTag tag) const { return FindBuffByAnyTag(tag) != nullptr; }

    // The effect of all buffs that aren't eternal on an attribute. Only the first function ignores debuffs.
    bool HasTemporaryBuffAffectingStatus(CharacterStatusType statusType) const;
    void CollectTemporaryBuffStatusModifiers(CharacterStatusType statusType, std::vector<const FloatModifier*>& result) const;
    float GetStatusValueWithoutTemporaryBuff(CharacterStatusType statusType) const;
    float GetTemporaryBuffStatusDelta(CharacterStatusType statusType) const;

    void UpdateAction(float deltaTime) override;
    // Removes all buffs when the character returns to its pool.
    void OnDisabled() override;

    // A buff was added or stacked. The second event also has the number of layers that were requested.
    Event<BuffEntity&> onBuffAdd;
    Event<BuffEntity&, int> onBuffAddWithLayer;
    Event<BuffEntity&> onBuffRemove;
    // Raised only by `RemoveBuffLayer`.
    Event<BuffEntity&> onBuffLayerChanged;

private:
    friend BuffEntity;

    // Marks a running call of the manager. At the end of the outermost one, removed buffs are destroyed.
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
