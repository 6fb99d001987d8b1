#pragma once

#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Label;
class Picture;
class SceneObject;
class Sprite;

// The icon of a buff that a module has just given to the hero. It flies from the module to the buff's slot in the row of buffs, which calls
// its functions.
class ComFlyBuffIcon final : public Component {
public:
    static void Describe(Fields<ComFlyBuffIcon>& f);

    Ref<Picture> icon;
    Ref<Label> countText;
    float duration = 0.5f;
    Curve easing = Curve::EaseInOut(), stackedYCurve = Curve::EaseInOut();
    float stackedRise = 24, stackedPopScale = 1.12f;

    void Init(AssetRef<Sprite> sprite, int addLayers);
    // Fly to the buff's slot, or appear above the module, rise and fade out
    void StartFly(const SceneObject& module, SceneObject& buffSlot);
    void ShowStackedAt(const SceneObject& module, float lifetime, Vec2 offset);

    // Continues the icon's animation. Returns false when it has ended.
    bool Advance(float deltaTime);

private:
    bool Float();

    Vec3 start_;
    Ref<SceneObject> goal_;
    float time_ = 0, lifetime_ = 0;
};

}  // namespace tallivar
