#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/ClassType.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

class JsonLinks;

// What the files of state graphs, node graphs and talks have in common: a record of entries, in an order that counts, which point at
// each other by name. Everything here throws JsonError, and the message says in which entry: `state "Approach", go[0]: ...`.
class GraphFile {
public:
    using Keys = std::initializer_list<std::string_view>;

    // The noun is what an entry is called in messages.
    GraphFile(const Json& entries, std::string noun);

    std::size_t Size() const { return entries_.Size(); }
    const std::string& NameAt(std::size_t index) const { return entries_.Members()[index].key; }
    int IndexOf(std::string_view name) const;
    void ForEach(FunctionRef<void(std::size_t index, const Json& entry)> read) const;

    // Names a place inside an entry in any fault of what is read there.
    static void At(std::string_view place, FunctionRef<void()> read);

    // An object of the class that the entry's "is" names, and then its described fields from all but the loader's own keys.
    template <class Base>
    static std::unique_ptr<Base> Make(const Json& entry) {
        return std::unique_ptr<Base>(static_cast<Base*>(New(entry, typeid(Base))));
    }
    static void Fill(ValueView object, const Json& entry, Keys ownKeys = {}, JsonLinks* links = nullptr);

private:
    static void* New(const Json& entry, const std::type_info& base);

    const Json& entries_;
    std::string noun_;
};

}  // namespace tallivar
