#pragma once

#include <deque>
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields/Field.h"

namespace tallivar {

// The arguments for calling a function that a class describes by name (NamedOperation). They are read once and can be used for any number
// of calls.
class Arguments {
public:
    explicit Arguments(const NamedOperation& operation);

    // Reads one value, or a list for several parameters. An operation without parameters accepts anything. Throws JsonError.
    void Read(const Json& json);
    // Reads a plain text for each parameter: see ReadText. Throws JsonError.
    void ReadTexts(std::span<const std::string> texts);

    std::span<const void* const> Addresses() const { return addresses_; }

private:
    std::deque<TemporaryValue> values_;
    std::vector<const void*> addresses_;
};

}  // namespace tallivar
