/*
 * Sorts keys stably by time, so two keys at one time keep their given order and a hard edge its
 * direction.
 */
#include "engine/core/curves/Gradient.h"

#include <algorithm>

namespace tallivar {

Gradient::Gradient(std::vector<Key> keys) : keys_(std::move(keys)) { std::ranges::stable_sort(keys_, {}, &Key::time); }

}  // namespace tallivar
