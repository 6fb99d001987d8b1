/*
 * Checks the text form of colours and the blending of gradients.
 */
#include "engine/core/Colour.h"

#include <gtest/gtest.h>

#include "engine/core/curves/Gradient.h"

namespace tallivar {
namespace {

TEST(Colour, ReadsAndWritesBothForms) {
    EXPECT_EQ(Colour::Parse("#FFb02e"), Colour::Hex(0xffb02e));
    // Red goes into the lowest byte and alpha into the highest.
    EXPECT_EQ(Colour::Parse("#01020380")->Packed(), 0x80030201u);
    for (const char* text : {"#ffb02e", "#01020380"}) EXPECT_EQ(Colour::Parse(text)->ToText(), text);
    for (const char* text : {"", "#fff", "ffb02e0", "#ffb02g", "#-fb02e", "#ffb02e8"}) EXPECT_FALSE(Colour::Parse(text)) << text;
    // Channels are clamped to 0..1 and rounded: 0.5 * 255 = 127.5 becomes 128, or 80. Full alpha
    // is left out.
    EXPECT_EQ((Colour{2, -1, 0.5f}).ToText(), "#ff0080");
}

TEST(Gradient, BlendsBetweenKeysAndMakesHardEdges) {
    // Keys may come unsorted. Of two at the same time, the later one applies from that time on.
    const Gradient gradient = {{1, Colour::clear}, {0, Colour::black}, {0.5f, Colour::white}, {0.5f, Colour::clear}};
    EXPECT_EQ(gradient.Evaluate(-1), Colour::black);
    EXPECT_EQ(gradient.Evaluate(0.25f), (Colour{0.5f, 0.5f, 0.5f}));
    EXPECT_EQ(gradient.Evaluate(0.5f), Colour::clear);
    EXPECT_EQ(Gradient().Evaluate(0), Colour::white);
}

}  // namespace
}  // namespace tallivar
