/*
 * Gives hand-written JSON readers loops that accept null, and errors that say where they arose.
 */
#include "engine/assets/JsonPlaces.h"

#include <algorithm>

#include "engine/core/text/Format.h"

namespace tallivar {

// The span only refers to the items, so the Json must outlive it.
std::span<const Json> ItemsOf(const Json& list) { return list.IsNull() ? std::span<const Json>() : list.Items(); }

std::span<const JsonMember> MembersOf(const Json& record) { return record.IsNull() ? std::span<const JsonMember>() : record.Members(); }

void ExpectOnly(const Json& record, std::initializer_list<std::string_view> keys) {
    for (const JsonMember& member : record.Members()) {
        if (std::ranges::find(keys, member.key) != keys.end()) continue;
        std::string known;
        for (std::string_view key : keys) known += (known.empty() ? "" : ", ") + std::string(key);
        throw JsonError(Format("\"{0}\" is none of {1}", member.key, known));
    }
}

// Nested calls put the outer place first: "no number", thrown within "b" within "a", arrives as
// "a: b: no number". Exceptions of unrelated types pass unchanged.
void Within(std::string_view place, FunctionRef<void()> read, std::string_view joint) {
    try {
        read();
    } catch (const JsonError& error) {
        throw JsonError(Format("{0}{1}{2}", place, joint, error.what()));
    }
}

}  // namespace tallivar
