#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/Asset.h"
#include "game/assets/Loan.h"
#include "game/battle/buffs/BuffEffectBase.h"
#include "game/battle/buffs/BuffTag.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;
class FXBase;
class Sprite;
struct BuffVO;

// One buff on one character: what its file in content/buffs says, and its layer, caster and remaining time.
// It is a copy of a prototype, and belongs to the `BuffManager` that it was added to.
class BuffEntity : public Object {
public:
    BuffEntity();
    BuffEntity(const BuffEntity&) = delete;
    ~BuffEntity() override;

    static void Describe(Fields<BuffEntity>& f);
    // A copy of the authored fields, with this one's layer, caster and source.
    std::unique_ptr<BuffEntity> Create() const;

    // How it is shown
    int buffID = 0;
    bool showInUI = false, showFlyIconAnim = false;
    AssetRef<Sprite> icon;
    std::string fxPair;  // the effect that plays while it lasts
    bool attachToFxManager = false;
    std::string pointName;

    // How long it lasts
    bool isEternal = false;
    bool canDeadDispel = false;  // true means that it stays when its bearer dies
    bool IsWaveLifeTime = false;
    float lifeTime = 0;  // negative: endless, and its effects get no updates
    int waveLifeTime = 0;

    // What it is and does
    bool isDebuff = false;
    BuffTag buffTags = BuffTag::None;
    int maxLayer = 1;
    bool canExitsRepeat = false;     // once it is full, a further addition opens another instance
    float effectUpdateInterval = 0;  // 0 leaves it to the effects
    std::vector<std::unique_ptr<BuffEffectBase>> listBuffEffect;

    // Who gave it
    Ref<CharacterTotalController> caster;
    Ref<BaseEnhanceTemplate> FromEnhance;

    // Its row, and the words there in the player's language
    const BuffVO* Define() const;
    virtual std::string Name() const;
    virtual std::string Description() const;

    // The setter tells no effect: it is for a buff that is being prepared.
    int CurrentBufflayer() const { return layer_; }
    void SetCurrentBufflayer(int layer) { layer_ = layer; }

    // What is left of its life, in seconds or waves; and a restart with so much, or for 0 with the authored lifetime.
    float CurrentTime() const;
    void RefreshTime(float time);

    // All of the tags, or any of them. For `None` both ask whether it has no tags.
    bool HasTag(BuffTag tag) const { return tag == BuffTag::None ? buffTags == tag : (buffTags & tag) == tag; }
    bool HasAnyTag(BuffTag tag) const { return tag == BuffTag::None ? buffTags == tag : (buffTags & tag) != BuffTag::None; }
    void AddTag(BuffTag tag) { buffTags = buffTags | tag; }
    void RemoveTag(BuffTag tag) { buffTags = buffTags & ~tag; }

    bool IsAffectingStatus(CharacterStatusType statusType) const;
    void CollectStatusModifiers(CharacterStatusType statusType, std::vector<const ModifierBase<float>*>& result) const;

    // True from the moment its removal begins. It can't be stacked on or removed again then.
    bool IsLeaving() const { return isLeaving_; }

    // For an effect that works outside its hooks, in a listener: the buff outlives `work`, and its `OnRemove` waits for it.
    void RunAsHook(BuffManager& manager, FunctionRef<void()> work);

protected:
    friend BuffManager;

    // The manager's steps. `TimeUpdate` answers whether the buff has ended.
    virtual bool CheckCanExert(const BuffManager& manager) const { return true; }
    virtual void Enter(BuffManager& manager);
    virtual void Inherit(BuffManager& manager, const BuffEntity& incoming);
    virtual bool TimeUpdate(BuffManager& manager, float deltaTime);
    virtual void Exit(BuffManager& manager);

private:
    void CommomInherit(BuffManager& manager, const BuffEntity& incoming);
    void ChangeLayer(BuffManager& manager, int layer);
    void NotifyRepeatAdd(BuffManager& manager);
    void RefreshInheritTime();
    void RefreshEffectUpdateSchedule();
    void UpdateEffectsByInterval(BuffManager& manager, float deltaTime);
    void TellEffects(BuffManager& manager, FunctionRef<void(BuffEffectBase&)> hook);
    BuffEffectBase* EffectAt(size_t index) const;
    void Withdraw(BuffManager& manager);
    void ReleaseFx(CharacterTotalController& total);
    void EndFx();

    int layer_ = 1;
    float currentTime_ = 0;
    int initWaveLifeTime_ = 0;

    bool hasUpdatableEffects_ = false;
    float updateInterval_ = 0, updateElapsed_ = 0;

    size_t addedEffects_ = 0;  // so many have had `OnAdd` and are owed `OnRemove`
    int runningHooks_ = 0;
    bool isLeaving_ = false, hasExited_ = false;
    std::vector<Loan<FXBase>> fxBaseList_;
};

// A buff that is put together from several prototypes, as a run does with the drinks.
class CustomBuffEntity : public BuffEntity {
public:
    static void Describe(Fields<CustomBuffEntity>& f);
    // Its own line, and one for each of the others.
    std::string Description() const override;

    std::vector<int> subBuffEntity;
};

}  // namespace tallivar
