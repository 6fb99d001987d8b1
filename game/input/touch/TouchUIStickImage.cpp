/*
 * Shows and hides the parts of the stick and places them all at one point, the stick's centre.
 * ShowAtRest and ShowHeld each set the state of every part, so they can be called in any order and
 * in every frame. A part that isn't set is skipped.
 */
#include "game/input/touch/TouchUIStickImage.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {
namespace {

constexpr float pushThatShowsArrow = 0.1f, pushThatShowsMax = 0.9f;

void ShowAt(const Ref<SceneObject>& part, Vec2 place, bool shown) {
    if (!part) return;
    part->SetActive(shown);
    // A hidden part keeps its old place until it is shown again.
    if (shown && glm::distance(Vec2(part->Position()), place) > 0.01f) part->SetPosition({place, 0});
}

}  // namespace

void TouchUIStickImage::ShowAtRest(Vec2 place) {
    ShowAt(ring, place, true);
    for (const Ref<SceneObject>& part : {knob, arrow, max}) ShowAt(part, place, false);
}

void TouchUIStickImage::ShowHeld(Vec2 place, Vec2 push) {
    const float strength = glm::length(push);
    ShowAt(ring, place, false);
    ShowAt(knob, place, true);
    ShowAt(arrow, place, strength > pushThatShowsArrow);
    ShowAt(max, place, strength >= pushThatShowsMax);
    // A strength of 0.75 gives 0.5, midway between the two sizes, and 1 gives the full size.
    if (knob) knob->SetLocalScale({Lerp(stickMinSize, stickMaxSize, (strength - 0.5f) * 2), 1});
    // The angle is counted anticlockwise from straight up: a push up gives 0 degrees, a push to
    // the right -90.
    if (arrow) arrow->SetAngles({0, 0, Degrees(std::atan2(-push.x, push.y))});
}

void TouchUIStickImage::Describe(Fields<TouchUIStickImage>& f) {
    f("activeArea", &TouchUIStickImage::activeArea);
    f("ring", &TouchUIStickImage::ring);
    f("knob", &TouchUIStickImage::knob);
    f("arrow", &TouchUIStickImage::arrow);
    f("max", &TouchUIStickImage::max);
    f("stickMinSize", &TouchUIStickImage::stickMinSize);
    f("stickMaxSize", &TouchUIStickImage::stickMaxSize);
}
REGISTER(TouchUIStickImage);

}  // namespace tallivar
