/*
 * Plays short written scripts of key and pad reports through a whole engine and compares what two
 * actions show in each frame. Player holds the engine, a pad and the action set; Do turns one word
 * into one report, and the next Step lets the actions see it. Shown squeezes an action's state
 * into a character, so an outcome is a string with one character per frame. The later tests reuse
 * Player for physics steps, sticks and the choice of pad.
 */
#include "engine/input/ActionSet.h"

#include <gtest/gtest.h>

#include <sstream>

#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/input/Devices.h"

namespace tallivar {
namespace {

// The first match wins: a control that is both pressed and held shows v, which leaves = for the
// frames after the press.
char Shown(const InputControl& control) { return control.Pressed() ? 'v' : control.Released() ? '^' : control.Held() ? '=' : '.'; }

// Two actions that share E and the lower button; dodging is also on Space.
struct Player {
    Player() {
        for (Action* action : {&dodge, &confirm}) {
            action->Add(Key::E);
            action->Add(PadControl::Action1);
        }
        dodge.Add(Key::Space);
    }

    // "+E" and "-E" are a key, "0.5" is the pad's button, ">F" binds dodging to that key alone.
    void Do(const std::string& deed) {
        // Words such as "unplug" or "0.5" name no key once their first character is cut off; they
        // get None, which their branches don't use.
        const Key key = MemberNamed<Key>(deed.substr(1)).value_or(Key::None);
        if (deed[0] == '+' || deed[0] == '-') return The<Devices>().ReportKey(key, deed[0] == '+');
        if (deed == "unplug") return The<Pads>().Detach(pad);
        if (deed == "edit") return The<Devices>().BeginTyping();
        if (deed == "done") return The<Devices>().EndTyping();
        // What gets here without a ">" has to be a number, since std::stof throws on other words.
        if (deed[0] != '>') return pad.Report(PadControl::Action1, std::stof(deed));
        dodge.Clear();
        dodge.Add(key);
    }

    // Members are made in this order, so the engine exists before the pad and the set are asked
    // for, and outlives the set.
    Engine engine;
    Pad& pad = The<Pads>().Attach("first");
    ActionSet set;
    Action& dodge = set.Make("dodge");
    Action& confirm = set.Make("confirm");
};

TEST(InputActions, ActionsReactToAllDevices) {
    // Each ";" plays a frame. v is pressed, = held, ^ released.
    const struct {
        // Changes between two frames are played one per frame: "-Space +Space" before the second
        // frame shows ^ there and v in the third. An action with two sources stays held until both
        // are let go. A trigger presses at 0.5 and releases at 0.4, so 0.41 still holds and a
        // later 0.45 doesn't press again. A key that is already down when it is bound counts only
        // after it is let go and pressed anew.
        const char *what, *deeds, *dodge, *confirm;
    } cases[] = {
        {"one key for two actions", "+E ; ; -E ; ;", "v=^.", "v=^."},
        {"a tap between two frames", "+Space -Space ; ; ;", "v^.", "..."},
        {"a tap on the pad", "1 0 ; ; ;", "v^.", "v^."},
        {"let go and pressed again between two frames", "+Space ; -Space +Space ; ; ;", "v^v=", "...."},
        {"a second source", "+Space ; 1 ; -Space ; 0 ;", "v==^", ".v=^"},
        {"a trembling trigger", "0.49 ; 0.5 ; 0.41 ; 0.4 ; 0.45 ;", ".v=^.", ".v=^."},
        {"bound to a key that is held", "+F ; >F ; ; -F ; +F ;", "....v", "....."},
        {"bound anew to the same key", "+Space ; >Space ; ; -Space ;", "v==^", "...."},
        {"bound elsewhere while held", "+Space ; >F ; ;", "v^.", "..."},
        {"a pad pulled out", "1 ; unplug ; ;", "v^.", "v^."},
        {"taps after a rest", "; ; ; +Space -Space ; ; ; ; ; 1 0 ; ; ;", "...v^...v^.", "........v^."},
        {"a pad pulled out after a rest", "; ; 1 ; unplug ; ; ;", "..v^..", "..v^.."},
        {"bound during a rest", "; ; >F ; +F ; -F ; ;", "...v^.", "......"},
        {"unbound during a rest, bound again while held", "; ; >F ; +E ; >E ; -E ; ; ; ; +E ;", ".........v", "...v=^...v"},
        {"a key that ends an edit", "edit +E ; done ; ; -E ; +E ;", "....v", "....v"},
        {"an edit leaves the pad alone", "+Space ; edit ; 1 ;", "v^v", "..v"},
    };
    for (const auto& row : cases) {
        // A new engine for each row keeps held keys and bindings out of the next one.
        Player player;
        std::string dodge, confirm;
        std::istringstream deeds(row.deeds);
        for (std::string deed; deeds >> deed;) {
            if (deed != ";") {
                player.Do(deed);
                continue;
            }
            player.engine.Step();
            dodge += Shown(player.dodge);
            confirm += Shown(player.confirm);
        }
        EXPECT_EQ(dodge, row.dodge) << row.what;
        EXPECT_EQ(confirm, row.confirm) << row.what;
    }
}

struct StepWatcher : Component {
    void OnStep() override { seen += Shown(*watched); }
    const Action* watched = nullptr;
    std::string seen;
};

TEST(InputActions, EachPressIsSeenByExactlyOnePhysicsStep) {
    Player player;
    auto& watcher = SceneObject::Make("Watcher").Add<StepWatcher>();
    watcher.watched = &player.dodge;
    The<ActionSets>().SetUpdateMode(InputUpdateMode::PhysicsStep);

    player.Do("+E");
    player.engine.Step(0.001);
    player.Do("-E");
    player.engine.Step(0.001);
    // Two frames of a millisecond are too short for a physics step, so the tap has to wait. The
    // next three steps see it as v, ^ and a dot.
    EXPECT_EQ(watcher.seen, "");
    player.engine.Step(3.0 / 60);
    player.Do("+E");
    player.engine.Step(2.0 / 60);
    EXPECT_EQ(watcher.seen, "v^.v=");
}

TEST(InputActions, AStickHasARoundDeadZoneAndOppositeKeysCancelOut) {
    Player player;
    const auto direction = [&](Key key, PadControl control) -> Action& {
        Action& action = player.set.Make(std::string(NameOfMember(key)));
        action.Add(key);
        action.Add(control);
        return action;
    };
    const Stick& move =
        player.set.MakeStick("move", direction(Key::A, PadControl::LeftStickLeft), direction(Key::D, PadControl::LeftStickRight),
                             direction(Key::S, PadControl::LeftStickDown), direction(Key::W, PadControl::LeftStickUp));
    const auto pushed = [&](Vec2 push) {
        player.pad.Report(PadStick::LeftStick, push);
        player.engine.Step();
        return move.Value();
    };
    EXPECT_EQ(pushed({0.14f, 0.14f}), Vec2());
    // The push has length 0.35 and comes out with length 0.2 in the same direction; 0.95 comes out
    // as 1. Both fit a ramp from 0 at 0.2 to 1 at 0.95.
    EXPECT_TRUE(Equal(pushed({-0.21f, 0.28f}), Vec2(-0.12f, 0.16f)));
    EXPECT_FALSE(move.Held());
    EXPECT_TRUE(Equal(pushed({0.57f, -0.76f}), Vec2(0.6f, -0.8f)));
    EXPECT_TRUE(move.Pressed());
    EXPECT_EQ(move.LastKind(), InputKind::Pad);
    EXPECT_FALSE(player.pad.AnyButton().Held());

    for (const char* deed : {"+A", "+D", "+W"}) player.Do(deed);
    // A and D cancel out and leave W alone.
    EXPECT_EQ(pushed({}), Vec2(0, 1));
    EXPECT_EQ(move.LastKind(), InputKind::Key);
}

TEST(InputActions, ASetUsesItsOwnPadsAndKnowsTheLastUsedDevice) {
    Player player;
    Pad& second = The<Pads>().Attach("second", InputKind::UnknownPad);
    std::vector<InputKind> kinds;
    const Subscription listening = player.set.onLastKindChanged.Add([&](InputKind kind) { kinds.push_back(kind); });
    const auto tap = [&](Pad& pad) {
        pad.Report(PadControl::Action1, 1);
        // Both reports come before the first frame, which shows the press; the second frame plays
        // the release, so the next tap starts from rest.
        pad.Report(PadControl::Action1, 0);
        player.engine.Step();
        const bool heard = player.dodge.Pressed();
        player.engine.Step();
        return heard;
    };

    EXPECT_TRUE(tap(second));
    EXPECT_EQ(&player.set.ActivePad(), &second);
    player.set.Include(player.pad);
    // Once a pad is included, the set no longer hears the other one.
    EXPECT_FALSE(tap(second));
    EXPECT_TRUE(player.set.ActivePad().IsNull());
    EXPECT_TRUE(tap(player.pad));
    EXPECT_TRUE(tap(player.pad));
    The<Devices>().ReportMouse({5, 5});
    player.Do("+E");
    player.engine.Step();
    // Two taps on the same pad make one entry, and neither the unheard tap nor the mouse's move
    // makes any.
    EXPECT_EQ(kinds, (std::vector{InputKind::UnknownPad, InputKind::Pad, InputKind::Key}));
}

}  // namespace
}  // namespace tallivar
