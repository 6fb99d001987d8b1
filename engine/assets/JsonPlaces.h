// What hand-written readers of content share: optional members, and errors that say where in the file they are.
#pragma once

#include <initializer_list>
#include <span>
#include <string_view>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

// What is absent is empty.
std::span<const Json> ItemsOf(const Json& list);
std::span<const JsonMember> MembersOf(const Json& record);

// Throws JsonError for a member that is none of these: a misspelt one would otherwise count as absent.
void ExpectOnly(const Json& record, std::initializer_list<std::string_view> keys);

// Puts the place in front of a JsonError that comes out of the reader.
void Within(std::string_view place, FunctionRef<void()> read, std::string_view joint = ": ");

}  // namespace tallivar
