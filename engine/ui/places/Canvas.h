#pragma once

#include <optional>

#include "engine/render/Visual.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

// What interface objects are drawn on. It lies flat on the screen; parents come before children, later siblings lie on top.
// Figures, particles, trails and lines below it are drawn in their place among the siblings, at 100 units a metre.
//
// A root canvas covers the screen and follows its size. At 16:9 it is 1920 × 1080 units, at 4:3 1663 × 1247, at 20:9 2147 × 966:
// what must be seen together fits into 1660 × 960, the rest is anchored to the edges.
//
// A canvas below another may take an order of its own. It then leaves its place among the siblings and every clip above it, and is
// drawn with all canvases by order, equal ones by their place in the scene.
class Canvas final : public RectComponent, public TreeListener, public VisualHost {
public:
    // Orders. The first two count from that of the canvas around.
    static constexpr int choiceBoxLift = 100, dropdownLift = 500;
    static constexpr int overlayOrder = 1000, fadeOrder = 2000;

    // The nearest canvas at or above an object, and the outermost. Those that are switched off don't count.
    static Canvas* Nearest(const SceneObject& object);
    static Canvas* RootOf(const SceneObject& object);
    bool IsRoot() const { return !Around(); }

    // Pixels a unit.
    static float ScaleFor(Vec2 screenSize);
    float Scale() const;

    // Without one of its own it has the order of the canvas around, and a root has 0.
    int Order() const;
    std::optional<int> OwnOrder() const { return order_; }
    void SetOrder(std::optional<int> order);

    // Whether it takes pointers. A root does; one with an order of its own only when told so; the others as the canvas around.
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
