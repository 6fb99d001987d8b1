/*
 * Converts written ranges to fractions of a state, and detects when its time enters and leaves
 * them, with passes_ as the number of the loop to compare with.
 */
#include "game/battle/actions/states/StateRange.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

ValidRange StateRange::In(const StateMachine& machine, int layer) const {
    return {machine.TimeOf(start, layer), machine.TimeOf(end, layer)};
}

void StateRange::ReadJson(const Json& json) {
    if (!json.IsList() || json.Size() != 2) json.Expected("a start and an end, like [0, \"hit\"]");
    start.ReadJson(json.Items()[0]);
    end.ReadJson(json.Items()[1]);
}

Json StateRange::WriteJson() const { return Json::List({start.WriteJson(), end.WriteJson()}); }

bool RangeWatch::Begins(const StateInfo& state) {
    if (isOpen_ || (passes_ > 0 && !state.loop)) return false;
    if (!HasReached(state.normalisedTime, range_.validStart + static_cast<float>(passes_))) return false;
    // Skipped loops aren't made up for: with a start of 0.2, a time of 3.3 gives 4 passes, so the
    // next start is at 4.2. The maximum is needed for the tolerance of HasReached, as a time just
    // below 1.2 would round down to 0 passes.
    passes_ = state.loop ? std::max(passes_, FloorToInt(state.normalisedTime - range_.validStart)) + 1 : 1;
    isOpen_ = true;
    return true;
}

bool RangeWatch::Ends(const StateInfo& state) {
    if (!isOpen_ || (range_.validEnd >= 1 && !state.loop)) return false;
    return HasReached(state.normalisedTime, range_.validEnd + static_cast<float>(passes_ - 1)) && Close();
}

bool RangeWatch::Close() { return std::exchange(isOpen_, false); }

}  // namespace tallivar
