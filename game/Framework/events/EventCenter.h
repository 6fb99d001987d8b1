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

// A table of named events: how parts of the game tell each other things without knowing each other.
//
//     Visitor::EventCenter()->AddListener(ON_TOKEN_CHANGED, this, &TopBar::ShowTokens);
//
// A post calls the listeners at once, in the order of adding and over the list as it was; a listener's exception reaches the poster.
// Listeners are Objects. One that has died is skipped, but one that is merely hidden or inactive still hears.
class EventCenter {
public:
    // By key. A listener is (object, &Class::Operation), (owner, lambda) or a function, and takes the key's arguments or none.
    template <class... Args, class... Listener>
    void AddListener(const EventKey<Args...>& key, Listener&&... listener) {
        static_assert(std::is_void_v<decltype(Event<Args...>().Add(listener...))>, "A lambda needs an owner here.");
        ListenersToAddTo<Args...>(key.hash).Add(std::forward<Listener>(listener)...);
    }
    // Takes the last equal one.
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

    // By text, for names out of data and names with an id. All listeners of a name must take the same, and a post must bring just that:
    // otherwise these throw std::logic_error. Listeners that take a std::any hear every post with one argument or none.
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

    // Many at a time
    void RemoveListenersOf(const Object* object);
    void RemoveEvent(std::string_view name);
    void RemoveAllEvent();

    // A name is forgotten when its last listener leaves.
    int NameCount() const { return static_cast<int>(entries_.size()); }

private:
    // The listeners of one name.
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

    std::vector<Entry> entries_;  // by hash
    std::vector<std::unique_ptr<Topic>> spare_;
};

}  // namespace tallivar
