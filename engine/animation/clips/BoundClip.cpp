/*
 * Ties the lines of a clip to the objects and fields they animate, and writes the values for a
 * given time. Bind does the searching once, by path, component and field, so that Show only has to
 * go through the finished bindings. Lines with numbers are written on every call, while other
 * values are written only when a different change is due.
 */
#include "engine/animation/clips/BoundClip.h"

#include "engine/core/Log.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

// If a track has fewer numbers than the value, the other components stay.
Vec3 Overlaid(Vec3 value, Vec4 numbers, int width) {
    // A Vec3 has three places, so a fourth number is dropped.
    for (int i = 0; i < std::min(width, 3); ++i) value[i] = numbers[i];
    return value;
}

// A single angle is a rotation in the picture's plane.
Vec3 Angles(Vec4 numbers, int width) { return width == 1 ? Vec3(0, 0, numbers.x) : Vec3(numbers); }

// What a line without a component can animate: values of the scene object itself. For "active" a
// number from 0.5 up means on.
constexpr std::pair<std::string_view, void (*)(SceneObject&, Vec4, int)> ownValues[] = {
    {"position", [](SceneObject& o, Vec4 numbers, int width) { o.SetLocalPosition(Overlaid(o.LocalPosition(), numbers, width)); }},
    {"rotation", [](SceneObject& o, Vec4 numbers, int width) { o.SetLocalAngles(Angles(numbers, width)); }},
    {"scale", [](SceneObject& o, Vec4 numbers, int width) { o.SetLocalScale(Overlaid(o.LocalScale(), numbers, width)); }},
    {"active", [](SceneObject& o, Vec4 numbers, int) { o.SetActive(numbers.x >= 0.5f); }},
};

std::string Missing(const Clip& clip, const Clip::Line& line) {
    const std::string value = line.component.empty() ? line.field : line.component + "." + line.field;
    return Format("the clip {0} finds no {1} at \"{2}\"", clip.Name(), value, line.path);
}

}  // namespace

BoundClip::BoundClip(AssetRef<Clip> clip, SceneObject& root) : clip_(std::move(clip)) {
    // A line that finds nothing is logged and left out, and the others still play.
    for (const Clip::Line& line : clip_->lines) {
        if (std::optional<Binding> binding = Bind(line, root)) {
            bindings_.push_back(std::move(*binding));
        } else {
            Log::WarningOnce("{0}: {1}", root.Name(), Missing(*clip_, line));
        }
    }
}

// Searches just as the constructor does, but collects the faults and keeps no bindings.
void BoundClip::Check(const Clip& clip, SceneObject& root, std::vector<std::string>& faults) {
    for (const Clip::Line& line : clip.lines) {
        if (!Bind(line, root)) faults.push_back(Missing(clip, line));
    }
}

std::optional<BoundClip::Binding> BoundClip::Bind(const Clip::Line& line, SceneObject& root) {
    SceneObject* object = line.path.empty() ? &root : root.Child(line.path);
    if (!object) return std::nullopt;
    if (line.component.empty()) {
        for (const auto& [name, setter] : ownValues) {
            // These setters take numbers, so a line with changes finds nothing here.
            if (name == line.field && line.numbers)
                return Binding{.line = &line, .object = object, .target = object, .address = object, .own = setter};
        }
        return std::nullopt;
    }

    const ClassType* kind = ClassType::Find(line.component);
    if (!kind) return std::nullopt;
    for (Component* component : object->GetAll<Component>()) {
        // A component of a derived class counts as well. The first one that fits decides: if it
        // lacks the field, the search ends.
        if (!IsKindOf(typeid(*component), *kind->id)) continue;
        const ValueView whole = ViewOf(*component);
        std::optional<FieldPath> field = FieldPath::Find(*whole.type, line.field);
        // Keyframes with numbers need a field that consists of numbers.
        if (!field || (line.numbers && field->NumberCount() == 0)) break;
        return Binding{.line = &line, .object = object, .target = component, .address = whole.address, .field = std::move(field)};
    }
    return std::nullopt;
}

bool BoundClip::StillFits(const SceneObject& root) const {
    // Lines that found nothing have no binding, so the counts then differ and the answer is no.
    return bindings_.size() == clip_->lines.size() && std::ranges::all_of(bindings_, [&](const Binding& binding) {
               return binding.target && root.Child(binding.line->path) == binding.object;
           });
}

void BoundClip::Show(float time) {
    for (Binding& binding : bindings_) {
        // The address points into the target and mustn't be used once that is gone.
        if (!binding.target) continue;
        if (binding.line->numbers) {
            ShowNumbers(binding, time);
        } else {
            ShowChange(binding, time);
        }
    }
}

void BoundClip::Restart() {
    // With nothing remembered as shown, the next Show writes the due change again, even if it is
    // the same one.
    for (Binding& binding : bindings_) binding.shown = nullptr;
}

void BoundClip::ShowNumbers(const Binding& binding, float time) {
    const KeyLine& keys = *binding.line->numbers;
    const Vec4 numbers = keys.At(time);
    // Bind sets a setter of its own only together with the scene object's address, so the cast
    // holds.
    if (binding.own) return binding.own(*static_cast<SceneObject*>(binding.address), numbers, keys.Width());
    // A line of four numbers on a field of three writes three, and a line of two writes the first
    // two.
    binding.field->SetNumbers(binding.address, {&numbers.x, static_cast<size_t>(std::min(keys.Width(), binding.field->NumberCount()))});
}

void BoundClip::ShowChange(Binding& binding, float time) const {
    // The first change also holds before its time. With changes at 1 and 2 s, both 0.5 and 1.5
    // give the first, and 2 gives the second. The loop keeps the last one that is due, so it
    // relies on their order, and the list mustn't be empty.
    const Clip::Line::Change* due = &binding.line->changes.front();
    for (const Clip::Line::Change& change : binding.line->changes) {
        if (change.time <= time) due = &change;
    }
    // The change is noted before it is written, so one that can't be read is tried once and not in
    // every frame.
    if (std::exchange(binding.shown, due) == due) return;
    try {
        binding.field->Change(binding.address, [&](ValueView value) { ReadJson(value, due->value); });
    } catch (const JsonError& error) {
        Log::WarningOnce("The clip {0}, {1}: {2}", clip_->Name(), binding.line->field, error.what());
    }
}

}  // namespace tallivar
