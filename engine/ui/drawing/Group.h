// Components that affect everything below their object.
#pragma once

#include "engine/ui/places/Rect.h"

namespace tallivar {

// A component that is notified when the groups above it become interactable or not.
class GroupListener {
public:
    virtual void OnGroupsChanged() = 0;

protected:
    ~GroupListener() = default;
};

// Fades a subtree, disables its controls, or lets the pointer through. It is combined with the groups above it, unless it ignores them.
class Group final : public RectComponent {
public:
    // Multiplied by that of the groups above. An alpha of 0 doesn't prevent hits.
    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha) { alpha_ = Clamp01(alpha); }

    // Controls are usable only if all groups above them are interactable.
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);
    // If this is false for any group above a graphic, the graphic can't be hit.
    bool Blocks() const { return blocks_; }
    void SetBlocks(bool blocks) { blocks_ = blocks; }

    bool EndsChain() const { return endsChain_; }
    void SetEndsChain(bool endsChain);

    // The combined values of all groups at and above an object.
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

// Clips drawing and hits to its rectangle, or to the upright box around it if it is rotated. Nested clips intersect.
class ClipRect final : public RectComponent {
public:
    // The area of the screen that the clips at and above an object leave visible. Empty if there is no clip.
    static std::optional<Area> Around(const SceneObject& object);

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace tallivar
