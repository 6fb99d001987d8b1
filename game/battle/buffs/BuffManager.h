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

// Adds, updates and removes the buffs of a character. Effects, listeners and rules that run meanwhile may also add or remove buffs. A
// removed buff stays valid until the outermost call to the manager has returned.
class BuffManager : public ManagerBase {
public:
    BuffManager();
    ~BuffManager() override;
    static void Describe(Fields<BuffManager>& f);

    // While the manager is disabled, buffs aren't updated, and none can be added by its id. The rule events for adding a buff are still
    // raised.
    bool Enable() const { return enable_; }
    void SetEnable(bool enable) { enable_ = enable; }
    FloatNumeric timeScale{1};

    // Adds a buff by its id. Raises the rule event `OnTotalPreAddBuff` before that and `OnTotalAddBuff` after it. AddBuffLayer returns the
    // last buff that got layers, or null.
    void AddBuff(int buffID, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance = nullptr);
    BuffEntity* AddBuffLayer(int buffID, int layerCount, CharacterTotalController* fromTotal, BaseEnhanceTemplate* fromEnhance = nullptr);
    // Add a buff that was created by the caller, without raising rule events. AddBuff adds the object itself, even while the manager is
    // disabled. ExertBuff adds a layer if the character already has this buff, otherwise a copy.
    void AddBuff(std::unique_ptr<BuffEntity> entity);
    BuffEntity* ExertBuff(const BuffEntity& entity);

    // Remove a buff, and raise the rule events `OnPreTotalRemoveBuff` before that and `OnTotalRemoveBuff` after it. If the character has
    // several buffs with this id, RemoveBuff removes the first one, and RemoveBuffLayer begins with the oldest.
    void RemoveBuff(BuffEntity& entity);
    void RemoveBuff(int buffID);
    void RemoveBuffLayer(int buffID, int buffLayer);
    // Called when the character dies. Disables the manager, and removes all buffs except those with `canDeadDispel`. Despite its name, that
    // setting keeps a buff.
    void FinishBuff();
    // Remove several buffs at once. Only the rule event `OnTotalRemoveBuff` is raised. Buffs that are added during the call aren't removed.
    void RemoveAllBuff(int buffID);
    void ClearBuff(FunctionRef<bool(const BuffEntity&)> canRemove);
    void ClearBuff();

    // The character's buffs in the order in which they were added. Don't add or remove buffs during a loop over this list.
    const std::vector<std::unique_ptr<BuffEntity>>& EntityList() const { return entityList_; }
    // Return the first buff that matches, or null. `BuffEntity::HasTag` explains the tags.
    BuffEntity* FindBuff(int buffID) const;
    BuffEntity* FindBuffByTag(BuffTag tag) const;
    BuffEntity* FindBuffByAnyTag(BuffTag tag) const;
    // Appends all buffs with this id to the list.
    void FindAllBuff(int buffID, std::vector<BuffEntity*>& found) const;
    bool HasBuffEntity(int buffID) const { return FindBuff(buffID) != nullptr; }
    bool HasBuffEntity(const BuffEntity& entity) const;
    bool HasBuffTag(BuffTag tag) const { return FindBuffByTag(tag) != nullptr; }
    bool HasAnyBuffTag(BuffTag tag) const { return FindBuffByAnyTag(tag) != nullptr; }

    // How the buffs that end by themselves change an attribute. HasTemporaryBuffAffectingStatus ignores debuffs, while the other functions
    // include them.
    bool HasTemporaryBuffAffectingStatus(CharacterStatusType statusType) const;
    void CollectTemporaryBuffStatusModifiers(CharacterStatusType statusType, std::vector<const FloatModifier*>& result) const;
    float GetStatusValueWithoutTemporaryBuff(CharacterStatusType statusType) const;
    float GetTemporaryBuffStatusDelta(CharacterStatusType statusType) const;

    void UpdateAction(float deltaTime) override;
    // Removes all buffs when the character returns to its pool.
    void OnDisabled() override;

    // Raised when a buff was added or has got another layer. The second event also has the number of layers that were requested.
    Event<BuffEntity&> onBuffAdd;
    Event<BuffEntity&, int> onBuffAddWithLayer;
    Event<BuffEntity&> onBuffRemove;
    // Raised when `RemoveBuffLayer` has removed layers, but not for other changes of layers.
    Event<BuffEntity&> onBuffLayerChanged;

private:
    friend BuffEntity;

    // Exists during each call of the manager's functions. When the outermost call ends, removed buffs are destroyed.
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
