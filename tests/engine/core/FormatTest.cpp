/*
 * Checks the filling of numbered places, with number styles, widths and malformed templates.
 */
#include "engine/core/text/Format.h"

namespace tallivar {

TEST(Format, FillsPlacesInEveryStyle) {
    // Rounding follows the shortest decimal text: 1.005f lies just below 1.005 and still gives
    // 1.01. A negative number that rounds to zero loses its sign. If one place has no argument,
    // the whole template stays as it is.
    const std::pair<std::string, const char*> cases[] = {
        {Format("{1} of {0}", 3, "two"), "two of 3"},
        {Format("{0} {1} {2}", 0.1f, 2.0, true), "0.1 2 True"},
        {Format("{0:0.00} {1:0.##} {2:0.##} {3:0.0}", 1.005f, 1.5f, 2.f, 0.35f), "1.01 1.5 2 0.4"},
        {Format("{0:00}:{1:D2} {2:F1} {3:0.0}", 5, 7, -2.25, -0.01), "05:07 -2.3 0.0"},
        {Format("{0:X2} {1:x} {2:X}", 10, 255, -1), "0A ff FFFFFFFF"},
        {Format("{0:N0} {1:P0} {2:0.#%}", 48200, 0.25f, 0.125), "48,200 25% 12.5%"},
        {Format("[{0,3}|{0,-3}] {{0}}", 7), "[  7|7  ] {0}"},
        {Format("{0}", Vec3(1, 0.5f, -2)), "(1, 0.5, -2)"},
        {Format("{0} and {1}", 1), "{0} and {1}"},
        {Format("{0} {open", 1), "{0} {open"},
    };
    for (const auto& [made, expected] : cases) EXPECT_EQ(made, expected);
}

}  // namespace tallivar
