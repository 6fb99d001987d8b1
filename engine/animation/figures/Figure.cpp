/*
 * Advances a figure's own tracks by the frame's time and only then moves its followers, so that
 * they get the new pose.
 */
#include "engine/animation/figures/Figure.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void Figure::Update(float seconds) {
    TrackedPuppet::Update(seconds);
    MoveFollowers();
}

void Figure::OnFrame() { Update(Time::Delta()); }

void Figure::Describe(Fields<Figure>& f) {
    f.Base<WorldFigure>();
    f.Base<TrackedPuppet>();
}
REGISTER(Figure);

}  // namespace tallivar
