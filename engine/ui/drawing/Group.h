// Components that speak for everything below their object.
#pragma once

#include "engine/ui/places/Rect.h"

namespace tallivar {

// For components that must know when the groups above them lock or unlock.
class GroupListener {
public:
    virtual void OnGroupsChanged() = 0;

protected:
    ~GroupListener() = default;
};

// Fades, locks or lets the pointer through, for a whole subtree. Groups above it count too, unless it ends the chain.
class Group final : public RectComponent {
public:
    // Multiplied up the chain. Alpha 0 alone doesn't stop hits.
    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha) { alpha_ = Clamp01(alpha); }

    // Controls are usable only if all groups above them are interactable.
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);
    // With any "no" above it, a graphic isn't hit.
    bool Blocks() const { return blocks_; }
    void SetBlocks(bool blocks) { blocks_ = blocks; }

    bool EndsChain() const { return endsChain_; }
    void SetEndsChain(bool endsChain);

    // What the chain from an object upwards says.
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

// Cuts drawing and hits to its rectangle, or to the upright box around it if it is turned. Nested ones intersect.
class ClipRect final : public RectComponent {
public:
    // What the clips at and above an object leave of the screen; none if there is no clip.
    static std::optional<Area> Around(const SceneObject& object);

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace tallivar
