#include <gmock/gmock.h>

#include "engine/assets/CheckContent.h"
#include "engine/core/Engine.h"
#include "tests/support/LogTrace.h"
#include "tests/support/TestScreens.h"

namespace tallivar {
namespace {

TEST(Content, NamesOnlyWhatExists) {
    Engine engine;
    LogTrace quiet;
    AddTestScreens();
    for (const std::string& fault : CheckContent()) ADD_FAILURE() << fault;
}

}  // namespace
}  // namespace tallivar
