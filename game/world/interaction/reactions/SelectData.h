#pragma once

#include <string>

#include "engine/core/Event.h"

namespace tallivar {

// An entry in a list of choices at a talk point.
struct SelectData {
    static void Describe(Fields<SelectData>& f);

    int id = 0;
    std::string context;  // the text on the choice's button
    Event<> callback;     // raised when the player chooses this entry
};

}  // namespace tallivar
