/*
 * Reads and writes the values that tweeners animate on graphics, visuals and cameras. Each pair of
 * `Value` and `SetValue` finds its component on the tweener's own object; without one, `Value`
 * returns a fixed number or colour and `SetValue` does nothing. Fading is the special case: it
 * goes through a table of component types, since alpha is stored differently in each.
 */
#include "game/presentation/tweens/LookTweeners.h"

#include "engine/animation/figures/Puppet.h"
#include "engine/render/Camera.h"
#include "engine/render/Scenery.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/components/KeshCanvasGroup.h"
#include "game/Framework/components/KeshRendererGroup.h"

namespace tallivar {
namespace {

// A type of component that can be faded.
struct Fadeable {
    Component* (*find)(const SceneObject& object);
    float (*get)(Component& target);
    void (*set)(Component& target, float alpha);
};

template <class T>
Component* Find(const SceneObject& object) {
    return dynamic_cast<Component*>(object.Get<T>());
}

template <class T>
constexpr Fadeable byItsAlpha{Find<T>, [](Component& target) { return static_cast<T&>(target).Alpha(); },
                              [](Component& target, float alpha) { static_cast<T&>(target).SetAlpha(alpha); }};

// For types without alpha functions. Only the `a` of the colour is written, so fading keeps the
// hue.
template <class T, Colour T::*colour>
constexpr Fadeable byItsColour{Find<T>, [](Component& target) { return (dynamic_cast<T&>(target).*colour).a; },
                               [](Component& target, float alpha) { (dynamic_cast<T&>(target).*colour).a = alpha; }};

// The order is the priority: on an object with both a `Group` and a `Graphic`, the group is faded.
// `kind_` is an index into this table.
constexpr Fadeable fadeables[] = {
    byItsAlpha<KeshRendererGroup>,      byItsAlpha<KeshCanvasGroup>, byItsAlpha<Group>,
    byItsColour<Puppet, &Puppet::tint>, byItsAlpha<Graphic>,         byItsColour<Visual, &Visual::colour>,
};

}  // namespace

// Searches only while `target_` is empty, so later calls reuse the component and its `kind_`.
// After a failed search `kind_` means nothing, so callers must check the result before using it.
bool TweenAlpha::FindTarget() const {
    for (size_t kind = 0; !target_ && kind < std::size(fadeables); ++kind) {
        target_ = fadeables[kind].find(GetObject());
        kind_ = kind;
    }
    return static_cast<bool>(target_);
}

float TweenAlpha::Value() const { return FindTarget() ? fadeables[kind_].get(*target_) : 1; }

void TweenAlpha::SetValue(float alpha) {
    if (FindTarget()) fadeables[kind_].set(*target_, alpha);
}
REGISTER(TweenAlpha);

Colour TweenColor::Value() const {
    if (const Graphic* graphic = graphic_.Beside(*this)) return graphic->GetColour();
    const Visual* visual = visual_.Beside(*this);
    return visual ? visual->colour : Colour::black;
}

void TweenColor::SetValue(Colour colour) {
    if (Graphic* graphic = graphic_.Beside(*this)) return graphic->SetColour(colour);
    Visual* visual = visual_.Beside(*this);
    if (!visual) return;
    visual->colour = colour;
    // The sum ignores alpha: 0.002 in each channel gives 0.006 and turns the light off, however
    // opaque the colour is.
    if (dynamic_cast<GroundLight*>(visual)) visual->SetEnabled(colour.r + colour.g + colour.b > 0.01f);
}
REGISTER(TweenColor);

float TweenFill::Value() const { return picture_.Beside(*this) ? picture_.Beside(*this)->Fill() : 0; }

void TweenFill::SetValue(float fill) {
    if (Picture* picture = picture_.Beside(*this)) picture->SetFill(fill);
}
REGISTER(TweenFill);

float TweenFOV::Value() const { return camera_.Beside(*this) ? camera_.Beside(*this)->lens.fieldOfView : 0; }

void TweenFOV::SetValue(float fieldOfView) {
    if (Camera* camera = camera_.Beside(*this)) camera->lens.fieldOfView = fieldOfView;
}
REGISTER(TweenFOV);

float TweenOrthoSize::Value() const { return camera_.Beside(*this) ? camera_.Beside(*this)->lens.halfHeight : 0; }

// Writes the lens whatever the camera's projection is, as `TweenFOV` does with its own field.
void TweenOrthoSize::SetValue(float halfHeight) {
    if (Camera* camera = camera_.Beside(*this)) camera->lens.halfHeight = halfHeight;
}
REGISTER(TweenOrthoSize);

}  // namespace tallivar
