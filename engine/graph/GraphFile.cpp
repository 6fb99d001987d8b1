/*
 * Reads a record of named entries on behalf of the graph loaders. A loader walks the entries with
 * ForEach, creates an object for each with Make and fills its fields with Fill. Errors thrown on
 * the way pass through At, which adds the entry's place to them.
 */
#include "engine/graph/GraphFile.h"

#include <algorithm>

#include "engine/assets/JsonPlaces.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"

namespace tallivar {

// Only a reference to the entries is kept, so the Json must outlive this object.
GraphFile::GraphFile(const Json& entries, std::string noun) : entries_(entries), noun_(std::move(noun)) {
    if (!entries.IsRecord() || entries.Size() == 0) entries.Expected("a record of " + noun_ + "s");
}

// The index is the position in the record, the same one that ForEach passes on.
int GraphFile::IndexOf(std::string_view name) const {
    const std::vector<JsonMember>& members = entries_.Members();
    const auto found = std::ranges::find(members, name, &JsonMember::key);
    if (found == members.end()) throw JsonError(Format("there is no {0} \"{1}\"", noun_, name));
    return static_cast<int>(found - members.begin());
}

void GraphFile::ForEach(FunctionRef<void(std::size_t, const Json&)> read) const {
    for (std::size_t index = 0; index < Size(); ++index) {
        At(Format("{0} \"{1}\"", noun_, NameAt(index)), [&] { read(index, entries_.Members()[index].value); });
    }
}

void GraphFile::At(std::string_view place, FunctionRef<void()> read) { Within(place, read, ", "); }

void* GraphFile::New(const Json& entry, const std::type_info& base) {
    if (!entry["is"].IsText()) throw JsonError("\"is\" must name its class");
    const ClassType* type = ClassType::Find(entry["is"].Text());
    // An unknown class and one that can't be made as this base both end in the error below. Make
    // casts the pointer straight to Base, so it must be the address of the Base part.
    void* const object = type ? type->New(base) : nullptr;
    if (!object) throw JsonError(Format("there is no kind of {0} called \"{1}\"", NameOf(base), entry["is"].Text()));
    return object;
}

void GraphFile::Fill(ValueView object, const Json& entry, Keys ownKeys, JsonLinks* links) {
    // A copy, because the members that aren't fields are removed and the entry itself must stay
    // whole.
    Json fields = entry;
    fields.Remove("is");
    for (std::string_view key : ownKeys) fields.Remove(key);
    ReadJson(object, fields, {.links = links});
}

}  // namespace tallivar
