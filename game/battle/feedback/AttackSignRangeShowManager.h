#pragma once

#include <memory>

#include "engine/core/fields/Asset.h"
#include "game/assets/Loan.h"
#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/presentation/signs/RangeSign.h"

namespace tallivar {

class AssetPool;
class Template;

// Shows warnings on the ground where an attack will hit. They are objects in the world. Their time is paused with
// the run, and they are removed when the coroutines of the battle are stopped.
class AttackSignRangeShowManager : public EffectShowManagerBase {
public:
    static constexpr Colour warningColour = Colour::Hex(0xff5a24);

    AttackSignRangeShowManager();
    ~AttackSignRangeShowManager() override;

    // Show a warning in the shape of a lane or a circle. A lane begins at `position` and runs along the x axis of `rotation`. The result is
    // null if the game's settings have no template for the shape. Store it as a `Loan` to rotate the warning, to set its times or to hide
    // it
    RangeSignLine* ShowSignLine(Vec3 position, float length, float width, float lifeTime, Quat rotation, Colour colour = warningColour);
    RangeSignCircle* ShowSignCircle(Vec3 centre, float radius, float lifeTime, Colour colour = warningColour);
    // Has no effect, because there are no warnings in the shape of a box.
    void ShowSignBox(Vec3 position, const Bounds& bounds, float time, Quat rotation) {}
    // Removes a warning before its time is over. Null is ignored.
    void HideSign(RangeSign* sign);

    // Removes the warnings in the shape of a sector. All others end with the coroutines of the battle.
    void Restart() override;

    int ShownCount() const;
    // Prepares the shader that all warnings use, so that the first one doesn't cause a delay.
    void WarmupVisualAssets();

private:
    template <class Sign>
    Sign* Show(std::unique_ptr<AssetPool>& pool, const AssetRef<Template>& original, Vec3 position, float lifeTime, Colour colour);

    std::unique_ptr<AssetPool> linePool_, circlePool_;
};

}  // namespace tallivar
