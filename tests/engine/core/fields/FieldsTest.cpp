/*
 * Exercises what is built on class descriptions, with Kitchen as the subject: JSON reading and
 * writing, deep copies, creation by name, walking over fields and access by a path in text. One
 * long text serves both as input and as expected output, so reading, copying and writing are
 * checked against each other. Other tests start from a default Kitchen or Shelf, whose initial
 * values therefore matter to the results.
 */
#include <gmock/gmock.h>

#include "engine/core/fields/DeepCopy.h"
#include "engine/core/fields/FieldPath.h"
#include "engine/core/fields/FieldWalker.h"
#include "engine/core/fields/JsonFields.h"
#include "tests/engine/core/fields/Kitchen.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::StrEq;
using testing::ThrowsMessage;

// Must stay exactly as ToJson writes it: no spaces, fields in the order of Describe, whole floats
// with ".0". An infinite number is written as a string, since JSON has no number for it.
constexpr std::string_view fullKitchen =
    R"({"open":false,"cooks":-2,"heat":"Hot","door":[0.1,2.0],"walls":"#ffb02e80",)"
    R"("rush":[[0.0,0.0],[1.0,2.0,"Infinity",0.0,null,0.5]],"glow":[[0.0,"#000000"],[1.0,"#ffffff"]],)"
    R"("shelf":{"height":1.0,"jars":[7],"below":[{"height":0.5,"jars":[],"below":[]}]},"hours":[8,22],"days":[true,false],)"
    R"("tables":[2,9,10],"spices":{"甜":["honey"],"咸":[]},"tip":0.5,"special":{"is":"Bread","label":"rye"},)"
    R"("menu":[{"is":"Soup","label":"fish","ladles":2,"slurp":"s1","side":null},null]})";

Kitchen KitchenOf(std::string_view text, const JsonOptions& options = {}) { return FromJson<Kitchen>(Json::Parse(text), options); }

TEST(JsonFields, EveryTypeSurvivesReadingCopyingAndWriting) {
    const Kitchen kitchen = KitchenOf(fullKitchen);
    EXPECT_EQ(kitchen.menu[0]->Price(), 6);
    // The colour went through the setter Paint, and Tidy ran once after the fields had been read.
    EXPECT_EQ(kitchen.trace, "painted tidied ");
    EXPECT_EQ(ToJson(kitchen).Dump(), fullKitchen);

    const Kitchen copy = DeepCopy(kitchen);
    // Kitchen can't be copied by its constructor, because it holds a unique_ptr, and trace is not
    // a described field. The same text here means that the copy went through Paint and Tidy
    // itself.
    EXPECT_EQ(copy.trace, "painted tidied ");
    EXPECT_EQ(ToJson(copy).Dump(), fullKitchen);
}

TEST(JsonFields, OptionsDecideWhichFieldsAreKept) {
    const auto shelfOf = [](std::string_view text, const JsonOptions& options) {
        return ToJson(FromJson<Shelf>(Json::Parse(text), options)).Dump();
    };
    // An absent height keeps the 2 of the class, while the jars that are given replace the default
    // {1, 2}.
    EXPECT_EQ(shelfOf(R"({"jars":[3]})", {}), R"({"height":2.0,"jars":[3],"below":[]})");
    EXPECT_EQ(shelfOf(R"({"jars":[3]})", {.addToLists = true}), R"({"height":2.0,"jars":[1,2,3],"below":[]})");
    // Resetting gives absent fields an empty value and not the default of the class: height
    // becomes 0, not 2.
    EXPECT_EQ(shelfOf(R"({"dust":1})", {.resetAbsent = true, .ignoreUnknown = true}), R"({"height":0.0,"jars":[],"below":[]})");

    const Json plain = ToJson(KitchenOf(fullKitchen), {.enumsAsNumbers = true, .nameClasses = false});
    // Hot is written as 4, its value and not its position. Keys of a JSON record must be strings,
    // so the tastes become "0" and "1".
    EXPECT_EQ(plain["heat"].Dump() + plain["spices"].Dump() + plain["special"].Dump(), R"(4{"0":["honey"],"1":[]}{"label":"rye"})");
    EXPECT_THAT(KitchenOf(R"({"spices":{"1":["salt"]}})").spices.at(Taste::Salty), ElementsAre("salt"));
}

TEST(JsonFields, ErrorsNameThePlaceAndTheReason) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"coocks":1})", R"(Kitchen has no field "coocks")"},
        {R"({"cooks":1.5})", "Kitchen.cooks: expected a whole number, found 1.5"},
        {R"({"cooks":40000})", "Kitchen.cooks: expected a smaller number, found 40000"},
        {R"({"heat":"hot"})", R"(Kitchen.heat: expected a member of Heat, found "hot")"},
        {R"({"door":[1,2,3]})", "Kitchen.door: expected 2 numbers, found [1,2,3]"},
        {R"({"walls":"#12"})", R"(Kitchen.walls: expected a colour, found "#12")"},
        {R"({"shelf":{"below":[{},{"height":"low"}]}})", R"(Kitchen.shelf.below[1].height: expected a number, found "low")"},
        {R"({"special":{"is":"Kitchen"}})", R"(Kitchen.special: expected a kind of Dish, found "Kitchen")"},
        {R"({"special":{}})", R"(Kitchen.special: "is" must name a kind of Dish that can be made)"},
    };
    // Each text has one mistake, and the message leads to it by names and indices. The 40000 is
    // refused because cooks is a short, which ends at 32767.
    for (const auto& [text, message] : cases) EXPECT_THAT([text = text] { KitchenOf(text); }, ThrowsMessage<JsonError>(StrEq(message)));
}

TEST(JsonFields, CollectedErrorsDoNotStopReading) {
    std::vector<std::string> problems;
    const Kitchen kitchen = KitchenOf(R"({"open":0,"shelf":{"jars":[1,"x",3]},"cooks":2})", {.problems = &problems});
    EXPECT_EQ(problems.size(), 2u);
    // The bad element keeps its place as 0, so the 3 after it stays third. The fields after the
    // list are read as well.
    EXPECT_THAT(kitchen.shelf.jars, ElementsAre(1, 0, 3));
    EXPECT_EQ(kitchen.cooks, 2);
}

TEST(DeepCopy, SharedObjectsAndCyclesAreCopiedButCannotBeWritten) {
    const auto soup = std::make_shared<Soup>();
    // The soup is its own side dish, a cycle on which a copy that didn't remember what it had
    // already copied would never end.
    soup->side = soup;
    Kitchen kitchen;
    kitchen.menu = {soup, soup};

    const Kitchen copy = DeepCopy(kitchen);
    auto& copiedSoup = dynamic_cast<Soup&>(*copy.menu[0]);
    EXPECT_NE(&copiedSoup, soup.get());
    // Two entries that shared one soup must share one copy, and the copy's side must point to the
    // copy, not to the original.
    EXPECT_EQ(copy.menu[1], copy.menu[0]);
    EXPECT_EQ(copiedSoup.side, copy.menu[0]);
    EXPECT_THROW(ToJson(kitchen), JsonError);
    // Both cycles are broken by hand, because a shared_ptr that leads back to its own object would
    // keep it alive for good.
    soup->side = copiedSoup.side = nullptr;
}

TEST(DeepCopy, CopiesTheActualClassOrThrows) {
    struct Stew : Soup {};
    Soup soup;
    soup.ladles = 4;
    EXPECT_EQ(Clone<Dish>(soup)->Price(), 12);
    // Stew is not registered. Copying it as the Soup it derives from would silently lose its
    // class, so an exception is expected.
    EXPECT_THROW(Clone<Dish>(Stew()), std::logic_error);
    EXPECT_THROW(ToJson(std::shared_ptr<Dish>(new Stew)), JsonError);
}

TEST(ClassType, CreatesByNameOnlyClassesThatDeriveFromTheBase) {
    // Dish is the second base of Soup, and Labelled the second of Bread, so the pointer to the new
    // object has to be adjusted to the base that was asked for.
    EXPECT_EQ(MakeByName<Dish>("Soup")->Price(), 3);
    EXPECT_EQ(MakeByName<Labelled>("Bread")->label, "plain");
    // Kitchen is registered but is no Dish, and Pie is not registered at all; both give null.
    EXPECT_EQ(MakeByName<Dish>("Kitchen"), nullptr);
    EXPECT_EQ(MakeByName<Dish>("Pie"), nullptr);
    EXPECT_TRUE(std::ranges::is_sorted(ClassType::All(), {}, &ClassType::Name));
}

TEST(FieldWalker, FindsMarksOnceForEachObject) {
    Kitchen kitchen = KitchenOf(fullKitchen);
    // Both entries now hold the same soup, whose marked field must be found once: its value "s1",
    // the mark's "loud" and the depth 2.
    kitchen.menu[1] = kitchen.menu[0];
    std::vector<std::string> found;
    FieldWalker([&](const WalkStep& step) {
        if (const FieldMark* mark = step.FindMark(Noise))
            found.push_back(*step.value.If<std::string>() + mark->text + std::to_string(step.depth));
        return true;
    }).Walk(ViewOf(kitchen));
    EXPECT_THAT(found, ElementsAre("s1loud2"));
}

TEST(FieldPath, ReachesIntoRecordsAndProperties) {
    Kitchen kitchen;
    const auto path = [](std::string_view text) { return FieldPath::Find(TypeOf<Kitchen>(), text); };
    // The colour is reachable only through Walls and Paint, so setting its alpha means reading the
    // whole, changing one part and writing it back.
    path("walls.a")->SetNumbers(&kitchen, std::array{0.5f});
    // Numbers are rounded for a whole field, so 2.6 becomes 3.
    path("cooks")->SetNumbers(&kitchen, std::array{2.6f});
    path("shelf.height")->Set(&kitchen, 7.f);
    EXPECT_EQ(kitchen.Walls(), (Colour{1, 1, 1, 0.5f}));
    EXPECT_EQ(kitchen.cooks, 3);
    EXPECT_EQ(kitchen.shelf.height, 7);
    for (const char* wrong : {"", "door.z", "door.x.x", "shelf.", "menu.label"}) EXPECT_FALSE(path(wrong)) << wrong;
}

TEST(FieldPath, GetsSetsAndCallsByText) {
    Kitchen kitchen;
    const ValueView view = ViewOf(kitchen);
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"open", "False", "false"}, {"heat", "4", "Hot"}, {"door", "1, 2", "[1.0,2.0]"}, {"walls", "#102030", "#102030"}};
    // What is given may be looser than what is answered: "False" is read back as "false", and the
    // number 4 as Hot.
    for (const auto& [name, given, answered] : cases) {
        EXPECT_TRUE(SetByName(view, name, given));
        EXPECT_EQ(GetByName(view, name), answered);
    }
    EXPECT_THROW(SetByName(view, "cooks", "many"), JsonError);
    // An unknown name is answered with false, whereas an unfit value for a known field throws.
    EXPECT_FALSE(SetByName(view, "cats", "1"));

    // Setting the walls above has made Paint write to the trace.
    kitchen.trace.clear();
    // The type of each parameter decides how its text is read: "12" stays text for the dish, while
    // "3" becomes the count.
    EXPECT_TRUE(CallByName(view, "Order", std::array<std::string, 2>{"12", "3"}));
    EXPECT_EQ(kitchen.trace, "3 12");
}

}  // namespace
}  // namespace tallivar
