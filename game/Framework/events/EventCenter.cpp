/*
 * Keeps a table of event names, sorted by hash for binary search, in which each name has a topic
 * with its listeners and the one signature they share. Adding and removing first drop the name's
 * topic if it has no listeners left, so the name can be used with another signature later. Dropped
 * topics go to spare_, from where a new name with the same signature takes them up again.
 */
#include "game/Framework/events/EventCenter.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/TypeName.h"
#include "engine/core/text/Format.h"

namespace tallivar {

void EventCenter::RemoveListenersOf(const Object* object) {
    for (const Entry& entry : entries_) entry.topic->listeners->RemoveAllOf(object);
    ForgetAllDeserted();
}

void EventCenter::RemoveEvent(std::string_view name) {
    const std::uint64_t hash = EventHash(name);
    if (Topic* topic = Find(hash)) topic->listeners->RemoveAll();
    ForgetIfDeserted(hash);
}

// The table is cleared first, because destroying a listener's lambda may call this object again.
void EventCenter::RemoveAllEvent() { const std::vector<Entry> removed = std::exchange(entries_, {}); }

EventCenter::Topic* EventCenter::Find(std::uint64_t hash) const {
    const auto entry = std::ranges::lower_bound(entries_, hash, {}, &Entry::hash);
    return entry != entries_.end() && entry->hash == hash ? entry->topic.get() : nullptr;
}

EventCenter::Topic& EventCenter::TopicToAddTo(std::uint64_t hash, const std::type_info& signature, std::unique_ptr<Topic> (*make)()) {
    // Without this, a name last used with void(int) would refuse a listener of void(float) even
    // though nobody is listening any more.
    ForgetIfDeserted(hash);
    if (Topic* known = Find(hash)) {
        if (*known->signature == signature) return *known;
        // A listener of another type than those before it.
        throw std::logic_error(
            Format("尝试添加两种不同类型的委托,委托1为{0}，委托2为{1}", QualifiedNameOf(*known->signature), QualifiedNameOf(signature)));
    }

    // Destroyed listeners don't unregister. Their names are removed before the table would have to grow.
    if (entries_.size() == entries_.capacity()) ForgetAllDeserted();

    std::unique_ptr<Topic> topic;
    // The signature must match exactly, since ListenersToAddTo casts the topic to the type that
    // belongs to it.
    const auto spare = std::ranges::find_if(spare_, [&](const auto& unused) { return *unused->signature == signature; });
    if (spare == spare_.end()) {
        topic = make();
    } else {
        topic = std::move(*spare);
        spare_.erase(spare);
    }
    // The position is searched only now, as the clean-up above may have moved entries. The
    // returned reference survives later moves within the table, because each topic is allocated on
    // its own.
    return *entries_.insert(std::ranges::lower_bound(entries_, hash, {}, &Entry::hash), {hash, std::move(topic)})->topic;
}

EventCenter::Topic* EventCenter::TopicToRemoveFrom(std::string_view name, std::uint64_t hash, const std::type_info& signature) {
    ForgetIfDeserted(hash);
    Topic* topic = Find(hash);
    if (!topic || *topic->signature == signature) return topic;
    // The event's listeners are of another type.
    throw std::logic_error(Format("尝试移除不同类型的事件，事件名{0},已存储的委托类型{1},当前事件委托{2}", name,
                                  QualifiedNameOf(*topic->signature), QualifiedNameOf(signature)));
}

void EventCenter::ForgetIfDeserted(std::uint64_t hash) {
    const auto entry = std::ranges::lower_bound(entries_, hash, {}, &Entry::hash);
    if (entry == entries_.end() || entry->hash != hash || !entry->topic->listeners->Empty()) return;
    spare_.push_back(std::move(entry->topic));
    entries_.erase(entry);
}

void EventCenter::ForgetAllDeserted() {
    // Runs backwards, because an erasure shifts the entries behind it. When index 2 is erased, the
    // old 3 and 4 have been visited already, and 1 is next.
    for (size_t index = entries_.size(); index-- > 0;) ForgetIfDeserted(entries_[index].hash);
}

bool EventCenter::TakesAnything(const Topic& topic) { return *topic.signature == typeid(void(std::any)); }

void EventCenter::RefusePost(std::string_view name, const Topic& topic, int argumentCount) {
    // Posting doesn't clean the table, so a name may still stand there after its last listener is
    // gone. Such a post is ignored whatever its arguments.
    if (topic.listeners->Empty()) return;
    // The event has listeners of another type.
    throw std::logic_error(Format("事件{0}包含着不同类型的委托{1}", name, argumentCount == 0 ? "" : QualifiedNameOf(*topic.signature)));
}

}  // namespace tallivar
