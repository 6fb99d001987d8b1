#include "engine/core/script/Script.h"

#include <epoxy/gl.h>
#include <gmock/gmock.h>

#include "engine/app/PlayScript.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Screen.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Calendar.h"
#include "engine/core/time/Time.h"
#include "engine/input/Devices.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// Logs what hands do, and paints a square of a random colour under the mouse.
struct Witness : Component {
    void OnCreated() override { The<Devices>().BeginTyping(); }

    void OnFrame() override {
        const Devices& devices = The<Devices>();
        for (Key key : {Key::E, Key::W}) {
            if (devices.WentDown(key) || devices.WentUp(key)) Note(NameOfMember(key), devices.Held(key), {});
        }
        for (MouseControl button : {MouseControl::LeftButton, MouseControl::RightButton}) {
            if (devices.WentDown(button) || devices.WentUp(button))
                Note(NameOfMember(button), devices.Held(button), devices.MousePosition());
        }
        for (const Touch& touch : devices.Touches()) {
            if (touch.phase == Touch::Phase::Began || touch.IsOver()) Note("finger", !touch.IsOver(), touch.position);
        }
        for (const KeyStroke& stroke : devices.Strokes()) typed += stroke.text;
    }

    void OnLate() override {
        if (!The<Screen>().CanDraw()) return;
        const Vec2Int mouse = The<Devices>().MousePosition();
        glEnable(GL_SCISSOR_TEST);
        glScissor(mouse.x - 5, mouse.y - 5, 10, 10);
        glClearColor(1, The<Random>().Value(), 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }

    static void Note(std::string_view what, bool down, Vec2 place) {
        Log::Info("{0}: {1} {2} {3:0} {4:0}", Time::Frame(), what, down ? "down" : "up", place.x, place.y);
    }

    std::string typed;
};

// complain: logs an error. today: prints the date.
void Complain(Script&) { Log::Error("The lamp is out."); }
SCRIPT_LINE("complain", Complain);
void Today(Script& script) { script.Print(The<Calendar>().Now().ToText()); }
SCRIPT_LINE("today", Today);

struct Evening {
    ScriptResult result;
    std::vector<std::string> log;
    std::string typed;
};

Evening PlayEvening() {
    const char* script = R"(
        fail-on-error            # a comment
        size 320 200
        press E
        hold W 0.5s
        click 40 30
        shot first
        click right "Night ferry"
        type "Neva #1" 夜
        size 400 300
        drag 10 290 390 10 0.1s
        shot second
        touch 0 20 280 60 240 1s
        touch 1 "Night ferry"
        hold "Night ferry" 0.1s
        run 1s
        shot third
        today)";
    App app({.display = Display::Offscreen});
    LogTrace log;
    const Witness& witness = SceneObject::Make("Night ferry").Add<Witness>();
    ScriptResult result = PlayScript(app, script);
    return {std::move(result), log.lines, witness.typed};
}

TEST(Script, CommandsTakeEffectInTheRightFrames) {
    const Evening evening = PlayEvening();
    ASSERT_EQ(evening.result.failure, "");
    const std::vector<std::string> expected = {
        "2: E down 0 0",
        "3: E up 0 0",
        "4: W down 0 0",
        "34: W up 0 0",
        "36: LeftButton down 40 170",
        "37: LeftButton up 40 170",
        "40: RightButton down 160 100",
        "41: RightButton up 160 100",
        "45: LeftButton down 10 10",
        "52: LeftButton up 390 290",
        "54: finger down 20 20",
        "114: finger up 60 60",
        "115: finger down 200 150",
        "116: finger up 200 150",
        "118: LeftButton down 200 150",
        "124: LeftButton up 200 150",
    };
    EXPECT_EQ(evening.log, expected);
    EXPECT_EQ(evening.typed, "Neva #1 夜");

    const Snapshot& second = evening.result.shots.at("second");
    EXPECT_EQ(evening.result.shots.at("first").size, Vec2Int(320, 200));
    EXPECT_EQ(second.size, Vec2Int(400, 300));
    EXPECT_EQ(second.At(390, 10).r, 1);
    EXPECT_EQ(second.At(390, 10).a, 1);
    EXPECT_EQ(second.At(390, 290), Colour::black);
}

TEST(Script, TwoRunsAreAlikeToTheLastByte) {
    const Evening first = PlayEvening(), second = PlayEvening();
    EXPECT_EQ(first.result.shots.size(), 3u);
    EXPECT_TRUE(first.result.shots == second.result.shots);
    EXPECT_EQ(first.log, second.log);
    EXPECT_EQ(first.result.output, "2025-10-17 20:30:00\n");
}

TEST(Script, AFailureSaysWhereWhyAndWhatWasVisible) {
    const std::pair<const char*, const char*> cases[] = {
        {"\n# first\ndance", "3: no line begins with \"dance\""},
        {"run 2", "1: expected a time like 0.5s, found \"2\""},
        {"click 10", "1: the line ends too early"},
        {"click 10 ten", "1: expected a number, found \"ten\""},
        {"press E now", "1: \"now\" is one word too many"},
        {"press Enter", "1: there is no key \"Enter\""},
        {"pad Button3", "1: a gamepad has no button \"Button3\""},
        {"expect \"Harbour", "1: a quotation mark is missing"},
        {"expect Quay\nexpect Harbour", "2: waited 5 s in vain for \"Harbour\""},
        {"complain\nfail-on-error\ncomplain", "3: an error was logged: The lamp is out."},
        {"shot quay.png", "1: An App without a display draws nothing."},
    };
    for (const auto& [text, failure] : cases) {
        App app;
        LogTrace log;
        SceneObject::Make("Quay");
        EXPECT_EQ(PlayScript(app, text, {.name = "quay.txt"}).failure, Format("quay.txt:{0}\nVisible:\nQuay\n", failure));
    }
}

}  // namespace
}  // namespace tallivar
