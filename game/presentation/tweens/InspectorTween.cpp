/*
 * Builds tweens from settings in templates and reports their progress through events. GetTween is
 * the centre: on first use it calls the subclass's CreateTween, applies the shared settings,
 * connects the events and keeps the result, which Play, Pause and Restart then control. Subclasses
 * only supply the motion: of a component's field, of a material's value, or of several other
 * tweens together. Values arrive as Json and are converted when the tween is created, not when the
 * template is read.
 */
#include "game/presentation/tweens/InspectorTween.h"

#include "engine/core/Log.h"
#include "engine/core/fields/FieldPath.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Visual.h"
#include "engine/tween/MaterialTweens.h"
#include "engine/tween/ObjectTweens.h"

namespace tallivar {
namespace {

std::string_view EaseOf(const InspectorTweenBase& tween) { return tween.ease == Ease::Unset ? "" : EaseName(tween.ease); }

void SetEaseOf(InspectorTweenBase& tween, std::string_view name) {
    const std::optional<Ease> ease = name.empty() ? Ease::Unset : EaseNamed(name);
    if (!ease) Json(name).Expected("the name of an ease");
    tween.ease = *ease;
}

// Text is read as a colour. A list fills up to four numbers and leaves the rest at 0, so [3, 5]
// becomes (3, 5, 0, 0) and a fifth entry is ignored. Other kinds, such as null, give four zeros.
TweenedValue NumbersOf(const Json& written) {
    if (written.IsText()) return FromJson<Colour>(written);
    if (written.IsNumber()) return written.Real();
    Vec4 numbers(0);
    for (int i = 0; written.IsList() && i < std::min(static_cast<int>(written.Size()), 4); ++i) numbers[i] = written.Items()[i].Float();
    return numbers;
}

TweenedValue ValueFor(const FieldPath& field, const Json& written) {
    // The field's type decides, not the written form: "red" stays text for a string field, but is
    // read as a colour for other types.
    if (!field.Type().Is<std::string>()) return NumbersOf(written);
    return written.IsText() ? written.Text() : "";
}

// Whole vectors are rounded up, so that a number of cells is never too small.
template <class Whole, class Exact>
Tween TweenWholeVector(Component& component, const FieldPath& field, const TweenedValue& end, float seconds) {
    // Both lambdas copy the field path, because they run long after the caller's local one is
    // gone. The tween itself counts in fractions: on the way from 2 to 5, a value of 2.1 is stored
    // as 3.
    const auto get = [field](Component& target) { return Exact(field.Get<Whole>(ViewOf(target).address)); };
    const auto set = [field](Component& target, Exact value) { field.Set(ViewOf(target).address, Whole(glm::ceil(value))); };
    return TweenTo(component, get, set, end, seconds);
}

Tween TweenMember(Component& component, std::string_view name, const FieldPath& field, const TweenedValue& end, float seconds) {
    if (field.Type().Is<Vec2Int>()) return TweenWholeVector<Vec2Int, Vec2>(component, field, end, seconds);
    if (field.Type().Is<Vec3Int>()) return TweenWholeVector<Vec3Int, Vec3>(component, field, end, seconds);
    return TweenField(component, name, end, seconds);
}

}  // namespace

void InspectorTweenBase::Describe(Fields<InspectorTweenBase>& f) {
    using Self = InspectorTweenBase;
    f("autoPlay", &Self::autoPlay);
    f("loops", &Self::loops);
    f("updateType", &Self::updateType);
    f("duration", &Self::duration);
    f("delay", &Self::delay);
    // Goes through two functions so that templates hold the ease's name, with Unset written as
    // empty text.
    f("ease", EaseOf, SetEaseOf);
    f("animationCurve", &Self::animationCurve);
    f("onStart", &Self::onStart);
    f("onPlay", &Self::onPlay);
    f("onPause", &Self::onPause);
    f("onUpdate", &Self::onUpdate);
    f("onStepComplete", &Self::onStepComplete);
    f("onComplete", &Self::onComplete);
    f("onTweenCreated", &Self::onTweenCreated);
    f("onRewind", &Self::onRewind);
    f("OnTweenerReset", &Self::OnTweenerReset);
    f.Operation("Play", &Self::Play);
    f.Operation("Pause", &Self::Pause);
    f.Operation("Restart", &Self::Restart);
    f.Operation("ResetTween", &Self::ResetTween);
}

Tween InspectorTweenBase::GetTween() {
    if (tween_) return tween_;
    tween_ = CreateTween();
    if (!tween_) return tween_;

    // Holds the tween until someone plays it. The events are connected further down, so this pause
    // isn't meant for onPause.
    tween_.Pause();
    tween_.Keep().Target(*this).In(updateType).Delay(delay).Loops(loops == 0 ? 1 : loops);
    if (ease == Ease::Unset) {
        tween_.Ease(animationCurve);
    } else {
        tween_.Ease(ease);
    }
    // The names don't match one to one: Step, the moment of each update, raises onUpdate, while
    // LoopEnd raises onStepComplete.
    const std::pair<TweenMoment, Event<>*> news[] = {
        {TweenMoment::Start, &onStart},          {TweenMoment::Play, &onPlay},         {TweenMoment::Pause, &onPause},
        {TweenMoment::Step, &onUpdate},          {TweenMoment::Complete, &onComplete}, {TweenMoment::Rewind, &onRewind},
        {TweenMoment::LoopEnd, &onStepComplete},
    };
    // Copies only the pointer, since the array ends with this call. The events are members of the
    // component, so listeners that are added later are called too.
    for (const auto& [moment, event] : news) tween_.On(moment, [told = event] { told->Raise(); });
    // Raised once tween_ is set and configured, so a listener that calls GetTween receives this
    // tween instead of creating a second one.
    onTweenCreated.Raise();
    return tween_;
}

Tween InspectorTweenBase::Play() {
    GetTween().Play();
    return tween_;
}

Tween InspectorTweenBase::Pause() {
    GetTween().Pause();
    return tween_;
}

Tween InspectorTweenBase::Restart() {
    GetTween().Restart();
    return tween_;
}

void InspectorTweenBase::OnEnabled() {
    if (autoPlay) Play();
}

void InspectorValueTween::Describe(Fields<InspectorValueTween>& f) {
    f.Base<InspectorTweenBase>();
    f("useStartValue", &InspectorValueTween::useStartValue);
    f("startValue", &InspectorValueTween::startValue);
    f("endValue", &InspectorValueTween::endValue);
}

void ComponentDo::Describe(Fields<ComponentDo>& f) {
    f.Base<InspectorValueTween>();
    f("component", &ComponentDo::component);
    f("variableName", &ComponentDo::variableName);
}
REGISTER(ComponentDo);

Tween ComponentDo::CreateTween() {
    const std::optional<FieldPath> field = component ? FieldPath::Find(*ViewOf(*component).type, variableName) : std::nullopt;
    const Tween tween = field ? TweenMember(*component, variableName, *field, ValueFor(*field, endValue), duration) : Tween();
    // An empty tween isn't kept by GetTween, so the search is repeated at the next use, for
    // example after the component has been set. That is why the warning is limited to once.
    if (!tween) Log::WarningOnce("The ComponentDo of {0} finds no \"{1}\" to move", GetObject().Path(), variableName);
    // Reading the field is valid here because a tween only exists if the field was found.
    return tween && useStartValue ? tween.StartAt(ValueFor(*field, startValue)) : tween;
}

void ComponentDo::ResetTween() {
    // Listeners of OnTweenerReset are called before the field is written, so they still see its
    // old value. The start value is applied even if useStartValue is off.
    InspectorValueTween::ResetTween();
    if (!component || startValue.IsNull()) return;
    const ValueView whole = ViewOf(*component);
    if (const std::optional<FieldPath> field = FieldPath::Find(*whole.type, variableName)) {
        field->Change(whole.address, [&](ValueView value) { ReadJson(value, startValue); });
    }
}

void MaterialDo::Describe(Fields<MaterialDo>& f) {
    f.Base<InspectorValueTween>();
    f("targetRenderer", &MaterialDo::targetRenderer);
    f("propertyName", &MaterialDo::propertyName);
}
REGISTER(MaterialDo);

Tween MaterialDo::CreateTween() {
    // The visual that is found is stored, so later tweens use it without a new search. Inactive
    // objects count as well.
    if (!targetRenderer) targetRenderer = GetObject().InChildren<Visual>(Inactive::Too);
    if (!targetRenderer) return {};
    const Tween tween = TweenMaterial(targetRenderer->Material(), std::string_view(propertyName), NumbersOf(endValue), duration);
    return useStartValue ? tween.StartAt(NumbersOf(startValue)) : tween;
}

void MultiInspectorTween::Describe(Fields<MultiInspectorTween>& f) {
    f.Base<InspectorTweenBase>();
    f("doTweens", &MultiInspectorTween::doTweens);
}
REGISTER(MultiInspectorTween);

Tween MultiInspectorTween::CreateTween() {
    // A member's GetTween can lead back here before this tween is kept, for instance if two of
    // these components list each other. The flag ends that recursion with an empty tween.
    if (gathering_) {
        Log::WarningOnce("The MultiInspectorTween of {0} is among its own members", GetObject().Path());
        return {};
    }
    gathering_ = true;
    const Sequence together;
    for (const Ref<InspectorTweenBase>& member : doTweens) {
        // Position 0 lets the members start together instead of one after another. GetTween brings
        // along each member's own delay, ease, loops and events.
        if (member) together.Insert(0, member->GetTween());
    }
    gathering_ = false;
    return together;
}

}  // namespace tallivar
