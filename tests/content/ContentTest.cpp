#include <gmock/gmock.h>

#include "engine/assets/Assets.h"
#include "engine/assets/CheckContent.h"
#include "engine/core/Engine.h"
#include "engine/core/Folders.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

TEST(Content, NamesOnlyWhatExists) {
    Engine engine;
    LogTrace quiet;
    The<Assets>().AddRoot(ProgramFolder() / "tests/screens");
    for (const std::string& fault : CheckContent()) ADD_FAILURE() << fault;
}

}  // namespace
}  // namespace tallivar
