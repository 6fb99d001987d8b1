#pragma once

#include <vector>

#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/battle/feedback/RecordPainter.h"
#include "game/battle/feedback/bars/HPShowForm.h"

namespace tallivar {

// Shows health bars above creatures. Bosses have theirs in the battle view instead.
class HPShowManager : public EffectShowManagerBase {
public:
    static constexpr int order = 2000;  // update order: after all late updates that can hit or heal

    HPShowForm::Look normal, elite;

    // Shows the character's bar for a limited time, or restarts that time. If there is a hit, the lost health is shown in a pale colour for
    // a moment.
    void ShowHP(CharacterTotalController* character, const BeHurtInfo* hit);
    bool IsShow(const CharacterTotalController* character) const { return Find(character) != nullptr; }
    // Returns the character's bar, or null if none is shown. The pointer is valid until another bar is added or a bar is removed.
    const HPShowForm* Find(const CharacterTotalController* character) const;
    void Restart() override { showList_.clear(); }

    void OnCreated() override;
    void OnLate() override;
    static void Describe(Fields<HPShowManager>& f);

private:
    struct Placed {
        float nearness;
        Vec2 centre;
        const HPShowForm* form;
    };

    // Draws all health bars. Those of characters near the camera are drawn above others, and those of elites above all.
    void Paint(Painter& painter, const RecordPainter::Projection& projection) const;

    std::vector<HPShowForm> showList_;  // health bars, sorted by the id of their character
    mutable std::vector<Placed> placed_;
};

}  // namespace tallivar
