/*
 * Keeps an object at a named point of a figure. Enabling registers it with the figure, which then
 * passes its puppet and model to Follow. The point is looked up once for each skeleton and kept.
 */
#include "engine/animation/figures/FigureFollower.h"

#include <cmath>

#include "engine/animation/figures/Puppet.h"
#include "engine/animation/figures/WorldFigure.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"

namespace tallivar {

void FigureFollower::SetPoint(std::string name) {
    pointName_ = std::move(name);
    // Forgetting the skeleton makes the next Follow search for the new name.
    soughtIn_ = nullptr;
}

void FigureFollower::Follow(const Puppet& puppet, const SceneObject& model) {
    const Skeleton* skeleton = puppet.Built();
    if (!skeleton) return;
    // A search without a result is remembered too, so it isn't repeated until the skeleton or the
    // name changes.
    if (soughtIn_.Get() != skeleton) {
        soughtIn_ = skeleton;
        point_ = skeleton->FindPoint(pointName_);
        if (!point_) Log::WarningOnce("{0} has no point \"{1}\"", skeleton->Name(), pointName_);
    }
    if (!point_) return;

    SceneObject& object = GetObject();
    const Vec3 place(puppet.PlaceOf(*point_), 0);
    // A direct child of the model shares the figure's coordinates and needs no conversion.
    if (object.Parent() == &model) {
        object.SetLocalPosition(place);
    } else {
        object.SetPosition(model.ToWorld(place));
    }
    if (turns) {
        // The angle is that of the part's x axis: (0, 1) gives 90 degrees. Its length, and so the
        // scale, has no influence.
        const Vec2 right = puppet.StandOf(point_->bone).right;
        object.SetRotation(model.Rotation() * AngleAxis(Degrees(std::atan2(right.y, right.x)), {0, 0, 1}));
    }
}

void FigureFollower::OnEnabled() {
    // Remembered separately, so that OnDisabled leaves the figure that was joined here, even if
    // the field has been changed since.
    followed_ = figure ? figure.Get() : GetObject().InParents<WorldFigure>();
    if (followed_) followed_->AddFollower(*this);
}

void FigureFollower::OnDisabled() {
    if (followed_) followed_->RemoveFollower(*this);
}

void FigureFollower::Check(std::vector<std::string>& faults) const {
    WorldFigure* followed = figure ? figure.Get() : GetObject().InParents<WorldFigure>(Inactive::Too);
    // Reads the assigned skeleton instead of the built one, so the figure needn't be built for the
    // check.
    const Skeleton* skeleton = followed ? followed->GetPuppet().skeleton.Get() : nullptr;
    if (skeleton && !skeleton->FindPoint(pointName_)) faults.push_back(Format("{0} has no point \"{1}\"", skeleton->Name(), pointName_));
}

void FigureFollower::Describe(Fields<FigureFollower>& f) {
    f("point", &FigureFollower::Point, &FigureFollower::SetPoint);
    f("figure", &FigureFollower::figure);
    f("turns", &FigureFollower::turns);
}
REGISTER(FigureFollower);

}  // namespace tallivar
