#pragma once

#include "engine/app/Snapshot.h"

namespace tallivar {

// What is saved beside a slot.
struct SlotSaveParam {
    Snapshot icon;
};

}  // namespace tallivar
