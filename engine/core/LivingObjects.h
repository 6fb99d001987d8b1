#pragma once

#include <vector>

namespace tallivar {

class Object;

// How many objects of all kinds live now, and which, for those who watch whether something is left behind.
int CountLivingObjects();
std::vector<const Object*> LivingObjects();

}  // namespace tallivar
