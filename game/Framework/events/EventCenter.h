#pragma once

#include <any>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/events/EventKey.h"

namespace tallivar {

// Named events, through which parts of the game communicate without depending on each other.
//
//     Visitor::EventCenter()->AddListener(ON_TOKEN_CHANGED, this, &TopBar::ShowTokens);
//
// Posting calls the listeners at once, in the order in which they were added, over the list as it was when the call began. Exceptions of
// listeners reach the caller. Listeners are Objects. Destroyed ones are skipped, but hidden or inactive ones are still called.
class EventCenter {
public:
    // Functions for events with an `EventKey`. A listener is (object, &Class::Operation), (owner, lambda) or a function. It takes the
    // arguments that the key declares, or none.
    template <class... Args, class... Listener>
    void AddListener(const EventKey<Args...>& key, Listener&&... listener) {
        static_assert(std::is_void_v<decltype(Event<Args...>().Add(listener...))>, "A lambda needs an owner here.");
        ListenersToAddTo<Args...>(key.hash).Add(std::forward<Listener>(listener)...);
    }
    // Removes one listener that is equal to this one. If it was added several times, the last one is removed.
    template <class... Args, class... Listener>
    void RemoveListener(const EventKey<Args...>& key, const Listener&... listener) {
        Topic* topic = TopicToRemoveFrom(key.name, key.hash, typeid(void(Args...)));
        if (!topic) return;
        static_cast<TopicOf<Args...>*>(topic)->event.Remove(listener...);
        ForgetIfDeserted(key.hash);
    }
    template <class... Args>
    void PostEvent(const EventKey<Args...>& key, const std::type_identity_t<Args>&... args) {
        const Topic* topic = Find(key.hash);
        if (!topic) return;
        if (*topic->signature == typeid(void(Args...))) [[likely]]
            return static_cast<const TopicOf<Args...>*>(topic)->event.RaiseThrough(args...);
        if constexpr (sizeof...(Args) < 2 && (std::is_copy_constructible_v<Args> && ...)) {
            if (TakesAnything(*topic)) return static_cast<const TopicOf<std::any>*>(topic)->event.RaiseThrough(std::any(args...));
        }
        RefusePost(key.name, *topic, sizeof...(Args));
    }

    // The same functions for events with a plain text as their name, which may come from data or contain an id. All listeners of a name
    // must take the same arguments, and a post must have exactly these, otherwise these functions throw std::logic_error. Listeners with a
    // std::any receive every post with at most one argument.
    template <class T, class Class, class... Taken>
    void AddListener(std::string_view name, T* object, void (Class::*operation)(Taken...)) {
        AddListener(EventKey<std::remove_cvref_t<Taken>...>(name), object, operation);
    }
    template <class T, class Class, class... Taken>
    void RemoveListener(std::string_view name, T* object, void (Class::*operation)(Taken...)) {
        RemoveListener(EventKey<std::remove_cvref_t<Taken>...>(name), object, operation);
    }
    template <class... Args>
    void PostEvent(std::string_view name, const Args&... args) {
        PostEvent(EventKey<std::conditional_t<std::is_array_v<Args>, std::string, Args>...>(name), args...);
    }

    // Remove all listeners of an object, of an event, or of all events
    void RemoveListenersOf(const Object* object);
    void RemoveEvent(std::string_view name);
    void RemoveAllEvent();

    // Returns the number of event names that have listeners.
    int NameCount() const { return static_cast<int>(entries_.size()); }

private:
    // The listeners of one event name.
    struct Topic {
        virtual ~Topic() = default;
        const std::type_info* signature = nullptr;
        EventBase* listeners = nullptr;
    };
    template <class... Args>
    struct TopicOf : Topic {
        TopicOf() {
            signature = &typeid(void(Args...));
            listeners = &event;
        }
        static std::unique_ptr<Topic> Make() { return std::make_unique<TopicOf>(); }
        Event<Args...> event;
    };
    struct Entry {
        std::uint64_t hash;
        std::unique_ptr<Topic> topic;
    };

    template <class... Args>
    Event<Args...>& ListenersToAddTo(std::uint64_t hash) {
        return static_cast<TopicOf<Args...>&>(TopicToAddTo(hash, typeid(void(Args...)), TopicOf<Args...>::Make)).event;
    }

    Topic* Find(std::uint64_t hash) const;
    Topic& TopicToAddTo(std::uint64_t hash, const std::type_info& signature, std::unique_ptr<Topic> (*make)());
    Topic* TopicToRemoveFrom(std::string_view name, std::uint64_t hash, const std::type_info& signature);
    void ForgetIfDeserted(std::uint64_t hash);
    void ForgetAllDeserted();
    static bool TakesAnything(const Topic& topic);
    static void RefusePost(std::string_view name, const Topic& topic, int argumentCount);

    std::vector<Entry> entries_;  // sorted by hash
    std::vector<std::unique_ptr<Topic>> spare_;
};

}  // namespace tallivar
