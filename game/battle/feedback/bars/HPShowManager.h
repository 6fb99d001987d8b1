#pragma once

#include <vector>

#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/battle/feedback/RecordPainter.h"
#include "game/battle/feedback/bars/HPShowForm.h"

namespace tallivar {

// The health bars over creatures. A boss has none here: its bar belongs to the battle view.
class HPShowManager : public EffectShowManagerBase {
public:
    static constexpr int order = 2000;  // after every late hook that can hit or heal

    HPShowForm::Look normal, elite;

    // Shows the character's bar, or starts its time again. With a hit, the health that it took stays pale for a moment.
    void ShowHP(CharacterTotalController* character, const BeHurtInfo* hit);
    bool IsShow(const CharacterTotalController* character) const { return Find(character) != nullptr; }
    // Good until a bar is shown or ends.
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

    // Nearer characters' bars lie on top, and those of elites on all others.
    void Paint(Painter& painter, const RecordPainter::Projection& projection) const;

    std::vector<HPShowForm> showList_;  // sorted by their characters' ids
    mutable std::vector<Placed> placed_;
};

}  // namespace tallivar
