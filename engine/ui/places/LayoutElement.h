// Settings for an object's size in layouts.
#pragma once

#include "engine/ui/places/Rect.h"

namespace tallivar {

// Overrides the sizes that layout groups use for this object. For each negative value, the size that the object's label, picture or group
// reports is used.
class LayoutElement final : public RectComponent {
public:
    Vec2 Minimum() const { return minimum_; }
    Vec2 Preferred() const { return preferred_; }
    Vec2 Flexible() const { return flexible_; }
    void SetMinimum(Vec2 size);
    void SetPreferred(Vec2 size);
    void SetFlexible(Vec2 size);

    // An ignored object takes no space in its parent's group and keeps its own position.
    bool Ignored() const { return ignored_; }
    void SetIgnored(bool ignored);

    LayoutSizes LaidOver(LayoutSizes reported, Axis axis) const;

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<LayoutElement>& f);

private:
    void AskParentForLayout() const;

    Vec2 minimum_{-1}, preferred_{-1}, flexible_{-1};
    bool ignored_ = false;
};

// Sets its object's rectangle to the preferred size of its content.
class FitContent final : public RectComponent {
public:
    bool Fits(Axis axis) const { return fits_[axis]; }
    void SetFits(Axis axis, bool fits);

    void OnEnabled() override;
    void OnDisabled() override { Leave(&Rect::Beside::fit); }
    static void Describe(Fields<FitContent>& f);

private:
    std::array<bool, 2> fits_{};
};

}  // namespace tallivar
