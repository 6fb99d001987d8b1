#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/figures/Pose.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/core/Colour.h"
#include "engine/core/Event.h"

namespace tallivar {

// Base of all figures, in the world and in the interface: a skeleton with a pose and a skin.
class Puppet {
public:
    // The skeleton to build the figure from. A change takes effect with the next Initialise.
    AssetRef<Skeleton> skeleton;
    std::string initialSkin;

    // Builds the figure from its skeleton, in its rest pose. If it had been built before, onRebuilt is raised. Prepare only builds it if it
    // isn't built yet.
    void Initialise();
    void Prepare();
    bool IsReady() const { return static_cast<bool>(built_); }
    Event<> onRebuilt;

    // The figure's appearance. A new skin takes effect at once. An unknown skin is logged once and ignored.
    Colour tint;
    float xScale = 1;
    const FigureSkin& Skin() const { return skin_; }
    void SetSkin(std::string_view name);
    void SetSkin(const FigureSkin& skin);

    // Reset the figure to its rest pose. RestBones only resets the bones, and RestDrawings only the drawings that they show.
    void Rest();
    void RestBones();
    void RestDrawings();

    // The skeleton that the figure is built from, its pose after the last update, and the resulting transforms and positions. Positions are
    // in metres from the feet.
    const Skeleton* Built() const { return built_.Get(); }
    const Pose& GetPose() const { return pose_; }
    const Affine& StandOf(int bone) const { return stands_[bone]; }
    Vec2 PlaceOf(const FigurePoint& point) const { return stands_[point.bone].Point(point.drawnAt); }
    // The drawing that is shown for a part, depending on skin and animation. Empty if nothing is shown.
    std::string_view ShownAt(std::string_view part) const;

    // Writes a quad for each bone, from back to front. For a bone that shows nothing, the quad has no area. "unit" is the length of a metre
    // in the quads.
    void WriteQuads(std::vector<Quad>& quads, float unit = 1) const;

    static void Describe(Fields<Puppet>& f);

protected:
    ~Puppet() = default;

    virtual void OnBuilt() = 0;
    const AssetRef<Skeleton>& BuiltAsset() const { return built_; }
    Pose& ChangePose() { return pose_; }
    void Stand();

private:
    int DrawingAt(int bone) const { return pose_.shown[bone] == Pose::nothing ? Pose::nothing : worn_[pose_.shown[bone]]; }

    const Skeleton::Drawing& Numbered(std::span<const Skeleton::Drawing> own, size_t drawing) const {
        return drawing < own.size() ? own[drawing] : foreign_[drawing - own.size()];
    }
    int AddForeign(const Sprite& sprite, int bone);

    AssetRef<Skeleton> built_;
    Pose pose_;
    std::vector<Affine> stands_;
    FigureSkin skin_;
    std::vector<Skeleton::Drawing> foreign_;  // the skin's drawings from other files; their numbers follow the skeleton's own
    std::vector<int> worn_;                   // for each drawing, the one that the skin replaces it with
};

}  // namespace tallivar
