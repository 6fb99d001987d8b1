/*
 * Keeps a line stretched between two ends that may move, by rewriting the points of a Line. A
 * release stores the ends and the duration and draws at once; after that, each frame advances the
 * time and either ends the effect or draws again. Redraw refreshes the end positions before it
 * calls WritePoints, which the fractal variant overrides to put displaced midpoints in between.
 * Duration and colours that changed during a run are put back when it is over, so the next run
 * starts from the configured values.
 */
#include "game/presentation/effects/LineFX.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/effects/Line.h"
#include "game/common/Logger.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {

void LineRenderFXBase::Describe(Fields<LineRenderFXBase>& f) {
    f.Base<FXBase>();
    f("yOffset", &LineRenderFXBase::yOffset);
    f("lifeTime", &LineRenderFXBase::lifeTime);
}
REGISTER(LineRenderFXBase);

void LineRenderFXBase::Check(std::vector<std::string>& faults) const {
    if (!Get<Line>()) faults.push_back("a line effect needs a Line beside it");
}

void LineRenderFXBase::OnCreated() {
    FXBase::OnCreated();
    line_ = GetObject().GetOrAdd<Line>();
    // Read before any run, because ControlColor overwrites both colours of the line and
    // OnReleaseOver needs the original ones.
    initStartColour_ = line_->startColour;
    initEndColour_ = line_->endColour;
    lifeTime_ = lifeTime;
}

void LineRenderFXBase::OnRelease(const Request& request) {
    time_ = 0;
    const std::span<const FXArgument> arguments = request.arguments;
    if (arguments.size() < 2) {
        // "The line has fewer than two arguments: not enough for a start and an end."
        if (Logger* logger = Logger::Instance()) logger->LogError("LineRenderer的参数中Arg的长度不为2，不够链接起始点和终点");
        return;
    }
    Attach(start_, arguments[0], 0);
    Attach(target_, arguments[1], 1);
    // A third argument that holds no float is ignored, and the duration stays at the `lifeTime`
    // that OnCreated or the end of the previous run has set.
    if (const float* seconds = arguments.size() > 2 ? std::get_if<float>(&arguments[2]) : nullptr) lifeTime_ = *seconds;
    Redraw();
}

void LineRenderFXBase::Attach(End& end, const FXArgument& argument, int number) {
    if (const auto* object = std::get_if<Ref<SceneObject>>(&argument); object && *object) {
        end = {*object, (*object)->Position() + Vec3(0, yOffset, 0)};
    } else if (Logger* logger = Logger::Instance()) {
        logger->LogError(Format("LineRenderer的参数中Arg{0}不为Transform", number));  // "Argument {0} of the line is no object."
    }
}

void LineRenderFXBase::OnReleaseOver() {
    lifeTime_ = lifeTime;
    if (!line_) return;
    line_->points.clear();
    line_->startColour = initStartColour_;
    line_->endColour = initEndColour_;
}

void LineRenderFXBase::ControlColor(Colour colour) {
    if (line_) line_->startColour = line_->endColour = colour;
}

void LineRenderFXBase::OnFrame() {
    // While the game's time stands still, nothing is redrawn, so a fractal line holds its shape
    // instead of flickering.
    if (!IsPlaying() || Time::Scale() == 0) return;
    time_ += Time::Delta();
    // The tolerance lets the effect end in the frame that reaches the duration but for a rounding
    // error, rather than one frame later.
    if (time_ + Time::tolerance >= lifeTime_) return ReleaseOver();
    // The effect's own rate stops only the redrawing. Its time has already advanced above, so a
    // line with rate 0 stands still but still ends on schedule.
    if (TimeScaleRate() != 0) Redraw();
}

void LineRenderFXBase::Redraw() {
    for (End* end : {&start_, &target_}) {
        // A pooled creature waits far outside the room, and is later reused as another creature.
        if (end->object && !end->object->IsActive()) end->object = nullptr;
        if (end->object) end->position = end->object->Position() + Vec3(0, yOffset, 0);
    }
    if (line_) WritePoints(line_->points);
}

void LineFractalFX::Describe(Fields<LineFractalFX>& f) {
    f.Base<LineRenderFXBase>();
    f("displacement", &LineFractalFX::displacement);
    f("detail", &LineFractalFX::detail);
}
REGISTER(LineFractalFX);

void LineFractalFX::WritePoints(std::vector<Vec3>& points) const {
    points.clear();
    CollectLinPos(points, StartPos(), EndPos(), displacement, mostHalvings);
    // CollectLinPos adds just the start of each stretch, so that neighbouring stretches don't
    // repeat the point they share. The end of the last one is therefore missing until here.
    points.push_back(EndPos());
}

// Splits the stretch in two until the displacement is below `detail`. With 15 and 1 it goes 15,
// 7.5, 3.75, 1.875, 0.9375, which is four halvings: 16 stretches and, with the end, 17 points. The
// limit on halvings stops the recursion even if `detail` is 0, at 256 stretches.
void LineFractalFX::CollectLinPos(std::vector<Vec3>& points, Vec3 from, Vec3 to, float displace, int halvingsLeft) const {
    if (displace < detail || halvingsLeft == 0) return points.push_back(from);

    Random& dice = The<CosmeticRandom>();
    // Computed once and passed to both halves, so that they meet in the same random point.
    const Vec3 middle = (from + to) / 2.f + (Vec3{dice.Value(), dice.Value(), dice.Value()} - 0.5f) * displace;
    CollectLinPos(points, from, middle, displace / 2, halvingsLeft - 1);
    CollectLinPos(points, middle, to, displace / 2, halvingsLeft - 1);
}

}  // namespace tallivar
