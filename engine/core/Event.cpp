/*
 * Keeps an event's listeners in a counted list that is copied only if it must change while a Raise
 * runs over it. All changes go through Changeable(), which returns the event's own list or, if
 * others use it, a copy that replaces it. A list that loses its last user is emptied and kept for
 * the next event. Listeners from a template have no "invoke" and stand before those from code.
 */
#include "engine/core/Event.h"

#include <algorithm>

#include "engine/core/LivingListeners.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace tallivar {
namespace {

template <class Listener>
bool SameListener(const Listener& a, const Listener& b) {
    return a.object == b.object && a.operation == b.operation;
}

// Lists are reused and never freed, so this one knows every listener.
struct AllEvents : EventBase {
    static std::vector<List*>& Lists() {
        static auto& lists = *new std::vector<List*>;
        return lists;
    }
    static int LivingIn(const List& list) {
        return std::ranges::count_if(list.listeners, [](const Listener& listener) { return bool(listener.object); });
    }
};

}  // namespace

// Spare lists are empty and add nothing. A listener counts twice while a running Raise still holds
// the old list of an event that has changed.
size_t CountLivingListeners() {
    size_t count = 0;
    for (const auto* list : AllEvents::Lists()) count += AllEvents::LivingIn(*list);
    return count;
}

EventBase& EventBase::operator=(EventBase&& other) noexcept {
    if (this != &other) Release(std::exchange(list_, std::exchange(other.list_, nullptr)));
    return *this;
}

int EventBase::Count() const { return list_ ? AllEvents::LivingIn(*list_) : 0; }

void EventBase::Append(Listener listener) {
    std::vector<Listener>& listeners = Changeable();
    // Listeners whose object is gone are removed only when the list would have to grow. That costs no time otherwise, and they never pile
    // up.
    if (listeners.size() == listeners.capacity()) std::erase_if(listeners, [](const Listener& old) { return old.invoke && !old.object; });
    listeners.push_back(std::move(listener));
}

bool EventBase::Holds(const Listener& equal) const {
    return list_ && std::ranges::any_of(list_->listeners, [&](const Listener& listener) { return SameListener(listener, equal); });
}

void EventBase::RemoveLast(const Listener& equal) {
    // Avoids copying a shared list for nothing, and makes sure that the search below finds
    // something.
    if (!Holds(equal)) return;
    std::vector<Listener>& listeners = Changeable();
    const auto last = std::find_if(listeners.rbegin(), listeners.rend(), [&](const Listener& each) { return SameListener(each, equal); });
    // base() lies one place behind the element that a reverse iterator stands for. In A, B, A the
    // last A is rbegin(), whose base is 3, so one step on gives index 2.
    listeners.erase(std::next(last).base());
}

void EventBase::RemoveAll() {
    if (list_) std::erase_if(Changeable(), [](const Listener& listener) { return listener.invoke; });
}

// Listeners from a template stay, even if this object is their target.
void EventBase::RemoveAllOf(const Object* object) {
    if (list_) std::erase_if(Changeable(), [&](const Listener& listener) { return listener.invoke && listener.object == Ref(object); });
}

void EventBase::AddWritten(Written written) {
    std::vector<Listener>& listeners = Changeable();
    const auto firstFromCode = std::ranges::find_if(listeners, [](const Listener& listener) { return listener.invoke; });
    // With two listeners from templates and one from code, the new one gets index 2. If there are
    // none from code, it goes to the end.
    listeners.insert(firstFromCode, {written.target, nullptr, {}, std::const_pointer_cast<WrittenCall>(std::move(written.call))});
}

std::vector<EventBase::Written> EventBase::AllWritten() const {
    std::vector<Written> all;
    if (!list_) return all;
    for (const Listener& listener : list_->listeners) {
        if (!listener.invoke) all.push_back({listener.object.GetObject(), std::static_pointer_cast<const WrittenCall>(listener.closure)});
    }
    return all;
}

void EventBase::RemoveWritten() {
    if (list_) std::erase_if(Changeable(), [](const Listener& listener) { return !listener.invoke; });
}

void EventBase::CallWritten(const Listener& listener) {
    // Tell has checked that "invoke" is null, so the closure is a WrittenCall, and that the object
    // exists.
    static_cast<const WrittenCall*>(listener.closure.get())->Call(*listener.object.GetObject());
}

void EventBase::LogCaught(const Listener& listener) {
    const Object* object = listener.object.GetObject();
    // Lambdas with a token and plain functions belong to a bare Object, whose type name would tell
    // nothing.
    Log::Caught(object && typeid(*object) != typeid(Object) ? "A listener of " + NameOf(typeid(*object)) : "A listener");
}

// Tell skips listeners without a living object, so plain functions share this one, which is never
// destroyed.
RefBase EventBase::Everlasting() {
    static Object* const object = new Object;
    return Ref(object);
}

std::vector<EventBase::Listener>& EventBase::Changeable() {
    // The event itself is one user, and each running Raise is another.
    if (list_ && list_->users == 1) return list_->listeners;

    std::vector<List*>& spare = SpareLists();
    if (spare.empty()) spare.push_back(AllEvents::Lists().emplace_back(new List));
    List* const own = spare.back();
    spare.pop_back();
    own->users = 1;
    if (list_) own->listeners = list_->listeners;
    // The old list, if any, still has users here, so this only gives up the event's share.
    Release(std::exchange(list_, own));
    return own->listeners;
}

// Long lists give back their memory, otherwise every list would be long in time.
void EventBase::Recycle(List* list) {
    constexpr size_t few = 8;
    list->listeners.clear();
    if (list->listeners.capacity() > few) list->listeners.shrink_to_fit();
    // Added last, so that a closure's destructor, run by clear(), can't be handed this list while
    // it is being emptied.
    SpareLists().push_back(list);
}

// Never destroyed, because events may be static variables.
std::vector<EventBase::List*>& EventBase::SpareLists() {
    static auto& spare = *new std::vector<List*>;
    return spare;
}

}  // namespace tallivar
