// The script commands for keys, mouse and touch.
#include <functional>

#include "engine/app/ScriptInput.h"
#include "engine/core/The.h"
#include "engine/core/script/Script.h"
#include "engine/core/script/VisibilityQuery.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"
#include "engine/input/KeyboardLayout.h"

namespace tallivar {
namespace {

constexpr float fingerGlideSeconds = 0.2f;

// As SDL describes them.
constexpr std::pair<std::string_view, std::u32string_view> keyboards[] = {
    {"American", KeyboardLayout::american},
    {"French", U"²1234567890)=azertyuiop $*qsdfghjklmù<wxcvbn,;:!"},
    {"German", U" 1234567890ß qwertzuiopü+#asdfghjklöä<yxcvbnm,.-"},
    {"Russian", U"ё1234567890-=йцукенгшщзхъ\\фывапролджэ/ячсмитьбю."}};

void HoldKey(Script& script, Key key, float seconds) {
    The<ScriptInput>().SetKey(key, true);
    script.Play(seconds);
    The<ScriptInput>().SetKey(key, false);
    script.PlayFrame();
}

void MoveMouse(Script& script, Vec2 place) {
    The<ScriptInput>().MoveMouse(place);
    script.PlayFrame();
}

// Reads a place to press. A person presses a button that he names only when he has seen it, so a named one is waited for until that counts.
Vec2 PlaceToPress(Script& script, bool byFinger = false) {
    if (ParseNumber<float>(script.PeekKeyword())) return script.Place();
    const std::string name = script.Word();
    std::optional<Vec2> place;
    const auto canBePressed = [&] {
        place = VisibilityQuery::WhereIs(name);
        return place && VisibilityQuery::TakesPressAt(*place, byFinger);
    };
    script.PlayUntil(canBePressed, Format("\"{0}\"", name));
    return *place;
}

void HoldButton(Script& script, MouseControl button, float seconds) {
    The<ScriptInput>().SetButton(button, true);
    script.Play(seconds);
    The<ScriptInput>().SetButton(button, false);
    script.PlayFrame();
}

void Glide(Script& script, Vec2 from, Vec2 to, float seconds, const std::function<void(Vec2)>& moveTo) {
    const int frames = Script::FramesIn(seconds);
    for (int frame = 1; frame <= frames; ++frame) {
        moveTo(Lerp(from, to, static_cast<float>(frame) / frames));
        script.PlayFrame();
    }
}

Key TakeKey(Script& script) {
    const std::string name = script.Word();
    const std::optional<Key> key = MemberNamed<Key>(name);
    if (!key) script.Fail(Format("there is no key \"{0}\"", name));
    return *key;
}

// press KEY
void Press(Script& script) { HoldKey(script, TakeKey(script), Script::frameSeconds); }
SCRIPT_LINE("press", Press);

// hold KEY SECONDS, hold PLACE SECONDS
void Hold(Script& script) {
    if (MemberNamed<Key>(script.PeekKeyword())) {
        const Key key = TakeKey(script);
        return HoldKey(script, key, script.Seconds());
    }
    MoveMouse(script, PlaceToPress(script));
    HoldButton(script, MouseControl::LeftButton, script.Seconds());
}
SCRIPT_LINE("hold", Hold);

// keyboard French: what is printed on the keys. They keep their names in scripts.
void Keyboard(Script& script) {
    const std::string name = script.Word();
    const auto keyboard = std::ranges::find(keyboards, name, [](const auto& known) { return known.first; });
    if (keyboard == std::end(keyboards)) script.Fail(Format("there is no keyboard \"{0}\"", name));
    The<KeyboardLayout>().Set(keyboard->second);
}
SCRIPT_LINE("keyboard", Keyboard);

// type TEXT
void Type(Script& script) {
    std::string text = script.Word();
    while (script.HasMore()) text += ' ' + script.Word();
    The<ScriptInput>().Type(text);
    script.PlayFrame();
}
SCRIPT_LINE("type", Type);

// move PLACE
void Move(Script& script) { MoveMouse(script, script.Place()); }
SCRIPT_LINE("move", Move);

// click [right | middle] PLACE
void Click(Script& script) {
    const MouseControl button = script.Take("right")    ? MouseControl::RightButton
                                : script.Take("middle") ? MouseControl::MiddleButton
                                                        : MouseControl::LeftButton;
    MoveMouse(script, PlaceToPress(script));
    HoldButton(script, button, Script::frameSeconds);
}
SCRIPT_LINE("click", Click);

// drag PLACE PLACE SECONDS
void Drag(Script& script) {
    const Vec2 from = script.Place(), to = script.Place();
    const float seconds = script.Seconds();
    ScriptInput& input = The<ScriptInput>();

    MoveMouse(script, from);
    input.SetButton(MouseControl::LeftButton, true);
    script.PlayFrame();
    Glide(script, from, to, seconds, [&](Vec2 place) { input.MoveMouse(place); });
    input.SetButton(MouseControl::LeftButton, false);
    script.PlayFrame();
}
SCRIPT_LINE("drag", Drag);

// touch FINGER PLACE [PLACE] [SECONDS]: puts the finger down, moves it to the second place, holds it until the time is over, and lifts it.
void TouchScreen(Script& script) {
    const int finger = RoundToInt(script.Number());
    const Vec2 from = PlaceToPress(script, true);
    const bool glides = script.HasMore() && !script.NextIsSeconds();
    const Vec2 to = glides ? script.Place() : from;
    float secondsLeft = script.HasMore() ? script.Seconds() : 0;
    ScriptInput& input = The<ScriptInput>();

    input.SetFinger(finger, from, true);
    script.PlayFrame();
    secondsLeft -= Script::frameSeconds;
    if (glides) {
        Glide(script, from, to, fingerGlideSeconds, [&](Vec2 place) { input.SetFinger(finger, place, true); });
        secondsLeft -= fingerGlideSeconds;
    }
    if (secondsLeft > Script::frameSeconds / 2) script.Play(secondsLeft);
    input.SetFinger(finger, to, false);
    script.PlayFrame();
}
SCRIPT_LINE("touch", TouchScreen);

}  // namespace
}  // namespace tallivar
