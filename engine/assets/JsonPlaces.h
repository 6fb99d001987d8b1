// Helpers for code that reads content by hand: optional members, and errors that name their place in the file.
#pragma once

#include <initializer_list>
#include <span>
#include <string_view>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

// The items of a list or the members of a record, for loops. If the value is null, there are none.
std::span<const Json> ItemsOf(const Json& list);
std::span<const JsonMember> MembersOf(const Json& record);

// Throws JsonError if the record has other members than these. Otherwise a misspelt name would go unnoticed.
void ExpectOnly(const Json& record, std::initializer_list<std::string_view> keys);

// Calls a function that reads JSON. If it throws a JsonError, the name of the place in the file is put before the message.
void Within(std::string_view place, FunctionRef<void()> read, std::string_view joint = ": ");

}  // namespace tallivar
