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

// Other drawings for some parts of a figure.
struct FigureSkin {
    struct StandIn {
        int part;
        int drawing;
        AssetRef<Sprite> sprite;  // If set, its first part is shown instead, with its pivot on the joint.
    };

    std::string name;
    std::vector<StandIn> standIns;

    // Merges another skin of the same skeleton into this one; where both cover a part, the later wins.
    void Add(const FigureSkin& later) { standIns.insert(standIns.end(), later.standIns.begin(), later.standIns.end()); }
};

// A place that the game asks for: where a hand grips, where a shot is born.
struct FigurePoint {
    int bone;
    Vec2 drawnAt;
};

// A figure as it is drawn and pinned together: content/skeletons/NAME.json with its drawing. Each top-level group of the drawing is a part,
// NAME.pivot its joint. The file says what hangs on what ("bones"), which drawings wait to be shown in a part's place ("instead"), "skins"
// and "animations". Files count in pixels; from here on all is in metres from the feet, y up.
// A file that is "like" another skeleton says only what differs, most often the "drawing"; its skins and animations are added.
class Skeleton : public Asset {
public:
    static constexpr int none = -1;

    struct Bone {
        int parent = none;  // Parents come before their children.
        Vec2 pivot;
    };

    struct Drawing {
        std::string name;
        Quad quad;
        int bone = none;  // In whose place it is shown.
    };

    // How it is built. The first drawings are the bones' own, in the same order.
    const AssetRef<Sprite>& GetSprite() const { return sprite_; }
    std::span<const Bone> Bones() const { return bones_; }
    std::span<const Drawing> Drawings() const { return drawings_; }
    std::span<const int> BackToFront() const { return backToFront_; }
    int FindBone(std::string_view name) const;
    // "lantern.light", or a part's name for its joint.
    std::optional<FigurePoint> FindPoint(std::string_view name) const;

    // What it can do and wear, in file order. The first skin is "default": the figure as drawn.
    std::span<const FigureAnimation> Animations() const { return animations_; }
    const FigureAnimation* FindAnimation(std::string_view name) const;
    std::span<const FigureSkin> Skins() const { return skins_; }
    const FigureSkin* FindSkin(std::string_view name) const;
    float DefaultMix() const { return defaultMix_; }

    // Metres a second that "walk" covers at speed 1: play it at the real speed divided by this, and no foot slides. 0 for what floats.
    float WalkPace() const { return walkPace_; }

    // Where each bone stands in a pose. A part turns and grows about its joint, moves along the axes of what it hangs on, and takes along
    // all that hangs on it. The whole figure is stretched by "xScale".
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
