#include "engine/core/The.h"

#include <vector>

namespace tallivar::detail {
namespace {

std::vector<void (*)()>& Endings() {
    static auto& endings = *new std::vector<void (*)()>;
    return endings;
}

}  // namespace

void EndWithEngine(void (*end)()) { Endings().push_back(end); }

// A destructor may request an object that is already destroyed. It is then created again and destroyed next.
void EndAllOfEngine() {
    while (!Endings().empty()) {
        const auto end = Endings().back();
        Endings().pop_back();
        end();
    }
}

}  // namespace tallivar::detail
