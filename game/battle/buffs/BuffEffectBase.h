#pragma once

#include <vector>

#include "engine/core/Object.h"

namespace tallivar {

class BuffEntity;
class BuffManager;
enum class CharacterStatusType;
template <class T>
class ModifierBase;

// One thing that a buff does to its bearer. Each buff has its own copies, so an effect may keep state from `OnAdd` to `OnRemove`.
// A hook may cause its own buff to be removed: `OnRemove` then follows as soon as that hook has returned.
class BuffEffectBase : public Object {
public:
    // Read once, when the buff enters. If one effect asks for updates, all effects of that buff get them.
    virtual bool RequiresUpdate() const { return false; }
    virtual float PreferredUpdateInterval() const { return 0; }

    virtual void OnAdd(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnRemove(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnLayerChanged(BuffManager& manager, BuffEntity& buff) {}
    // At every addition that stacks onto the buff, whether or not the layer changes.
    virtual void OnRepeatAdd(BuffManager& manager, BuffEntity& buff) {}
    virtual void OnUpdate(BuffManager& manager, BuffEntity& buff, float deltaTime) {}

    // The modifiers through which it changes that attribute right now.
    virtual bool IsAffectingStatus(CharacterStatusType statusType) const { return false; }
    virtual void CollectStatusModifiers(CharacterStatusType statusType, std::vector<const ModifierBase<float>*>& result) const {}

protected:
    static constexpr float BuffLowFrequencyUpdateInterval = 0.1f;
};

}  // namespace tallivar
