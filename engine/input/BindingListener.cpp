/*
 * Collects presses for each waiting listener and offers them once everything collected is up
 * again. The listeners share one list of Refs, which RenewAll goes through after the devices and
 * pads have been renewed. Callbacks may change a listener while it is being processed, so state is
 * cleared before they run and checked again afterwards.
 */
#include "engine/input/BindingListener.h"

#include <algorithm>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/input/Devices.h"
#include "engine/input/Pads.h"

namespace tallivar {
namespace {

struct ActiveBindingListeners {
    std::vector<Ref<BindingListener>> all;
};

bool IsHeld(InputSource source) {
    if (const Key* key = std::get_if<Key>(&source)) return The<Devices>().Held(*key);
    if (const MouseControl* button = std::get_if<MouseControl>(&source)) return The<Devices>().Held(*button);

    Pads& pads = The<Pads>();
    // A source doesn't say which pad it came from, so holding the control on any pad counts.
    for (int i = 0; i < pads.Count(); ++i) {
        if (pads.At(i)[std::get<PadControl>(source)].Held()) return true;
    }
    return false;
}

std::optional<InputSource> PressedMouseButton() {
    for (int i = 0; i < controlCount<MouseControl>; ++i) {
        if (The<Devices>().WentDown(MouseControl(i))) return MouseControl(i);
    }
    return std::nullopt;
}

std::optional<InputSource> PressedPadControl() {
    Pads& pads = The<Pads>();
    for (int index = 0; index < pads.Count(); ++index) {
        const Pad& pad = pads.At(index);
        if (!pad.WasUsed() || pad.Kind() == InputKind::Touch) continue;
        for (int i = 0; i < controlCount<PadControl>; ++i) {
            if (pad[PadControl(i)].Pressed()) return PadControl(i);
        }
    }
    return std::nullopt;
}

}  // namespace

void BindingListener::Listen(Request request) {
    Stop();
    request_ = std::move(request);
    ++round_;
    pressed_.clear();

    auto& listeners = The<ActiveBindingListeners>().all;
    // A stopped listener stays in the list until the next RenewAll, so one that is restarted
    // before then may still be there.
    if (std::ranges::find(listeners, this, &Ref<BindingListener>::Get) == listeners.end()) listeners.emplace_back(this);
}

void BindingListener::Stop() {
    // The request is taken out first, so that the callback finds the listener idle and another
    // Stop does nothing.
    const std::optional<Request> request = std::exchange(request_, std::nullopt);
    if (request && request->ended) request->ended();
}

void BindingListener::RenewAll() {
    auto& listeners = The<ActiveBindingListeners>().all;
    std::erase_if(listeners, [](const Ref<BindingListener>& listener) { return !listener || !listener->IsListening(); });
    // The count is fixed beforehand, so listeners that a callback adds wait for the next call.
    // Indices stay valid even if the vector grows.
    for (size_t i = 0, count = listeners.size(); i < count; ++i) {
        if (BindingListener* listener = listeners[i].Get(); listener && listener->IsListening()) listener->Renew();
    }
}

void BindingListener::Renew() {
    NotePresses();
    // With LeftControl pressed, then S, nothing is offered until both are up. Then the source is
    // LeftControl, and two entries make it a combination.
    if (pressed_.empty() || std::ranges::any_of(pressed_, IsHeld)) return;

    const Find find{pressed_.front(), pressed_.size() > 1};
    pressed_.clear();
    Offer(find);
}

void BindingListener::NotePresses() {
    // The first press decides: after a key only further keys are added, and after a button nothing
    // is.
    if (request_->keys && (pressed_.empty() || std::holds_alternative<Key>(pressed_.front()))) {
        // The keys before this one stand for either side, and would make every modifier a combination with itself.
        for (int i = static_cast<int>(Key::LeftShift); i < controlCount<Key>; ++i) {
            if (The<Devices>().WentDown(Key(i))) pressed_.push_back(Key(i));
        }
    }
    if (!pressed_.empty()) return;

    std::optional<InputSource> button = request_->mouseButtons ? PressedMouseButton() : std::nullopt;
    if (!button && request_->pads) button = PressedPadControl();
    if (button) pressed_.push_back(*button);
}

// Each callback may stop, restart or destroy this listener, so they are called from a copy.
void BindingListener::Offer(const Find& find) {
    const Request request = *request_;
    const Ref<BindingListener> self(this);
    const int round = round_;

    const bool accepted = !request.found || request.found(find);
    // The round differs if the callback called Listen again, in which case this find belongs to a
    // request that is over.
    if (!accepted || !self || !IsListening() || round != round_) return;

    request_.reset();
    if (request.added) request.added(find.source);
    if (self && request.ended) request.ended();
}

}  // namespace tallivar
