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

// A buff on a character. It is a copy of a prototype from content/buffs, with its own caster, remaining time and number of layers, that is,
// how often it is stacked. It belongs to the `BuffManager` to which it was added.
class BuffEntity : public Object {
public:
    BuffEntity();
    BuffEntity(const BuffEntity&) = delete;
    ~BuffEntity() override;

    static void Describe(Fields<BuffEntity>& f);
    // Returns a copy of the buff with the settings of its file, the number of layers, the caster, and the enhancement from which it comes.
    std::unique_ptr<BuffEntity> Create() const;

    // The id of the buff, and what the player sees of it
    int buffID = 0;
    bool showInUI = false, showFlyIconAnim = false;
    AssetRef<Sprite> icon;
    std::string fxPair;  // effect that plays as long as the buff lasts
    bool attachToFxManager = false;
    std::string pointName;

    // How long the buff lasts. An eternal buff doesn't end by itself
    bool isEternal = false;
    bool canDeadDispel = false;  // if true, the buff stays when the character dies
    bool IsWaveLifeTime = false;
    float lifeTime = 0;  // seconds until the buff ends; if negative, it doesn't end and its effects aren't updated
    int waveLifeTime = 0;

    // The kind of the buff, its layers and its effects
    bool isDebuff = false;
    BuffTag buffTags = BuffTag::None;
    int maxLayer = 1;
    bool canExitsRepeat = false;     // if the buff has all its layers, adding it again creates a second buff
    float effectUpdateInterval = 0;  // seconds between updates of the effects; if 0, the effects determine it
    std::vector<std::unique_ptr<BuffEffectBase>> listBuffEffect;

    // The character and the enhancement that the buff comes from
    Ref<CharacterTotalController> caster;
    Ref<BaseEnhanceTemplate> FromEnhance;

    // The buff's entry in the buff table, and its texts in the player's language
    const BuffVO* Define() const;
    virtual std::string Name() const;
    virtual std::string Description() const;

    // How often the buff is stacked: its number of layers. The setter doesn't notify the effects, and is meant for a buff that hasn't been
    // added yet.
    int CurrentBufflayer() const { return layer_; }
    void SetCurrentBufflayer(int layer) { layer_ = layer; }

    // The remaining time in seconds, or in waves if `IsWaveLifeTime` is true. RefreshTime sets it. If `time` is 0, the buff gets the full
    // duration from its file.
    float CurrentTime() const;
    void RefreshTime(float time);

    // Whether the buff has all of the tags, or any of them. With `None` both return whether it has no tags.
    bool HasTag(BuffTag tag) const { return tag == BuffTag::None ? buffTags == tag : (buffTags & tag) == tag; }
    bool HasAnyTag(BuffTag tag) const { return tag == BuffTag::None ? buffTags == tag : (buffTags & tag) != BuffTag::None; }
    void AddTag(BuffTag tag) { buffTags = buffTags | tag; }
    void RemoveTag(BuffTag tag) { buffTags = buffTags & ~tag; }

    bool IsAffectingStatus(CharacterStatusType statusType) const;
    void CollectStatusModifiers(CharacterStatusType statusType, std::vector<const ModifierBase<float>*>& result) const;

    // Whether the buff is being removed. From then on it can't get layers or be removed again.
    bool IsLeaving() const { return isLeaving_; }

    // Runs code that belongs to an effect of this buff, such as a listener. If that code removes the buff, the buff is only destroyed after
    // `work` has returned.
    void RunAsHook(BuffManager& manager, FunctionRef<void()> work);

protected:
    friend BuffManager;

    // Called by the `BuffManager`. CheckCanExert returns whether the buff can be added, and TimeUpdate whether it has ended.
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

    size_t addedEffects_ = 0;  // number of effects that have received `OnAdd` and still need `OnRemove`
    int runningHooks_ = 0;
    bool isLeaving_ = false, hasExited_ = false;
    std::vector<Loan<FXBase>> fxBaseList_;
};

// A buff that combines several other buffs. Runs use it for drinks.
class CustomBuffEntity : public BuffEntity {
public:
    static void Describe(Fields<CustomBuffEntity>& f);
    // The buff's own description, followed by those of the buffs in `subBuffEntity`, one per line.
    std::string Description() const override;

    std::vector<int> subBuffEntity;
};

}  // namespace tallivar
