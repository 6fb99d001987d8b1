#include "engine/ui/pointers/PointerEvent.h"

#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// How a signal is passed to a component.
struct Route {
    bool (*handles)(const Component&);
    void (*deliver)(Component&, const PointerEvent&);
};

template <class Handler, void (Handler::*operation)(const PointerEvent&)>
constexpr Route RouteTo() {
    return {[](const Component& component) { return component.IsActiveAndEnabled() && dynamic_cast<const Handler*>(&component); },
            [](Component& component, const PointerEvent& event) { (dynamic_cast<Handler&>(component).*operation)(event); }};
}

#define ROUTE(Name) \
    case Signal::Name: return RouteTo<Name##Handler, &Name##Handler::On##Name>()
Route RouteOf(Signal signal) {
    switch (signal) {
        ROUTE(Enter);
        ROUTE(Exit);
        ROUTE(Down);
        ROUTE(Up);
        ROUTE(Click);
        ROUTE(AboutToDrag);
        ROUTE(BeginDrag);
        ROUTE(Drag);
        ROUTE(EndDrag);
        ROUTE(Drop);
        ROUTE(Wheel);
        ROUTE(Select);
        ROUTE(Deselect);
        ROUTE(Submit);
        ROUTE(Cancel);
        ROUTE(Move);
        ROUTE(UpdateSelected);
    }
    throw std::invalid_argument("No such signal");
}
#undef ROUTE

// All handlers are collected before the first one is called, because each may add, remove or disable others. The references are kept on the
// stack, because handlers may send signals themselves and nothing may be allocated.
struct Waiting {
    Ref<Component> handler;
    const Waiting* next;
};

bool Deliver(const SceneObject& object, size_t before, const Waiting* waiting, const Route& route, const PointerEvent& event) {
    for (size_t i = before; i-- > 0;) {
        Component& component = *object.Components()[i];
        if (!route.handles(component)) continue;
        const Waiting first{component, waiting};
        return Deliver(object, i, &first, route, event);
    }
    for (const Waiting* turn = waiting; turn; turn = turn->next) {
        Component* handler = turn->handler.Get();
        if (handler && handler->IsActiveAndEnabled()) Guarded("A pointer event", [&] { route.deliver(*handler, event); });
    }
    return waiting != nullptr;
}

}  // namespace

bool Send(SceneObject* object, Signal signal, const PointerEvent& event) {
    return object && Deliver(*object, object->Components().size(), nullptr, RouteOf(signal), event);
}

SceneObject* ReceiverOf(SceneObject* object, Signal signal) {
    const Route route = RouteOf(signal);
    const auto handles = [&](const auto& component) { return route.handles(*component); };
    while (object && std::ranges::none_of(object->Components(), handles)) object = object->Parent();
    return object;
}

Ref<SceneObject> SendUpwards(SceneObject* object, Signal signal, const PointerEvent& event) {
    const Ref<SceneObject> receiver = ReceiverOf(object, signal);
    Send(receiver.Get(), signal, event);
    return receiver;
}

}  // namespace tallivar
