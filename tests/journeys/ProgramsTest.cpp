// What the programs answer to somebody at a shell who mistypes.
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/core/Folders.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

TEST(Programs, EndAsAShellExpects) {
    const struct {
        std::string_view words;
        bool succeeds;
    } cases[] = {
        {"tallivar --help", true}, {"tallivar --bogus", false}, {"player", false}, {"player {0}", false}, {"tables check {0}/none", false},
    };
    for (const auto& [words, succeeds] : cases) {
        const std::string folder = ProgramFolder().string();
        const std::string command = Format("{0}/{1} >/dev/null 2>&1", folder, Format(words, folder));
        EXPECT_EQ(std::system(command.c_str()) == 0, succeeds) << words;
    }
}

}  // namespace
}  // namespace tallivar
