#pragma once

#include "engine/core/Event.h"
#include "game/battle/actions/Actions.h"

namespace tallivar {

class DamageBattleComponent;
class ImpactAction;

// The knock-back. The character tumbles over a given distance, with a speed that falls evenly to 0, and can't do anything meanwhile.
class BeRepelledAction final : public ActionBase {
public:
    static constexpr float meanSpeed = 12;  // m/s

    static void Describe(Fields<BeRepelledAction>& f);

    float repelRate = 1;  // factor for all distances; at 0 there is no knock-back

    // Starts a knock-back, which replaces a running one and continues if the character dies. `source` and `repeller` may be null.
    void EnterBeRepelled(DamageBattleComponent* source, float distance, CharacterTotalController* repeller, Vec3 direction);
    bool BeRepelled() const { return beRepelled_; }
    Event<BeRepelledAction&> onRepelEnter;

    // Values that listeners may change. Rebounds need an ImpactAction, and each knock-back starts with `baseReboundCount` of them
    float RepelDistance() const { return distance_; }
    void ChangeRepelDistance(float distance);
    int ReboundCount = 0;
    int baseReboundCount = 0;

    void FixedUpdateAction(float dt) override;
    void ResetAction() override { SetRepelled(false); }

protected:
    void Init() override;

private:
    void SetRepelled(bool repelled);
    void Stop();
    void Rebound(Vec3 normal);

    bool beRepelled_ = false;
    Vec3 direction_;
    float distance_ = 0;
    float progress_ = 0;  // the elapsed fraction of its duration
    Ref<ImpactAction> impact_;
};

}  // namespace tallivar
