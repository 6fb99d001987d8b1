#pragma once

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Sets its rectangle to the size of the root canvas, plus a margin, whatever its parent: for backdrops inside a safe area.
class FullSizeFitter : public BaseObject {
public:
    enum class Condition { onStart, onEnable, onUpdate };

    Condition excuteCondition = Condition::onUpdate;
    float expandX = 0, expandY = 0;

    void UpdateSize();

    void OnEnabled() override { UpdateSizeOn(Condition::onEnable); }
    void OnFrame() override { UpdateSizeOn(Condition::onUpdate); }
    static void Describe(Fields<FullSizeFitter>& f);

protected:
    void OnStart() override { UpdateSizeOn(Condition::onStart); }

private:
    void UpdateSizeOn(Condition moment) {
        if (moment == excuteCondition) UpdateSize();
    }
};
ENUM_NAMES(FullSizeFitter::Condition, onStart, onEnable, onUpdate);

}  // namespace tallivar
