// Components that affect everything below their object.
#pragma once

#include "engine/ui/places/Rect.h"

namespace tallivar {

// An interface for components that are notified when the groups above them become interactable or not.
class GroupListener {
public:
    virtual void OnGroupsChanged() = 0;

protected:
    ~GroupListener() = default;
};

// Fades a subtree, disables its controls, or lets the pointer through. It is combined with the groups above it, unless it ignores them.
class Group final : public RectComponent {
public:
    // The opacity of everything below the group's object. It is multiplied by that of the groups above. Even with 0, the pointer still hits
    // the graphics.
    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha) { alpha_ = Clamp01(alpha); }

    // Controls are usable only if all groups above them are interactable.
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);
    // Whether the pointer can hit the graphics below this object. A graphic is only hit if this is true for all groups above it.
    bool Blocks() const { return blocks_; }
    void SetBlocks(bool blocks) { blocks_ = blocks; }

    bool EndsChain() const { return endsChain_; }
    void SetEndsChain(bool endsChain);

    // The combined values of all groups at and above an object: whether its controls are usable, whether it can be hit, and its opacity.
    static bool AllInteractable(const SceneObject& object);
    static bool AllBlock(const SceneObject& object);
    static float AlphaOf(const SceneObject& object);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<Group>& f);

private:
    float alpha_ = 1;
    bool interactable_ = true, blocks_ = true, endsChain_ = false;
};

// Hides everything below its object that is outside its rectangle, and lets the pointer through there. If the rectangle is rotated, the
// upright box around it counts. Nested ones leave only their common area visible.
class ClipRect final : public RectComponent {
public:
    // The area of the screen to which the ClipRects at and above an object restrict it. Empty if there are none.
    static std::optional<Area> Around(const SceneObject& object);

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace tallivar
