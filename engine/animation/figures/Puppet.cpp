/*
 * Builds a figure from a skeleton and turns its pose and skin into quads. Stand computes the
 * transforms in stands_ from the pose, so it has to run after a change of the bones and before
 * places or quads are read. A drawing is found in steps: the pose gives a number, worn_ replaces
 * it according to the skin, and Numbered looks it up in the skeleton or in foreign_.
 */
#include "engine/animation/figures/Puppet.h"

#include <cstring>
#include <numeric>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"

namespace tallivar {
namespace {

// Copies the bytes at once, which is faster than an assignment of each member.
void Carry(const Quad& drawn, const Affine& stand, std::uint32_t colour, Quad& quad) {
    std::memcpy(static_cast<void*>(&quad), &drawn, sizeof quad);
    PlaceUpright(drawn, stand.origin, stand.right, stand.up, colour, quad);
}

}  // namespace

void Puppet::Initialise() {
    const bool again = IsReady();
    // Set first, because SetSkin calls Prepare, which would otherwise start building again.
    built_ = skeleton;
    const size_t boneCount = built_ ? built_->Bones().size() : 0;
    pose_.Rest(boneCount);
    stands_.resize(boneCount);
    // The skeleton's first skin is put on before the initial one, so that the figure still has a
    // skin if that name is unknown.
    SetSkin(built_ ? built_->Skins().front() : FigureSkin());
    if (!initialSkin.empty()) SetSkin(initialSkin);

    OnBuilt();
    Stand();
    // Raised last, when listeners can already use the new pose, skin and transforms.
    if (again) onRebuilt.Raise();
}

void Puppet::Prepare() {
    if (!IsReady() && skeleton) Initialise();
}

void Puppet::SetSkin(std::string_view name) {
    Prepare();
    if (!built_) return;
    if (const FigureSkin* skin = built_->FindSkin(name)) return SetSkin(*skin);
    Log::WarningOnce("{0} has no skin \"{1}\"", built_->Name(), name);
}

void Puppet::SetSkin(const FigureSkin& skin) {
    Prepare();
    skin_ = skin;
    worn_.resize(built_ ? built_->Drawings().size() : 0);
    foreign_.clear();
    std::iota(worn_.begin(), worn_.end(), 0);
    for (const FigureSkin::StandIn& standIn : skin_.standIns) {
        if (standIn.drawing >= std::ssize(worn_)) throw std::invalid_argument("The skin " + skin_.name + " is of another skeleton");
        worn_.at(standIn.part) = standIn.sprite ? AddForeign(*standIn.sprite, built_->Drawings()[standIn.drawing].bone) : standIn.drawing;
    }
}

int Puppet::AddForeign(const Sprite& sprite, int bone) {
    Quad quad = sprite.Quads().empty() ? Quad() : sprite.Quads().front();
    // Converts the sprite to metres and moves it to the bone's joint, so that it can be treated
    // like the skeleton's own drawings.
    for (Vertex& corner : quad) corner.position = corner.position / drawingUnitsPerMetre + built_->Bones()[bone].pivot;
    foreign_.push_back({sprite.Name(), quad, bone});
    // Numbers continue after the skeleton's own: with 10 of those, the first foreign drawing gets
    // 10 + 1 - 1 = 10, which Numbered finds at index 0 of foreign_.
    return static_cast<int>(worn_.size() + foreign_.size()) - 1;
}

void Puppet::Rest() {
    RestDrawings();
    RestBones();
}

void Puppet::RestBones() {
    pose_.RestBones();
    Stand();
}

void Puppet::RestDrawings() { pose_.RestDrawings(); }

void Puppet::Stand() {
    if (built_) built_->Stand(pose_, xScale, stands_);
}

std::string_view Puppet::ShownAt(std::string_view part) const {
    const int bone = built_ ? built_->FindBone(part) : Skeleton::none;
    if (bone == Skeleton::none || DrawingAt(bone) == Pose::nothing) return {};
    return Numbered(built_->Drawings(), DrawingAt(bone)).name;
}

void Puppet::WriteQuads(std::vector<Quad>& quads, float unit) const {
    // There is one quad for each bone, shown or not, so the number of quads doesn't change with
    // the animation.
    quads.resize(stands_.size());
    if (!built_) return;

    const std::span<const Skeleton::Drawing> drawings = built_->Drawings();
    const std::uint32_t colour = tint.Packed();
    Quad* quad = quads.data();
    for (const int bone : built_->BackToFront()) {
        const int drawing = DrawingAt(bone);
        const bool shown = drawing != Pose::nothing;
        // For a bone that shows nothing, the factor 0 shrinks the whole transform, so the corners
        // coincide. The bone's own number then only serves as a valid index for the copy.
        const Affine stand = stands_[bone].Times(shown ? unit : 0);
        Carry(Numbered(drawings, shown ? drawing : bone).quad, stand, colour, *quad++);
    }
}

void Puppet::Describe(Fields<Puppet>& f) {
    f("skeleton", &Puppet::skeleton);
    f("initialSkin", &Puppet::initialSkin);
    f("tint", &Puppet::tint);
    f("xScale", &Puppet::xScale);
}

}  // namespace tallivar
