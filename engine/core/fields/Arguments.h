#pragma once

#include <deque>
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields/Field.h"

namespace tallivar {

// The values for one call of an operation, read once and good for any number of calls.
class Arguments {
public:
    explicit Arguments(const NamedOperation& operation);

    // One value, or a list for several parameters; an operation without any takes whatever it is given. Throws JsonError.
    void Read(const Json& json);
    // A bare text for each parameter: see ReadText. Throws JsonError.
    void ReadTexts(std::span<const std::string> texts);

    std::span<const void* const> Addresses() const { return addresses_; }

private:
    std::deque<TemporaryValue> values_;
    std::vector<const void*> addresses_;
};

}  // namespace tallivar
