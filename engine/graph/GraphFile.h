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

// Reads the common parts of state graphs, node graphs and talks: a record of entries that refer to each other by name. Their order matters.
// All functions throw JsonError with the entry in the message: `state "Approach", go[0]: ...`.
class GraphFile {
public:
    using Keys = std::initializer_list<std::string_view>;

    // The noun says what an entry is, for error messages: "state" or "node".
    GraphFile(const Json& entries, std::string noun);

    std::size_t Size() const { return entries_.Size(); }
    const std::string& NameAt(std::size_t index) const { return entries_.Members()[index].key; }
    int IndexOf(std::string_view name) const;
    void ForEach(FunctionRef<void(std::size_t index, const Json& entry)> read) const;

    // Calls a function that reads a part of the file. If it throws, the name of that part is added to the message.
    static void At(std::string_view place, FunctionRef<void()> read);

    // Make creates an object of the class that the entry's "is" names. Fill reads the object's described fields from all other members,
    // except those in "ownKeys", which the loader reads itself.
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
