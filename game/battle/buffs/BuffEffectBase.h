#pragma once

#include <vector>

#include "engine/core/Object.h"

namespace tallivar {

class BuffEntity;
class BuffManager;
enum class CharacterStatusType;
template <class T>
class ModifierBase;

// An effect of a buff on the character that has it. Each buff has its own copies of its effects, so an effect can store data between
// `OnAdd` and `OnRemove`. If one of these functions removes the buff, `OnRemove` is called right after that function has returned.
class BuffEffectBase : public Object {
public:
    // Whether the effect needs `OnUpdate`. This is checked once, when the buff is added. If one effect needs it, all effects of the buff
    // are updated.
    virtual bool RequiresUpdate() const { return false; }
    virtual float PreferredUpdateInterval() const { return 0; }

    virtual void OnAdd(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnRemove(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnLayerChanged(BuffManager& manager, BuffEntity& buff) {}
    // Called each time the buff is added again, even if it already has its maximum number of layers.
    virtual void OnRepeatAdd(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnUpdate(BuffManager& manager, BuffEntity& buff, float deltaTime) {}

    // IsAffectingStatus returns whether this effect currently changes an attribute. CollectStatusModifiers appends the modifiers with which
    // it does
    virtual bool IsAffectingStatus(CharacterStatusType statusType) const { return false; }
    virtual void CollectStatusModifiers(CharacterStatusType statusType, std::vector<const ModifierBase<float>*>& result) const {}

protected:
    static constexpr float BuffLowFrequencyUpdateInterval = 0.1f;
};

}  // namespace tallivar
