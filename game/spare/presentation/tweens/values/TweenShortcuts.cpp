/*
 * Starts tweens of properties that are chosen by name. A table maps each name and target class to
 * a way of reading and writing the property as up to four numbers. `Reached` finds the row that
 * fits a target, and `Begin` turns it into a tween through `KeshTweenPro::To`, with a setter that
 * holds a copy of the `Reached`. The public functions differ in where the start and the end come
 * from: the caller, or the property's current value. Bezier paths and line colours bypass the
 * table, because their ends don't fit into four numbers.
 */
#include "game/spare/presentation/tweens/values/TweenShortcuts.h"

#include "engine/audio/Voice.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/FieldPath.h"
#include "engine/core/text/Format.h"
#include "engine/render/Camera.h"
#include "engine/render/Scenery.h"
#include "engine/render/effects/Line.h"
#include "engine/render/effects/Trail.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/LayoutElement.h"
#include "game/Framework/components/KeshCanvasGroup.h"
#include "game/Framework/components/KeshRendererGroup.h"

namespace tallivar {
namespace {

// Access to a property: a described field of a class or, if there is none, a getter and a setter.
struct Property {
    // Must be true before `get` or `set` is called, because those cast the target without a check.
    bool (*isIn)(Object&);
    // The path of the field, which may lead into a nested one, as in `lens.farPlane`. Empty if
    // `get` and `set` are used instead.
    std::string_view field;
    Vec4 (*get)(Object&) = nullptr;
    void (*set)(Object&, Vec4) = nullptr;
};

template <class T>
bool IsA(Object& target) {
    // A dynamic cast, so a row for a base class also serves the classes derived from it.
    return dynamic_cast<T*>(&target) != nullptr;
}

template <class T>
constexpr Property Described(std::string_view field) {
    return {IsA<T>, field};
}

// Builds a property from a getter and a setter, which may be member functions or free functions
// that take the object first. The field name stays empty, which is how `Reached` tells the two
// kinds apart.
template <class T, auto getter, auto setter>
constexpr Property behind{
    .isIn = IsA<T>,
    .get = [](Object& target) { return ShortcutValue(std::invoke(getter, static_cast<T&>(target))).numbers; },
    .set =
        [](Object& target, Vec4 numbers) {
            using Value = std::invoke_result_t<decltype(getter), T&>;
            // The getter's type decides how the four numbers become a value again: the first one
            // alone for a float, all four for a colour, and otherwise as many as the vector type
            // takes.
            if constexpr (std::is_same_v<Value, float>) {
                std::invoke(setter, static_cast<T&>(target), numbers.x);
            } else if constexpr (std::is_same_v<Value, Colour>) {
                std::invoke(setter, static_cast<T&>(target), Colour{numbers.x, numbers.y, numbers.z, numbers.w});
            } else {
                std::invoke(setter, static_cast<T&>(target), Value(numbers));
            }
        },
};

Vec2 ScrollOf(ScrollView& view) { return view.Position(); }
void SetScroll(ScrollView& view, Vec2 position) { view.SetPosition(position); }
// A corner and a size instead of two corners, so that x and y move the window and z and w resize
// it. A window from (0.25, 0) to (0.75, 1) reads as 0.25, 0, 0.5, 1.
Vec4 WindowOf(Picture& picture) { return {picture.window.min, picture.window.Size()}; }
void SetWindow(Picture& picture, Vec4 box) { picture.window = {Vec2(box), Vec2(box) + Vec2(box.z, box.w)}; }
Vec3 DeepPlaceOf(Rect& rect) { return {rect.AnchoredPosition(), rect.GetObject().LocalPosition().z}; }
void SetDeepPlace(Rect& rect, Vec3 place) {
    // Writes the depth with x and y unchanged. The anchored position comes second and settles
    // those two.
    rect.GetObject().SetLocalPosition({Vec2(rect.GetObject().LocalPosition()), place.z});
    rect.SetAnchoredPosition(Vec2(place));
}
Vec2 WidthsOf(Trail& trail) { return trail.widthFactor * Vec2(trail.width.Evaluate(0), trail.width.Evaluate(1)); }
void SetWidths(Trail& trail, Vec2 widths) {
    // `WidthsOf` has already multiplied the factor in. With a factor of 2 and a curve from 0.5 to
    // 0.1 it reads 1 and 0.2; if the factor stayed 2, writing these back would double the trail.
    trail.widthFactor = 1;
    while (!trail.width.Empty()) trail.width.RemoveKey(0);
    // The keys lie at times 0 and 1, so the difference in width is also the slope of the straight
    // line between them. Widths 1 and 0.2 give -0.8 at both keys. A curve with more keys is
    // flattened to this line by the first write.
    const float slope = widths.y - widths.x;
    trail.width.AddKey({0, widths.x, slope, slope});
    trail.width.AddKey({1, widths.y, slope, slope});
}
Colour ColourOf(KeshRendererGroup& group) {
    // The first renderer stands for the whole group, since its members may differ in colour.
    // `SetColourOf` then goes through the group.
    return group.rendererList.empty() || !group.rendererList[0] ? Colour::white : KeshRendererGroup::GetColor(*group.rendererList[0]);
}
void SetColourOf(KeshRendererGroup& group, Colour colour) { group.SetColour(colour); }

constexpr Property place = behind<SceneObject, &SceneObject::Position, &SceneObject::SetPosition>;
constexpr Property localPlace = behind<SceneObject, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition>;
constexpr Property angles = behind<SceneObject, &SceneObject::Angles, &SceneObject::SetAngles>;
constexpr Property localAngles = behind<SceneObject, &SceneObject::LocalAngles, &SceneObject::SetLocalAngles>;
constexpr Property localScale = behind<SceneObject, &SceneObject::LocalScale, &SceneObject::SetLocalScale>;
constexpr Property deepPlace = behind<Rect, DeepPlaceOf, SetDeepPlace>;
constexpr Property scroll = behind<ScrollView, ScrollOf, SetScroll>;
constexpr Property window = behind<Picture, WindowOf, SetWindow>;

// How the numbers of a row are used. `Straight` blends them one by one, and `Turn` treats them as
// angles but blends rotations. For `Shake` and `Punch` the end is a strength or a direction, not a
// value to arrive at.
enum class Way { Straight, Turn, Shake, Punch };
// The first four are indices into a `Vec4`, so their order matters. `all` is 4, which is no valid
// index and has to be checked for first.
enum Part { x, y, z, w, all };

struct Shortcut {
    std::string_view name;
    Property property;
    // Rows with the same type replace each other's tweens on an object, even if their names
    // differ, as with `TweenMove` and its local counterpart's separate types, which can coexist.
    TweenClassType classType;
    Part part = all;
    Way way = Way::Straight;
};

namespace table {
using enum TweenClassType;
// Searched from the top, and the first row that fits both the name and the target wins, so where a
// target belongs to several classes the order decides. A name may appear once for each class.
// Whole rotations turn, but single angles go straight: `TweenRotateY` from 0 to 720 asks for two
// full turns, which a blend of rotations couldn't express. `TweenUVRectW` and `TweenUVRectH` use z
// and w, because that is where the window's size is.
constexpr Shortcut shortcuts[] = {
    {"TweenMove", place, position},
    {"TweenMoveX", place, positionX, x},
    {"TweenMoveY", place, positionY, y},
    {"TweenMoveZ", place, positionZ, z},
    {"TweenLocalMove", localPlace, localPosition},
    {"TweenLocalMoveX", localPlace, localPositionX, x},
    {"TweenLocalMoveY", localPlace, localPositionY, y},
    {"TweenLocalMoveZ", localPlace, localPositionZ, z},
    {"TweenRotate", angles, rotation, all, Way::Turn},
    {"TweenRotateQuaternion", angles, rotation, all, Way::Turn},
    {"TweenLookAt", angles, rotation, all, Way::Turn},
    {"TweenRotateX", angles, rotationX, x},
    {"TweenRotateY", angles, rotationY, y},
    {"TweenRotateZ", angles, rotationZ, z},
    {"TweenLocalRotate", localAngles, localRotation, all, Way::Turn},
    {"TweenLocalRotateQuaternion", localAngles, localRotation, all, Way::Turn},
    {"TweenLocalRotateX", localAngles, localRotationX, x},
    {"TweenLocalRotateY", localAngles, localRotationY, y},
    {"TweenLocalRotateZ", localAngles, localRotationZ, z},
    {"TweenScale", localScale, scale},
    {"TweenScaleX", localScale, scaleX, x},
    {"TweenScaleY", localScale, scaleY, y},
    {"TweenScaleZ", localScale, scaleZ, z},
    {"TweenShakePosition", localPlace, localPosition, all, Way::Shake},
    {"TweenShakeRotation", localAngles, localRotation, all, Way::Shake},
    {"TweenShakeScale", localScale, scale, all, Way::Shake},
    {"TweenPunchPosition", localPlace, localPosition, all, Way::Punch},
    {"TweenPunchRotation", localAngles, localRotation, all, Way::Punch},
    {"TweenPunchScale", localScale, scale, all, Way::Punch},

    {"TweenColor", Described<Camera>("background"), cameraColor},
    {"TweenFarClipPlane", Described<Camera>("lens.farPlane"), farClipPlane},
    {"TweenNearClipPlane", Described<Camera>("lens.nearPlane"), nearClipPlane},
    {"TweenFieldOfView", Described<Camera>("lens.fieldOfView"), fieldOfView},
    {"TweenOrthoSize", Described<Camera>("lens.halfHeight"), orthoSize},
    {"TweenVolume", Described<Voice>("volume"), volume},
    {"TweenPitch", Described<Voice>("pitch"), pitch},
    {"TweenIntensity", Described<GroundLight>("strength"), intensity},
    {"TweenTime", Described<Trail>("life"), TweenClassType::time},
    {"TweenResize", behind<Trail, WidthsOf, SetWidths>, resize},
    {"TweenColor", Described<Visual>("colour"), color},
    {"TweenFade", Described<Visual>("colour"), color, w},  // a fade and a tween of the colour replace each other
    {"TweenFade", behind<KeshCanvasGroup, &KeshCanvasGroup::Alpha, &KeshCanvasGroup::SetAlpha>, alpha},
    {"TweenFade", behind<KeshRendererGroup, &KeshRendererGroup::Alpha, &KeshRendererGroup::SetAlpha>, alpha},
    {"TweenColor", behind<KeshRendererGroup, ColourOf, SetColourOf>, color},

    {"TweenFade", Described<Group>("alpha"), alpha},
    {"TweenColor", Described<Graphic>("colour"), color},
    {"TweenFade", Described<Graphic>("alpha"), alpha},
    {"TweenFillAmount", Described<Picture>("fill"), fillAmount},
    {"TweenUVRect", window, uvRect},
    {"TweenUVRectX", window, uvRectX, x},
    {"TweenUVRectY", window, uvRectY, y},
    {"TweenUVRectW", window, uvRectW, z},
    {"TweenUVRectH", window, uvRectH, w},
    {"TweenColor", Described<Outline>("colour"), color},
    {"TweenFade", Described<Outline>("colour"), alpha, w},
    {"TweenEffectDistance", Described<Outline>("distance"), vector2Tween},
    {"TweenFlexibleSize", Described<LayoutElement>("flexible"), flexible},
    {"TweenMinSize", Described<LayoutElement>("minimum"), minSize},
    {"TweenPreferredSize", Described<LayoutElement>("preferred"), preferredSize},
    {"TweenAnchorPos", Described<Rect>("position"), anchoredPosition},
    {"TweenAnchorPosX", Described<Rect>("position"), anchorPosX, x},
    {"TweenAnchorPosY", Described<Rect>("position"), anchorPosY, y},
    {"TweenAnchorPos3D", deepPlace, anchorPos3D},
    {"TweenAnchorPos3DX", deepPlace, anchorPos3DX, x},
    {"TweenAnchorPos3DY", deepPlace, anchorPos3DY, y},
    {"TweenAnchorPos3DZ", deepPlace, anchorPos3DZ, z},
    {"TweenAnchorMin", behind<Rect, &Rect::AnchorMin, &Rect::SetAnchorMin>, anchorMin},
    {"TweenAnchorMax", behind<Rect, &Rect::AnchorMax, &Rect::SetAnchorMax>, anchorMax},
    {"TweenPivot", Described<Rect>("pivot"), pivot},
    {"TweenPivotX", Described<Rect>("pivot"), pivotX, x},
    {"TweenPivotY", Described<Rect>("pivot"), pivotY, y},
    {"TweenSizeDelta", Described<Rect>("size"), sizeDelta},
    {"TweenNormalizedPos", scroll, normalizedPos},
    {"TweenHorizontalNormalizedPos", scroll, horizontalNormalizedPos, x},
    {"TweenVerticalNormalizedPos", scroll, verticalNormalizedPos, y},
    {"TweenValue", behind<Slider, &Slider::Value, &Slider::Set>, sliderValue},
    {"TweenValue", behind<Scrollbar, &Scrollbar::Value, &Scrollbar::Set>, scrollValue},
    {"TweenSize", Described<Scrollbar>("handleSize"), scrollValue},
};
}  // namespace table
using table::shortcuts;

// The property from one row, on one target.
class Reached {
public:
    // Finds the row for a name and a target, or throws before any tween is started. When `Reaches`
    // succeeds, it has left the row and the field access in the members, so nothing more is to be
    // stored here.
    Reached(Object& target, std::string_view name) : target_(target) {
        for (const Shortcut& row : shortcuts) {
            if (row.name == name && Reaches(row)) return;
        }
        throw std::logic_error(Format("A {0} has no {1}", NameOf(typeid(target)), name));
    }

    const Shortcut& Row() const { return *row_; }
    // The object that carries the tweener: the target itself, or the one that a component belongs
    // to.
    SceneObject& Host() const { return target_.As<SceneObject>() ? *target_.As<SceneObject>() : target_.As<Component>()->GetObject(); }

    // A single part fills all four numbers, so the value is in x whichever axis it came from. The
    // y of a position (1, 2, 3) gives 2, 2, 2, 2, and `Set` takes it back out of x.
    Vec4 Get() const { return row_->part == all ? GetWhole() : Vec4(GetWhole()[row_->part]); }

    // The other components are read again at each step, so that tweens of different axes can run at the same time.
    void Set(Vec4 numbers) const {
        // A component can be gone before the object that carries the tweener. This has to come
        // first, because `address_` leads into the target.
        if (!target_) return;
        if (row_->part != all) {
            Vec4 whole = GetWhole();
            whole[row_->part] = numbers.x;
            numbers = whole;
        }
        if (!field_) return row_->property.set(*target_, numbers);
        // Passes as many numbers as the field has, starting at x. A field in the table must
        // therefore not have more than four.
        field_->SetNumbers(address_, {&numbers.x, static_cast<size_t>(field_->NumberCount())});
    }

private:
    // Tries one row. The class is tested first, because the steps after it rely on the target's
    // type. A field that isn't found leaves `field_` empty and the search goes on.
    bool Reaches(const Shortcut& row) {
        row_ = &row;
        if (!row.property.isIn(*target_)) return false;
        if (row.property.field.empty()) return true;
        // Fields are looked up on components only, so a property of a scene object needs a getter
        // and a setter.
        const ValueView whole = ViewOf(*target_.As<Component>());
        address_ = whole.address;
        field_ = FieldPath::Find(*whole.type, row.property.field);
        return field_.has_value();
    }

    Vec4 GetWhole() const {
        if (!field_) return row_->property.get(*target_);
        // Numbers that the field lacks stay 0.
        Vec4 numbers(0);
        field_->GetNumbers(address_, {&numbers.x, static_cast<size_t>(field_->NumberCount())});
        return numbers;
    }

    Ref<Object> target_;
    const Shortcut* row_ = nullptr;
    std::optional<FieldPath> field_;
    void* address_ = nullptr;
};

// Starts the tween for a row. What `end` means depends on the row's way, and of the options a turn
// uses none, a straight tween only the snapping.
KeshTweener* Begin(const Reached& property, float duration, Vec4 start, Vec4 end, const ShortcutOptions& options = {}) {
    const Shortcut& row = property.Row();
    if (row.way == Way::Turn) {
        // Blends rotations and converts back to angles at each step. From 350 to 10 degrees about
        // one axis this covers the 20 degrees between them, where a blend of the angles would go
        // back through 340.
        const auto set = [property](Quat turn) { property.Set({ToAngles(turn), 0}); };
        return KeshTweenPro::To(property.Host(), duration, FromAngles(start), FromAngles(end), set, row.classType);
    }
    if (row.way == Way::Straight) {
        auto* tweener = KeshTweenPro::To(property.Host(), duration, start, end, std::bind_front(&Reached::Set, property), row.classType);
        tweener->plugOptions.snapping = options.snapping;
        return tweener;
    }
    constexpr float usualPunch = 0.1f;
    // A negative duration asks for the usual one. This applies to punches alone; for the other
    // ways it is passed on as it is.
    if (row.way == Way::Punch && duration < 0) duration = usualPunch;
    const TweenOffsets offsets = row.way == Way::Punch ? KeshTweenPro::Punch(end, options.rattle.vibrato, options.elasticity)
                                                       : KeshTweenPro::Shake(end, options.rattle);
    const auto set = [property](Vec3 value) { property.Set({value, 0}); };
    // The offsets are added to `start` at each step, so the property ends at `start` and not at
    // `end`.
    auto* tweener = KeshTweenPro::To(property.Host(), duration, Vec3(start), offsets, set, row.classType);
    tweener->plugOptions.snapping = options.snapping;
    return tweener;
}

}  // namespace

KeshTweener* TweenBetween(Object& target, std::string_view name, float duration, ShortcutValue start, ShortcutValue end,
                          const ShortcutOptions& options) {
    return Begin(Reached(target, name), duration, start.numbers, end.numbers, options);
}

KeshTweener* TweenFromValue(Object& target, std::string_view name, float duration, ShortcutValue start) {
    const Reached property(target, name);
    // The current value becomes the end and is read right here, before the tween writes its start.
    // A second call while the first tween is under way would take a value from the middle of it as
    // the end.
    return Begin(property, duration, start.numbers, property.Get());
}

KeshTweener* TweenToValue(Object& target, std::string_view name, float duration, ShortcutValue end) {
    const Reached property(target, name);
    // For a punch or a shake this is the usual form: the current value is the rest position and
    // `end` the strength.
    return Begin(property, duration, property.Get(), end.numbers);
}

KeshTweener* TweenWith(Object& target, std::string_view name, const TweenParam& param) {
    // The settings below can follow the start of the tween, because the first value isn't written
    // before the next update.
    KeshTweener* tweener = TweenBetween(target, name, param.duration, param.fromValue, param.toValue);
    tweener->easeMethod = param.easeMethod;
    tweener->style = param.style;
    tweener->animationCurve = param.animationCurve;
    tweener->ignoreTimeScale = param.ignoreTimeScale;
    tweener->useFixedTime = param.useFixedTime;
    tweener->delay = param.delay;
    return tweener;
}

// A tweener is destroyed with its object, so its setter may use a pointer to that.
KeshTweener* TweenBezierPosition(SceneObject& target, float duration, Vec3 start, const BezierEnd& end) {
    return KeshTweenPro::To(target, duration, start, end, std::bind_front(&SceneObject::SetPosition, &target), TweenClassType::position);
}

KeshTweener* TweenBezierLocalPosition(SceneObject& target, float duration, Vec3 start, const BezierEnd& end) {
    return KeshTweenPro::To(target, duration, start, end, std::bind_front(&SceneObject::SetLocalPosition, &target),
                            TweenClassType::localPosition);
}

KeshTweener* TweenLineColours(Line& line, float duration, const Color2& start, const Color2& end) {
    // Holds a reference that can become empty, not a plain pointer, because the line can be
    // removed while its object and the tweener live on. Both colours travel as one value, so a
    // single tweener keeps them in step.
    const auto set = [tinted = Ref(line)](const Color2& colours) {
        if (!tinted) return;
        tinted->startColour = colours.ca;
        tinted->endColour = colours.cb;
    };
    return KeshTweenPro::To(line.GetObject(), duration, start, end, set, TweenClassType::color);
}

}  // namespace tallivar
