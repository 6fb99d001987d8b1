#pragma once

#include <vector>

namespace tallivar {

class Object;

// How many objects of all kinds live now, and which, for finding leaks.
int CountLivingObjects();
std::vector<const Object*> LivingObjects();

}  // namespace tallivar
