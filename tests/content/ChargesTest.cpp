#include <gmock/gmock.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/text/Format.h"
#include "game/battle/character/CharacterTotalController.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

// A creature whose dive reaches 0.6 m around it, or around a point ahead of it.
std::vector<std::string> FaultsOfDiver(float radius, std::string_view movement, float ahead = 0) {
    constexpr std::string_view machine = R"({{ "include": "creature", "states": {{ "Attack": {{ "does": {{
        "AddSpeedStateBehaviour": {{ "speed": 9, "ranges": [["0.7s", "1s"]]{0} }},
        "AttackStateBehaviour": {{ "battleArr": [{{ "key": "Lunge" }}] }} }} }} }} }})";
    const Engine engine;
    const ContentRoot root{
        {"machines/diver.json", Format(machine, movement)},
        {"templates/diver.json", Format(R"({{ "include": "Minded", "status": 20104, "machine": "diver", "radius": {0}, "children": [
            {{ "name": "Shape", "children": [{{ "name": "Lunge", "Collider": {{ "centre": [{1}, 0.8, 0] }} }}] }}] }})",
                                        radius, ahead)}};
    The<Assets>().AddRoot(root.Path());
    std::vector<std::string> faults;
    The<Assets>().Load<Template>("diver")->Root().Need<CharacterTotalController>().Check(faults);
    return faults;
}

TEST(Charges, OfABodyAsWideAsItsReachAreFoundUnlessItPassesThrough) {
    EXPECT_THAT(FaultsOfDiver(0.5f, ""), IsEmpty());
    EXPECT_THAT(FaultsOfDiver(0.6f, ""), ElementsAre(HasSubstr(R"("Attack" only shoves)")));
    EXPECT_THAT(FaultsOfDiver(0.6f, R"(, "passThrough": true)"), IsEmpty());
    EXPECT_THAT(FaultsOfDiver(0.6f, "", 0.3f), IsEmpty());
}

}  // namespace
}  // namespace tallivar
