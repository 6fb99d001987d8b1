/*
 * Checks that Json keeps the order of keys and the kind of each number through text, repairs
 * invalid UTF-8, limits nesting and survives being assigned a part of itself.
 */
#include "engine/core/fields/Json.h"

#include <gmock/gmock.h>

namespace tallivar {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Json, KeepsOrderAndKindsThroughText) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "b": 1, "a": 1.0, /* why */ "c": [true, null, "夜\n\"\u0001"] } // end)",
         R"({"b":1,"a":1.0,"c":[true,null,"夜\n\"\u0001"]})"},
        {R"({"a": 1, "b": 2, "a": 3})", R"({"a":3,"b":2})"},
        {"[9007199254740993, -0.25, 100000.0, 1e300]", "[9007199254740993,-0.25,100000.0,1e+300]"},
    };
    for (const auto& [text, written] : cases) {
        // A repeated key keeps its first place and takes the last value. 9007199254740993 is 2^53
        // + 1, which a double can't hold, so whole numbers must not pass through one.
        const Json json = Json::Parse(text);
        EXPECT_EQ(json.Dump(), written);
        EXPECT_EQ(Json::Parse(json.DumpIndented()), json);
    }
    EXPECT_EQ(Json(0.1f).Dump(), "0.1");
}

TEST(Json, InvalidUtf8IsReplacedByteByByte) {
    // The cut-off sequence ED A0 gives two replacement characters, one for each byte, while the
    // complete character before it is kept.
    EXPECT_EQ(Json::Parse(Json("a\xFF夜\xED\xA0z\xE5").Dump()).Text(), "a\uFFFD夜\uFFFD\uFFFDz\uFFFD");
}

TEST(Json, RefusesWhatItCannotRead) {
    EXPECT_THAT([] { Json::Parse("{\n\"a\": }"); }, ThrowsMessage<JsonError>(HasSubstr("line 2")));
    EXPECT_THROW(Json::Parse(""), JsonError);
    EXPECT_THROW(Json::Parse("1 2"), JsonError);
    EXPECT_NO_THROW(Json::Parse(std::string(64, '[') + std::string(64, ']')));
    EXPECT_THROW(Json::Parse(std::string(65, '[') + std::string(65, ']')), JsonError);
}

TEST(Json, MayBeGivenAPartOfItself) {
    Json json = Json::Parse(R"({"inner": {"list": [1, 2]}})");
    // The new value lives inside the old one, so it must be taken out before the old one is
    // released.
    json = json["inner"];
    json = std::move(*json.Find("list"));
    EXPECT_EQ(json.Dump(), "[1,2]");
}

}  // namespace
}  // namespace tallivar
