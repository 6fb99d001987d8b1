#pragma once

#include "engine/core/Event.h"
#include "engine/core/The.h"

namespace tallivar {

// Stores which widget is currently raising an event, so that one listener can serve several widgets.
template <class Widget>
class Raising {
public:
    static Widget* Current() { return The<Raising>().current_.Get(); }

    static void Raise(Widget& widget, const Event<>& event) {
        const Ref<Widget> outer = std::exchange(The<Raising>().current_, widget);
        event.Raise();
        The<Raising>().current_ = outer;
    }

private:
    Ref<Widget> current_;
};

}  // namespace tallivar
