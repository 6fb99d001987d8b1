/*
 * Builds one mesh for a whole figure and lets its visuals show consecutive runs of the quads.
 * MakeMesh prepares the puppet, has ShareOut divide the quads anew when the skeleton has changed,
 * and then lets listeners alter the result. Enabled figures stand in a roster, which the Figures
 * place goes through to call ShowFrame.
 */
#include "engine/animation/figures/WorldFigure.h"

#include <algorithm>
#include <ranges>

#include "engine/animation/figures/FigureFollower.h"
#include "engine/animation/figures/FigurePart.h"
#include "engine/animation/figures/Puppet.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Frame.h"

namespace tallivar {
namespace {

// Where a part begins in the drawing order: 0 for a plain MeshVisual or a part without a start
// bone. A bone missing from the order gives the order's length, which ShareOut cuts down to its
// current end.
size_t FirstQuadOf(const MeshVisual& visual, const Skeleton& skeleton) {
    const auto* part = dynamic_cast<const FigurePart*>(&visual);
    if (!part || part->from.empty()) return 0;

    const std::span<const int> order = skeleton.BackToFront();
    const auto found = std::ranges::find(order, skeleton.FindBone(part->from));
    if (found == order.end()) Log::WarningOnce("{0} has no bone \"{1}\"", skeleton.Name(), part->from);
    return static_cast<size_t>(found - order.begin());
}

}  // namespace

WorldFigure::WorldFigure() : mesh_(std::make_shared<Mesh>()) {}

void WorldFigure::MakeMesh() {
    Puppet& puppet = GetPuppet();
    puppet.Prepare();
    if (puppet.IsReady() && sharedOutFor_.Get() != puppet.Built()) ShareOut(*puppet.Built());

    std::vector<Quad>& quads = mesh_->Edit();
    puppet.WriteQuads(quads);
    onMeshMade.Raise(quads);
}

std::span<const Ref<MeshVisual>> WorldFigure::Visuals() {
    // The search runs once, so parts added to the object later aren't found.
    if (visuals_.empty()) FindVisuals();
    return visuals_;
}

bool WorldFigure::IsSeen() const {
    return std::ranges::any_of(visuals_, [](const Ref<MeshVisual>& visual) { return visual && visual->IsSeen(); });
}

void WorldFigure::AddFollower(FigureFollower& follower) {
    followers_.emplace_back(follower);
    follower.Follow(GetPuppet(), GetObject());
}

void WorldFigure::RemoveFollower(FigureFollower& follower) { std::erase(followers_, &follower); }

void WorldFigure::ShowFrame() {
    if (meshesUnseen || IsSeen()) MakeMesh();
}

void WorldFigure::OnCreated() { MakeMesh(); }

void WorldFigure::OnEnabled() { The<Roster<WorldFigure>>().Add(*this); }

void WorldFigure::OnDisabled() { The<Roster<WorldFigure>>().Remove(*this); }

void WorldFigure::MoveFollowers() {
    for (const Ref<FigureFollower>& follower : followers_) follower->Follow(GetPuppet(), GetObject());
}

void WorldFigure::MirrorParts(float sign) {
    for (const Ref<MeshVisual>& visual : Visuals()) {
        // Flipping the figure's own object would mirror everything below it, so a visual on it is
        // left out.
        if (!visual || &visual->GetObject() == &GetObject()) continue;
        SceneObject& part = visual->GetObject();
        const Vec3 scale = part.LocalScale();
        // With sign 1, a scale of -2 becomes 2, and one of 2 stays.
        if (scale.x * sign < 0) part.SetLocalScale({-scale.x, scale.y, scale.z});
    }
}

void WorldFigure::FindVisuals() {
    for (const SceneObject* child : GetObject().Children()) {
        if (FigurePart* part = child->Get<FigurePart>()) visuals_.emplace_back(part);
    }
    if (!visuals_.empty()) return;

    if (!Get<MeshVisual>()) GetObject().Add<MeshVisual>().turned = Turned::AsPlaced;
    visuals_.emplace_back(Get<MeshVisual>());
}

// Goes backwards, because a visual ends where the one after it begins. With 10 bones and parts
// that begin at 0, 4 and 7, the last shows 3 quads from 7, the middle one 3 from 4 and the first 4
// from 0. The children must stand in drawing order: a part that begins later than its successor
// gets no quads.
void WorldFigure::ShareOut(const Skeleton& skeleton) {
    sharedOutFor_ = &skeleton;
    size_t end = skeleton.Bones().size();
    for (const Ref<MeshVisual>& visual : std::views::reverse(Visuals())) {
        if (!visual) continue;
        const size_t first = std::min(FirstQuadOf(*visual, skeleton), end);
        visual->Show(mesh_, first, end - first);
        end = first;
    }
}

void WorldFigure::Describe(Fields<WorldFigure>& f) { f("meshesUnseen", &WorldFigure::meshesUnseen); }

FILL_PLACE(Figures, [] { The<Roster<WorldFigure>>().ForEach([](WorldFigure& figure) { figure.ShowFrame(); }); });

}  // namespace tallivar
