#pragma once

#include <string>

#include "engine/core/Event.h"

namespace tallivar {

// An entry in a list of choices at a talk point.
struct SelectData {
    static void Describe(Fields<SelectData>& f);

    int id = 0;
    std::string context;  // the text shown
    Event<> callback;     // raised when it is chosen
};

}  // namespace tallivar
