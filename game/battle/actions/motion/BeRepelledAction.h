#pragma once

#include "engine/core/Event.h"
#include "game/battle/actions/Actions.h"

namespace tallivar {

class DamageBattleComponent;
class ImpactAction;

// The knock-back. The character tumbles over a given distance, with a speed that falls evenly to 0, and can't do anything meanwhile.
class BeRepelledAction final : public ActionBase {
public:
    static constexpr float meanSpeed = 12;  // average speed of a knock-back in m/s

    static void Describe(Fields<BeRepelledAction>& f);

    float repelRate = 1;  // factor for the distance of all knock-backs; at 0 there are none

    // Starts a knock-back. It replaces a running one, and continues if the character dies. `source` and `repeller` may be null.
    void EnterBeRepelled(DamageBattleComponent* source, float distance, CharacterTotalController* repeller, Vec3 direction);
    bool BeRepelled() const { return beRepelled_; }
    Event<BeRepelledAction&> onRepelEnter;

    // Values that listeners of `onRepelEnter` may change. `ReboundCount` is how often the character can still bounce off something, which
    // requires an ImpactAction. Each knock-back starts with `baseReboundCount`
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
    float progress_ = 0;  // elapsed part of the knock-back, from 0 to 1
    Ref<ImpactAction> impact_;
};

}  // namespace tallivar
