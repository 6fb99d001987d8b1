/*
 * Collects functions from objects that register them and later runs each through Guarded.
 */
#include "engine/core/BeforeFirstScene.h"

#include <vector>

#include "engine/core/Log.h"

namespace tallivar {
namespace {

// A static variable inside a function is created on first use, so global objects can register in
// whatever order they are initialised.
std::vector<void (*)()>& StepsBeforeFirstScene() {
    static std::vector<void (*)()> steps;
    return steps;
}

}  // namespace

BeforeFirstScene::BeforeFirstScene(void (*step)()) { StepsBeforeFirstScene().push_back(step); }

void BeforeFirstScene::RunAll() {
    for (const auto step : StepsBeforeFirstScene()) Guarded("a step before the first scene", step);
}

}  // namespace tallivar
