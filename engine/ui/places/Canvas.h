#pragma once

#include <optional>

#include "engine/render/Visual.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

// The surface for interface objects, flat on the screen. Parents are drawn before their children, and later siblings on top. Figures,
// particles, trails and lines below a canvas are drawn in their place among the siblings, at 100 units a metre.
//
// A root canvas covers the screen. At 16:9 its size is 1920 × 1080 units, at 4:3 1663 × 1247, at 20:9 2147 × 966. Content that must be
// visible together should fit into 1660 × 960; anchor the rest to the edges.
//
// A canvas below another may have its own order. It is then drawn independently of its siblings, and isn't cropped by the ClipRects above
// it. All such canvases are drawn by order, and those with equal orders by their position in the scene.
class Canvas final : public RectComponent, public TreeListener, public VisualHost {
public:
    // Useful drawing orders. The first two are added to that of the surrounding canvas.
    static constexpr int choiceBoxLift = 100, dropdownLift = 500;
    static constexpr int overlayOrder = 1000, fadeOrder = 2000;

    // The nearest canvas at or above an object, and the outermost one. Disabled canvases don't count.
    static Canvas* Nearest(const SceneObject& object);
    static Canvas* RootOf(const SceneObject& object);
    bool IsRoot() const { return !Around(); }

    // The number of pixels for each canvas unit.
    static float ScaleFor(Vec2 screenSize);
    float Scale() const;

    // The drawing order: a canvas with a higher one is drawn above the others. Without its own order, a canvas has that of the surrounding
    // one, and a root canvas has 0.
    int Order() const;
    std::optional<int> OwnOrder() const { return order_; }
    void SetOrder(std::optional<int> order);

    // Whether the canvas receives pointer input. Unless it is set, a root canvas does, one with its own drawing order doesn't, and any
    // other is like the surrounding one.
    bool Hits() const;
    std::optional<bool> OwnHits() const { return hits_; }
    void SetHits(std::optional<bool> hits);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnAncestryChanged() override;
    static void Describe(Fields<Canvas>& f);

private:
    Canvas* Around() const;
    void CoverScreen();

    std::optional<int> order_;
    std::optional<bool> hits_;
};

}  // namespace tallivar
