#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/core/Object.h"
#include "engine/input/Action.h"

namespace tallivar {

// Waits for the player to press what an action shall be bound to. Keys held at the start don't count. A key is offered when it is released:
// only then is it known whether it was a combination, and the press can no longer reach the screen behind.
class BindingListener : public Object {
public:
    struct Find {
        InputSource source;
        bool isCombination = false;  // Other keys were down with it; the source is the first of them.
    };

    struct Request {
        bool keys = false, mouseButtons = false, pads = false;
        // May refuse; then listening goes on, unless it was stopped meanwhile. Without it everything is accepted.
        std::function<bool(const Find&)> found;
        std::function<void(InputSource)> added;
        // Comes once, however the listening ends, and after "added". Only a listener that is destroyed says nothing.
        std::function<void()> ended;
    };

    // Ends the listening before it, if any.
    void Listen(Request request);
    void Stop();
    bool IsListening() const { return request_.has_value(); }

    // For the engine, once a frame.
    static void RenewAll();

private:
    void Renew();
    void NotePresses();
    void Offer(const Find& find);

    std::optional<Request> request_;
    int round_ = 0;
    // What has gone down since the last offer: keys, or else a single button.
    std::vector<InputSource> pressed_;
};

}  // namespace tallivar
