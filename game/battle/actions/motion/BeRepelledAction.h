#pragma once

#include "engine/core/Event.h"
#include "game/battle/actions/Actions.h"

namespace tallivar {

class DamageBattleComponent;
class ImpactAction;

// The knock-back: the character tumbles a set distance, fast at first and evenly slower, and can do nothing meanwhile.
class BeRepelledAction final : public ActionBase {
public:
    static constexpr float meanSpeed = 12;  // m/s

    static void Describe(Fields<BeRepelledAction>& f);

    float repelRate = 1;  // multiplies every distance; at 0 nothing knocks the character back

    // Source and repeller may be null. It replaces one that is under way, and goes on if the character dies.
    void EnterBeRepelled(DamageBattleComponent* source, float distance, CharacterTotalController* repeller, Vec3 direction);
    bool BeRepelled() const { return beRepelled_; }
    Event<BeRepelledAction&> onRepelEnter;

    // What listeners may change. Rebounds need an ImpactAction, and each knock-back begins with `baseReboundCount` of them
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
    float progress_ = 0;  // the share of its time that has passed
    Ref<ImpactAction> impact_;
};

}  // namespace tallivar
