#pragma once

#include <vector>

namespace tallivar {

class Object;

// For finding leaks: how many objects exist now, and which.
int CountLivingObjects();
std::vector<const Object*> LivingObjects();

}  // namespace tallivar
