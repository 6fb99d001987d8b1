// What the programs answer to somebody at a shell who mistypes.
#include <gtest/gtest.h>

#include "engine/core/Folders.h"
#include "tests/support/Child.h"

namespace tallivar {
namespace {

// Only zero or not zero matters, as for a shell: a wrong option, a missing argument or a missing
// folder must not end with 0.
TEST(Programs, EndAsAShellExpects) {
    const std::string folder = ProgramFolder();
    const struct {
        std::vector<std::string> words;
        bool succeeds;
    } cases[] = {
        {{"tallivar", "--help"}, true},
        {{"tallivar", "--bogus"}, false},
        {{"player"}, false},
        {{"player", folder}, false},
        {{"tables", "check", folder + "/none"}, false},
    };
    for (const auto& [words, succeeds] : cases) {
        // A copy, so that the first word can become a full path while the message still shows the
        // words as listed.
        std::vector command = words;
        command[0] = ProgramFolder() / words[0];
        EXPECT_EQ(Child(command).Await() == 0, succeeds) << testing::PrintToString(words);
    }
}

}  // namespace
}  // namespace tallivar
