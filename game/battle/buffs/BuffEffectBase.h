#pragma once

#include <vector>

#include "engine/core/Object.h"

namespace tallivar {

class BuffEntity;
class BuffManager;
enum class CharacterStatusType;
template <class T>
class ModifierBase;

// An effect of a buff on the character that has it. Each buff has its own copies of its effects, so an effect can keep state between
// `OnAdd` and `OnRemove`. If a hook causes the removal of its own buff, `OnRemove` is called right after that hook has returned.
class BuffEffectBase : public Object {
public:
    // Evaluated once, when the buff is added. If one effect requires updates, all effects of the buff are updated.
    virtual bool RequiresUpdate() const { return false; }
    virtual float PreferredUpdateInterval() const { return 0; }

    virtual void OnAdd(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnRemove(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnLayerChanged(BuffManager& manager, BuffEntity& buff) {}
    // Called each time the buff is stacked, even if its layer doesn't change.
    virtual void OnRepeatAdd(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnUpdate(BuffManager& manager, BuffEntity& buff, float deltaTime) {}

    // The modifiers by which this effect currently changes an attribute.
    virtual bool IsAffectingStatus(CharacterStatusType statusType) const { return false; }
    virtual void CollectStatusModifiers(CharacterStatusType statusType, std::vector<const ModifierBase<float>*>& result) const {}

protected:
    static constexpr float BuffLowFrequencyUpdateInterval = 0.1f;
};

}  // namespace tallivar
