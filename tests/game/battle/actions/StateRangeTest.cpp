/*
 * Feeds animation times to a RangeWatch step by step and compares what it reports, spelled as
 * text, with the expected sequence. The watch keeps state between steps, so each case gets a new
 * one.
 */
#include <gtest/gtest.h>
#include <vector>

#include "engine/animation/machines/StateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"

namespace tallivar {
namespace {

TEST(StateRanges, BeginAndEndOnceInEachPass) {
    // One character per step: "[" begins, "]" ends, "|" ends and begins again, "=" continues, "." is outside the range.
    const struct {
        ValidRange range;
        bool loop;
        std::vector<float> times;
        std::string expected;
    } cases[] = {{{0.3f, 0.6f}, false, {0, 0.3f, 0.5f, 0.6f, 1.4f}, ".[=]."},
                 {{0.3f, 0.4f}, false, {0, 0.9f, 0.95f, 1}, ".[]."},
                 {{0, 1}, false, {0, 1, 2.5f}, "[=="},
                 {{0.3f, 0.6f}, true, {0.4f, 0.7f, 1.2f, 1.4f, 1.7f, 5.7f, 5.8f, 5.9f}, "[].[][]."},
                 {{0, 1}, true, {0, 0.5f, 1, 1.5f, 2.1f}, "[=|=|"}};
    for (const auto& [range, loop, times, expected] : cases) {
        RangeWatch watch(range);
        std::string steps;
        for (const float time : times) {
            const StateInfo state{.normalisedTime = time, .loop = loop};
            // Ends is asked first, as one step can close a pass and open the next. A jump over the
            // range still opens it: with 0.3 to 0.4, time 0.9 gives "[" and 0.95 gives "]".
            const bool ends = watch.Ends(state), begins = watch.Begins(state);
            steps += ends ? (begins ? '|' : ']') : begins ? '[' : watch.IsOpen() ? '=' : '.';
        }
        EXPECT_EQ(steps, expected);
    }
}

}  // namespace
}  // namespace tallivar
