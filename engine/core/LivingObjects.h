#pragma once

namespace tallivar {

// How many objects of all kinds live now, for those who watch whether something is left behind.
int CountLivingObjects();

}  // namespace tallivar
