/*
 * Turns the state of keys, mouse buttons and pads into the values of actions and sticks. Sample
 * reads each binding of an action, leaves out those that haven't been at rest since they were
 * bound, and reports the strongest value. A Stick reads no device itself but combines the values
 * of its four actions.
 */
#include "engine/input/Action.h"

#include <algorithm>

#include "engine/core/The.h"
#include "engine/input/ActionSet.h"
#include "engine/input/Devices.h"

namespace tallivar {
namespace {

struct Reading {
    float value = 0;
    InputKind kind = InputKind::None;
};

Reading Read(InputSource source, const ActionSet& set) {
    if (const Key* key = std::get_if<Key>(&source)) return {float(The<Devices>().Held(*key)), InputKind::Key};
    if (const MouseControl* button = std::get_if<MouseControl>(&source)) return {float(The<Devices>().Held(*button)), InputKind::Mouse};

    // The strongest pad wins, and of equal ones the first. If all are at rest, the kind stays
    // None.
    Reading strongest;
    for (int i = 0; i < set.PadCount(); ++i) {
        const Pad& pad = set.PadAt(i);
        const float value = pad[std::get<PadControl>(source)].Value();
        if (value > strongest.value) strongest = {value, pad.Kind()};
    }
    return strongest;
}

bool IsNone(InputSource source) {
    return std::visit([](auto control) { return control == decltype(control)::None; }, source);
}

}  // namespace

void Action::Add(InputSource source) {
    if (IsNone(source) || std::ranges::find(bindings_, source, &Binding::source) != bindings_.end()) return;

    // A source that was cleared since the last Sample gets its old state back, so a held key
    // neither falls silent nor counts as a new press.
    const auto before = std::ranges::find(justCleared_, source, &Binding::source);
    bindings_.push_back(before != justCleared_.end() ? *before : Binding{source, Read(source, set_).value == 0});
}

void Action::Clear() {
    justCleared_.insert(justCleared_.end(), bindings_.begin(), bindings_.end());
    bindings_.clear();
}

std::vector<InputSource> Action::Sources() const {
    std::vector<InputSource> sources;
    for (const Binding& binding : bindings_) sources.push_back(binding.source);
    return sources;
}

InputKind Action::Sample() {
    justCleared_.clear();
    // Typing also silences a key that was already held when it began, until that key is released.
    const bool typing = The<Devices>().IsTyping();

    float strongest = 0;
    InputKind begun = InputKind::None;
    for (Binding& binding : bindings_) {
        const Reading reading = Read(binding.source, set_);
        if (reading.value == 0) binding.seenAtRest = true;
        // A key that was pressed during text input is ignored until it is released, so that the Escape that ends editing doesn't close the
        // window.
        if (reading.value > 0 && reading.kind == InputKind::Key && typing) binding.seenAtRest = false;

        const bool counts = binding.seenAtRest && reading.value > 0;
        // A press begins when the kind that drives the binding changes: from None to Key, but also
        // from one kind of pad to another while the control is held.
        if (counts && reading.kind != binding.drivenBy) begun = lastKind_ = reading.kind;
        if (counts) strongest = std::max(strongest, reading.value);
        binding.drivenBy = counts ? reading.kind : InputKind::None;
    }
    Report(strongest);
    return begun;
}

void Stick::Renew() {
    // Up and right at 1 give a length of about 1.41; left and right at 1 cancel out and give 0.
    push_.Report(glm::length(Value()));
    push_.Renew();

    // This compares the actions, not their sum: with left and right both at 1 the stick is at 0,
    // yet its kind is taken from left, the first of equals. With all four at 0 it keeps the last
    // kind.
    const Action* strongest = std::max({&left_, &right_, &down_, &up_}, [](auto* a, auto* b) { return a->Value() < b->Value(); });
    if (strongest->Value() > 0) lastKind_ = strongest->LastKind();
}

}  // namespace tallivar
