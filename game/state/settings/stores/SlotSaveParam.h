#pragma once

#include "engine/app/Snapshot.h"

namespace tallivar {

// Data that is saved together with a slot.
struct SlotSaveParam {
    Snapshot icon;
};

}  // namespace tallivar
