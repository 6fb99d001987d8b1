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

// What every kind of figure is, in the world or in the interface: a skeleton in a pose, wearing a skin.
class Puppet {
public:
    // What it is built from. A change counts with the next Initialise.
    AssetRef<Skeleton> skeleton;
    std::string initialSkin;

    // Builds it afresh, at rest; onRebuilt follows if it had been built before. Prepare builds it only if it isn't ready yet.
    void Initialise();
    void Prepare();
    bool IsReady() const { return static_cast<bool>(built_); }
    Event<> onRebuilt;

    // How it looks. A skin counts at once; an unknown one is logged once and changes nothing.
    Colour tint;
    float xScale = 1;
    const FigureSkin& Skin() const { return skin_; }
    void SetSkin(std::string_view name);
    void SetSkin(const FigureSkin& skin);

    // Back to how it is drawn: all, the bones alone, the shown drawings alone.
    void Rest();
    void RestBones();
    void RestDrawings();

    // The pose as the last update left it. Places are in metres from the feet.
    const Skeleton* Built() const { return built_.Get(); }
    const Pose& GetPose() const { return pose_; }
    const Affine& StandOf(int bone) const { return stands_[bone]; }
    Vec2 PlaceOf(const FigurePoint& point) const { return stands_[point.bone].Point(point.drawnAt); }
    // The drawing in a part's place, skin and animation considered; empty if nothing is shown there.
    std::string_view ShownAt(std::string_view part) const;

    // A quad for each bone, from back to front; those that show nothing have no area. "unit" is the length of a metre.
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
    std::vector<Skeleton::Drawing> foreign_;  // The skin's sprites. They are numbered on from the skeleton's drawings.
    std::vector<int> worn_;                   // For each drawing the one that the skin puts in its place.
};

}  // namespace tallivar
