#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/core/Object.h"
#include "engine/input/Action.h"

namespace tallivar {

// Waits for the player to press the input that an action should be bound to. Keys that are held at the start don't count. A key is reported
// when it is released, because only then is it known whether it was part of a combination, and because the press can't reach the screen
// behind any more.
class BindingListener : public Object {
public:
    struct Find {
        InputSource source;
        bool isCombination = false;  // several keys were held together; "source" is the one that was pressed first
    };

    struct Request {
        bool keys = false, mouseButtons = false, pads = false;
        // Called with each input that the player presses, and returns whether to accept it. If not, listening continues unless it was
        // stopped meanwhile. If this isn't set, every input is accepted.
        std::function<bool(const Find&)> found;
        std::function<void(InputSource)> added;
        // Called once when listening ends for any reason, after "added", but not if the listener is destroyed.
        std::function<void()> ended;
    };

    // Begins to wait for an input. If the listener is already waiting, that ends first.
    void Listen(Request request);
    void Stop();
    bool IsListening() const { return request_.has_value(); }

    // Checks for all listeners which inputs the player has pressed. Called by the engine once a frame.
    static void RenewAll();

private:
    void Renew();
    void NotePresses();
    void Offer(const Find& find);

    std::optional<Request> request_;
    int round_ = 0;
    // The inputs that were pressed since the last report: several keys, or a single button.
    std::vector<InputSource> pressed_;
};

}  // namespace tallivar
