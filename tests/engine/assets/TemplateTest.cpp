#include "engine/assets/Template.h"

#include <gmock/gmock.h>

#include "engine/assets/Assets.h"
#include "engine/assets/CheckContent.h"
#include "engine/assets/ShortName.h"
#include "engine/core/Colour.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/scene/Scenes.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

struct Shining {
    virtual ~Shining() = default;
};

struct Glow : Component, Shining {
    Colour colour;

    static void Describe(Fields<Glow>& f) { f("colour", &Glow::colour); }
};
REGISTER(Glow);

struct Flutter : Component {
    float speed = 1, span = 1;

    static void Describe(Fields<Flutter>& f) {
        f("speed", &Flutter::speed);
        f("span", &Flutter::span);
    }
};
REGISTER(Flutter);
const ShortName span("span", "Flutter.span");

struct Wing : Component {
    void OnAttached() override { GetObject().GetOrAdd<Flutter>(); }
};
REGISTER(Wing);

struct Bell : Component {
    int strokes = 0;

    void Ring(int times) { strokes += times; }
    static void Describe(Fields<Bell>& f) { f.Operation("Ring", &Bell::Ring); }
};
REGISTER(Bell);

struct Lamp : Component {
    float reach = 0;
    Ref<SceneObject> flame;
    Ref<Shining> shine;
    AssetRef<Template> spark;
    Event<> onLit;
    std::string foundAtCreation;

    void OnCreated() override { foundAtCreation = flame ? flame->Path() : "nothing"; }

    static void Describe(Fields<Lamp>& f) {
        f("reach", &Lamp::reach);
        f("flame", &Lamp::flame);
        f("shine", &Lamp::shine);
        f("spark", &Lamp::spark);
        f("onLit", &Lamp::onLit);
    }
};
REGISTER(Lamp);

class Templates : public testing::Test {
protected:
    Templates() { The<Assets>().AddRoot(samples.Path()); }

    static Json Written(std::string_view name) { return WriteTree(The<Assets>().Load<Template>(name)->Root()); }

    Engine engine;
    LogTrace log;
    ContentRoot samples{
        {"templates/samples/Moth.json", R"({ "Flutter": { "speed": 2, "span": 5 } })"},
        {"templates/samples/SampleQuay.json", R"({ "children": [
            { "name": "Bell", "Bell": {} },
            { "name": "QuayLamp", "tag": "Lamp", "layer": 3, "position": [0, 0, 2.5], "rotation": [0, 90, 0],
              "Lamp": { "reach": 4, "flame": "Flame", "shine": "Flame:2", "spark": "SampleQuay",
                        "onLit": [{ "on": "../Bell", "call": "Ring", "with": 2 }] },
              "children": [
                { "name": "Glass", "children": [
                    { "name": "Flame", "active": false, "Glow": { "colour": "#ffb02e" }, "Glow:2": { "enabled": false } } ] },
                { "include": "Moth", "name": "Moth1", "Flutter": { "speed": 3 } } ] } ] })"},
        {"templates/samples/cage.json", R"({
            "gives": { "colour": ["Top/Glow.colour", "Body/Glow.colour"], "light": "Top/Lamp.flame", "lift": "Top/position", "children": "Body" },
            "children": [ { "name": "Top" }, { "name": "Body", "children": [ { "name": "Perch", "tag": "Old" } ] } ] })"},
        {"templates/samples/Aviary.json", R"({ "include": "cage", "colour": "#102030", "light": ".", "lift": [0, 2, 0], "span": 7,
            "children": [ { "include": "Moth" }, { "include": "Moth" }, { "name": "Perch", "tag": "New" }, { "name": "Top", "tag": "Lid" } ] })"},
        {"templates/scenes/samples/SampleNight.json", R"({ "objects": [
            { "name": "Post", "Lamp": { "flame": "../Moth" } }, { "include": "Moth" } ] })"},
    };
};

TEST_F(Templates, AreReadCopiedAndWrittenBack) {
    const Json written = Json::Parse(R"({ "name": "SampleQuay", "children": [
        { "name": "Bell", "Bell": {} },
        { "name": "QuayLamp", "tag": "Lamp", "layer": 3, "position": [0, 0, 2.5], "rotation": [0, 90, 0],
          "Lamp": { "reach": 4, "flame": "Glass/Flame", "shine": "Glass/Flame:2", "spark": "SampleQuay",
                    "onLit": [{ "on": "../Bell", "call": "Ring", "with": 2 }] },
          "children": [
            { "name": "Glass", "children": [
                { "name": "Flame", "active": false, "Glow": { "colour": "#ffb02e" }, "Glow:2": { "colour": "#ffffff", "enabled": false } } ] },
            { "name": "Moth1", "Flutter": { "speed": 3, "span": 5 } } ] } ] })");

    SceneObject& copy = *CopyTemplate("SampleQuay");
    for (const Json& tree : {Written("SampleQuay"), WriteTree(copy), WriteTree(Copy(copy)), WriteTree(*ReadTree(written))}) {
        EXPECT_EQ(tree, written) << tree.DumpIndented();
    }
    EXPECT_THAT(CheckContent("samples"), IsEmpty());
}

TEST_F(Templates, ACopyIsCompleteBeforeItsHooksAndHasOnlyTheWrittenListeners) {
    const AssetRef<Template> quay = The<Assets>().Load<Template>("SampleQuay");
    SceneObject& first = quay->Copy(&SceneObject::Make("Harbour"));
    EXPECT_EQ(quay->Root().InChildren<Lamp>()->foundAtCreation, "");
    EXPECT_EQ(first.InChildren<Lamp>()->foundAtCreation, "Harbour/SampleQuay/QuayLamp/Glass/Flame");

    first.InChildren<Lamp>()->onLit.Add(&first, [] { ADD_FAILURE(); });
    SceneObject& second = Copy(first);
    second.InChildren<Lamp>()->onLit.Raise();
    EXPECT_EQ(first.InChildren<Bell>()->strokes, 0);
    EXPECT_EQ(second.InChildren<Bell>()->strokes, 2);
}

TEST_F(Templates, ACopyOfAPartKeepsReferencesToTheOutsideAndItsPose) {
    SceneObject& quay = *CopyTemplate("SampleQuay");
    quay.SetPosition({10, 0, 0});
    Lamp& loose = Copy(*quay.InChildren<Lamp>());
    EXPECT_EQ(loose.GetObject().Parent(), nullptr);
    EXPECT_EQ(loose.GetObject().Position(), Vec3(10, 0, 2.5f));
    EXPECT_EQ(loose.flame->Path(), "QuayLamp/Glass/Flame");
    loose.onLit.Raise();
    EXPECT_EQ(quay.InChildren<Bell>()->strokes, 2);
    EXPECT_EQ(Copy(loose.GetObject(), &quay).Position(), Vec3(20, 0, 2.5f));
}

TEST_F(Templates, ShortNamesReachIntoTheIncludedPart) {
    const Json expected = Json::Parse(R"({ "name": "Aviary", "Flutter": { "speed": 1, "span": 7 }, "children": [
        { "name": "Top", "tag": "Lid", "position": [0, 2, 0], "Glow": { "colour": "#102030" },
          "Lamp": { "reach": 0, "flame": "..", "shine": null, "spark": null, "onLit": [] } },
        { "name": "Body", "Glow": { "colour": "#102030" }, "children": [
            { "name": "Perch", "tag": "New" },
            { "name": "Moth", "Flutter": { "speed": 2, "span": 5 } },
            { "name": "Moth", "Flutter": { "speed": 2, "span": 5 } } ] } ] })");
    EXPECT_EQ(Written("Aviary"), expected) << Written("Aviary").DumpIndented();
}

TEST_F(Templates, AComponentThatAnotherOneAddsIsNotAddedTwice) {
    const DetachedTree moth = ReadTree(Json::Parse(R"({ "Wing": {}, "Flutter": { "speed": 9 } })"));
    const SceneObject& copy = Copy(*moth);
    EXPECT_EQ(copy.Components().size(), 2u);
    EXPECT_EQ(copy.Get<Flutter>()->speed, 9);
}

TEST_F(Templates, CopyingAnUnregisteredClassIsReported) {
    struct Stowaway : Component {};
    SceneObject& boat = SceneObject::Make("Boat");
    boat.Add<Stowaway>();
    EXPECT_NE(Copy(Copy(boat)).Get<Stowaway>(), nullptr);
    EXPECT_THAT(log.warnings, ElementsAre("Stowaway is copied without its fields: it needs REGISTER"));
}

TEST_F(Templates, SceneObjectsReferToEachOtherAndAMissingSceneChangesNothing) {
    const SceneLoad night = Scenes::Load("SampleNight"), missing = Scenes::Load("SampleDawn");
    engine.Run(0.1);
    EXPECT_TRUE(night.Done() && !night.Failed());
    EXPECT_TRUE(missing.Failed());
    EXPECT_EQ(Scenes::Find<Lamp>()->flame.Get(), Scenes::FindNamed("Moth"));
}

TEST(BrokenTemplates, SayFileObjectAndFault) {
    const std::pair<std::string, std::string> cases[] = {
        {R"({ "children": [{ "name": "Flame", "Glow": { "color": "#ffffff" } }] })", R"(Wreck/Flame: Glow has no field "color")"},
        {R"({ "Lantern": {} })", R"(Wreck: there is no component "Lantern")"},
        {R"({ "Lamp": { "reach": "far" } })", R"(Wreck: Lamp.reach: expected a number, found "far")"},
        {R"({ "Lamp": { "flame": "Wick" } })", R"(Wreck: Lamp.flame: there is no object "Wick")"},
        {R"({ "Lamp": { "flame": "../.." } })", R"(Wreck: Lamp.flame: there is no object "../..")"},
        {R"({ "Glow": {}, "Lamp": { "shine": ".:2" } })", R"(Wreck: Lamp.shine: there is no Shining at ".:2")"},
        {R"({ "Lamp": { "spark": "Ember" } })", R"(Wreck: Lamp.spark: there is no Template "Ember")"},
        {R"({ "Lamp": { "onLit": [{ "call": "Ring" }] } })", R"(Wreck: Lamp.onLit: there is no operation "Ring" at ".")"},
        {R"({ "Bell": {}, "Lamp": { "onLit": [{ "call": "Ring" }] } })", "Wreck: Lamp.onLit: expected a whole number, found null"},
        {R"({ "Lamp": 3 })", "Wreck: expected the fields of Lamp, found 3"},
        {R"({ "position": [1, 2] })", "Wreck: position: expected 3 numbers, found [1,2]"},
        {R"({ "layer": 32 })", "Wreck: layer: expected a layer, found 32"},
        {R"({ "tittle": "x" })", R"(Wreck: there is no key "tittle")"},
        {R"({ "gives": { "title": "Head/Glow.colour" } })", R"(Wreck: there is no child "Head")"},
        {R"({ "include": "Raft" })", R"(Wreck: there is no template "Raft" to include)"},
        {R"({ "children": [{ "name": "Inner", "include": "Wreck" }] })", R"(Wreck/Inner: "Wreck" would include itself)"},
        {"{ \"name\": \"Wreck\",\n }", "line 2, column 2: syntax error"},
    };
    for (const auto& [text, fault] : cases) {
        Engine engine;
        LogTrace log;
        const ContentRoot root{{"templates/wrecks/Wreck.json", text}};
        The<Assets>().AddRoot(root.Path());
        EXPECT_THAT(CheckContent("wrecks"), ElementsAre(StartsWith("templates/wrecks/Wreck.json: " + fault)));
        EXPECT_EQ(log.errors, The<Assets>().Complaints());
    }
}

TEST(BrokenTemplates, ThatIncludeEachOtherComeToAnEnd) {
    Engine engine;
    LogTrace log;
    const ContentRoot root{{"templates/Hen.json", R"({ "include": "Egg" })"},
                           {"templates/Egg.json", R"({ "include": "Hen", "Glow": {} })"}};
    The<Assets>().AddRoot(root.Path());
    EXPECT_NE(CopyTemplate("Hen")->Get<Glow>(), nullptr);
    EXPECT_THAT(log.errors, ElementsAre(R"(templates/Egg.json: Egg: "Hen" would include itself)"));
}

}  // namespace
}  // namespace tallivar
