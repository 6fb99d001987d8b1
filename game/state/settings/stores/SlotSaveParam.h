#pragma once

#include "engine/app/Snapshot.h"

namespace tallivar {

// Data that is saved together with a slot: the picture that represents it.
struct SlotSaveParam {
    Snapshot icon;
};

}  // namespace tallivar
