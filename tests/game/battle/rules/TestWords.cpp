// Nodes and actions that only exist in tests.
#include <cmath>

#include "engine/core/text/Format.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "tests/game/battle/rules/TestWords.h"

namespace tallivar::rules {
namespace {

void Note(std::string text) { The<RuleProbe>().said.push_back(std::move(text)); }

// Formats a number with up to two decimals, and never as "-0".
std::string Spelled(float number) { return Format("{0:0.##}", std::round(number * 100) / 100 + 0.f); }
std::string Spelled(Vec3 vector) { return Spelled(vector.x) + " " + Spelled(vector.y) + " " + Spelled(vector.z); }

}  // namespace

ACTION(Say, "", "", In<String> text) { Note(text()); }
ACTION(SayNumber, "", "", In<float> number) { Note(Spelled(number())); }
ACTION(SayWhole, "", "", In<int> number) { Note(std::to_string(number())); }
ACTION(SayFlag, "", "", In<bool> flag) { Note(flag() ? "yes" : "no"); }
ACTION(SayDirection, "", "", In<Direction> direction) { Note(Spelled(direction())); }
ACTION(SayPosition, "", "", In<Position> position) { Note(Spelled(position())); }

// Says its text each time it is evaluated, and returns its number.
NODE(float, Loud, "", In<String> text, In<float> number) {
    Note(text());
    return number();
}

ACTION(Hook, "", "", In<int> number) { The<RuleProbe>().hook(number()); }
ACTION(FireAgain, "", "") { RaiseAffixEvent(AffixesEffectTriggerType::OnTakeRewardItem); }
ACTION(FailNow, "", "") { FailForLackOf("luck"); }

}  // namespace tallivar::rules
