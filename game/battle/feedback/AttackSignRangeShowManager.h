#pragma once

#include <memory>

#include "engine/core/fields/Asset.h"
#include "game/assets/Loan.h"
#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/presentation/signs/RangeSign.h"

namespace tallivar {

class AssetPool;
class Template;

// Marks on the ground where a blow will land. Its layer is an object in the world. A sign's time stands still while the run is paused,
// and all signs go when the routines of the battle are stopped.
class AttackSignRangeShowManager : public EffectShowManagerBase {
public:
    static constexpr Colour warningColour = Colour::Hex(0xff5a24);

    AttackSignRangeShowManager();
    ~AttackSignRangeShowManager() override;

    // Null if the game's settings name no template. Keep the answer as a `Loan`, to turn it, to write its times or to hide it
    RangeSignLine* ShowSignLine(Vec3 position, float length, float width, float lifeTime, Quat rotation, Colour colour = warningColour);
    RangeSignCircle* ShowSignCircle(Vec3 centre, float radius, float lifeTime, Colour colour = warningColour);
    // There is no sign for boxes.
    void ShowSignBox(Vec3 position, const Bounds& bounds, float time, Quat rotation) {}
    // Ends one early. Null is ignored.
    void HideSign(RangeSign* sign);

    // Ends the sectors, which have no routine that could be stopped.
    void Restart() override;

    int ShownCount() const;
    // Compiles the shader of all warnings.
    void WarmupVisualAssets();

private:
    template <class Sign>
    Sign* Show(std::unique_ptr<AssetPool>& pool, const AssetRef<Template>& original, Vec3 position, float lifeTime, Colour colour);

    std::unique_ptr<AssetPool> linePool_, circlePool_;
};

}  // namespace tallivar
