#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/figures/Affine.h"
#include "engine/animation/figures/FigureAnimation.h"
#include "engine/core/fields/Asset.h"
#include "engine/render/Vertex.h"

namespace tallivar {

class Sprite;
struct Pose;

// Replacement drawings for some parts of a figure.
struct FigureSkin {
    struct StandIn {
        int part;
        int drawing;
        AssetRef<Sprite> sprite;  // if set, the first part of this sprite is shown instead of "drawing", with its pivot at the joint
    };

    std::string name;
    std::vector<StandIn> standIns;

    // Adds the replacements of another skin for the same skeleton. If both replace the same part, those of the added one count.
    void Add(const FigureSkin& later) { standIns.insert(standIns.end(), later.standIns.begin(), later.standIns.end()); }
};

// A named point, such as where a hand grips or where a projectile starts.
struct FigurePoint {
    int bone;
    Vec2 drawnAt;
};

// A figure's drawing with its joints, from content/skeletons/NAME.json. Each top-level group of the drawing is a part, and NAME.pivot is
// its joint. The file defines the hierarchy ("bones"), alternative drawings for parts ("instead"), "skins" and "animations". Files use
// pixels; everything here is in metres from the feet, y up. A file with "like" is based on another skeleton and contains only the
// differences, usually the "drawing". Its skins and animations are added.
class Skeleton : public Asset {
public:
    static constexpr int none = -1;

    struct Bone {
        int parent = none;  // parents come before their children
        Vec2 pivot;
    };

    struct Drawing {
        std::string name;
        Quad quad;
        int bone = none;  // the bone that can show this drawing, or none
    };

    // The figure's drawing, its bones, and the drawings that they can show. The first drawings are those of the bones, in the same order.
    const AssetRef<Sprite>& GetSprite() const { return sprite_; }
    std::span<const Bone> Bones() const { return bones_; }
    std::span<const Drawing> Drawings() const { return drawings_; }
    std::span<const int> BackToFront() const { return backToFront_; }
    int FindBone(std::string_view name) const;
    // Finds a named point: a mark in the drawing such as "lantern.light", or the joint of a part by the part's name.
    std::optional<FigurePoint> FindPoint(std::string_view name) const;

    // Animations and skins in the order of the file. The first skin is "default": the figure as drawn.
    std::span<const FigureAnimation> Animations() const { return animations_; }
    const FigureAnimation* FindAnimation(std::string_view name) const;
    std::span<const FigureSkin> Skins() const { return skins_; }
    const FigureSkin* FindSkin(std::string_view name) const;
    float DefaultMix() const { return defaultMix_; }

    // The speed in metres a second that fits the animation "walk" at speed 1. To keep feet from sliding, play it at the real speed divided
    // by this. 0 for floating figures.
    float WalkPace() const { return walkPace_; }

    // Calculates the transform of each bone in a pose. A part rotates and scales around its joint, moves along its parent's axes, and moves
    // its children with it. "xScale" stretches the whole figure.
    void Stand(const Pose& pose, float xScale, std::span<Affine> stands) const;

    void Read(const AssetFile& file, std::string bytes) override;

private:
    friend class SkeletonReader;

    int FindDrawing(std::string_view name) const;

    AssetRef<Sprite> sprite_;
    std::vector<Bone> bones_;
    std::vector<Drawing> drawings_;
    std::vector<int> backToFront_;
    std::vector<FigureAnimation> animations_;
    std::vector<FigureSkin> skins_;
    float defaultMix_ = 0.1f;
    float walkPace_ = 0;
};

}  // namespace tallivar
