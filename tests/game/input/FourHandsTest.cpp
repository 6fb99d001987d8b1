// Does the same task with each of the four input devices. The pictures are saved for people to check.
#include "engine/ui/Visible.h"
#include "game/input/bindings/InputBindingManager.h"
#include "tests/game/input/InputTest.h"
#include "tests/support/KeptPictures.h"

namespace tallivar {
namespace {

struct Hand {
    std::string name;
    std::vector<std::string> steers, opens, fillsIn, leaves;
    std::string specialKey, specialButton;

    friend std::ostream& operator<<(std::ostream& out, const Hand& hand) { return out << hand.name; }
};

// clang-format off
const Hand hands[] = {
    {"keys", {"hold D 0.5s"}, {"press E"},
     {"press D", "press D", "press D", "press E",
      "press S", "press E", "press D", "press D", "press E",
      "press S", "press E", "press F",
      "press S", "press E", "press S", "press E"},
     {"press Escape"}, "F", "Action3"},
    {"gamepad", {"stick 1 0 0.5s"}, {"pad Y"},
     {"pad right", "pad right", "pad right", "pad A",
      "pad down", "pad A", "pad right", "pad right", "pad A",
      "pad down", "pad A", "pad RB",
      "pad down", "pad A", "pad down", "pad A"},
     {"pad B"}, "Q", "RightBumper"},
    {"mouse", {"click MouseLeads", "move 1250 420", "run 0.5s"}, {"click \"Lost property\""},
     {"click \"The left glove\"", "drag Handle 1032 566 0.3s", "click Rebind", "click right Rebind", "click Place", "click lighthouse"},
     {"click Back"}, "Mouse Right", "Action3"},
    {"finger", {"touch 0 300 800 420 800 0.6s"}, {"touch 0 \"Lost property\""},
     {"touch 0 \"The left glove\"", "touch 0 Handle 1032 566 0.3s", "touch 0 Defaults", "touch 0 Place", "touch 0 lighthouse"},
     {"touch 0 Back"}, "Q", "Action3"},
};
// clang-format on

class FourHands : public InputTest, public testing::WithParamInterface<Hand> {
protected:
    FourHands() : InputTest(Display::Offscreen) {}

    void Do(const std::vector<std::string>& lines) {
        for (const std::string& line : lines) Play(line + "\nrun 0.55s");
    }
    void Keep(const std::string& screen) { app.Shoot().Save(KeptPicture(screen + "_" + GetParam().name)); }
    static Vec2 Boat() { return Find<Rect>("Boat").AnchoredPosition(); }
};

TEST_P(FourHands, SendTheGloveToTheLighthouse) {
    const Hand& hand = GetParam();
    Do(hand.steers);
    EXPECT_GT(Boat().x, 100);

    Do(hand.opens);
    const Vec2 whenOpened = Boat();
    Do(hand.fillsIn);
    Keep("lost_property");
    EXPECT_EQ(Boat(), whenOpened);

    Do(hand.leaves);
    Keep("hands");
    EXPECT_TRUE(FindVisible("The left glove goes to the lighthouse, with 7 drops of oil.")) << VisibleTree();
    EXPECT_FALSE(Visitor::Window()->HasOpened());
    EXPECT_NE(Boat(), whenOpened);
    EXPECT_EQ(InputBindingManager::GetBindingDisplayText(0, InputActionId::Special, InputBindingDeviceType::Keyboard), hand.specialKey);
    EXPECT_EQ(InputBindingManager::GetBindingDisplayText(0, InputActionId::Special, InputBindingDeviceType::Gamepad), hand.specialButton);
}
INSTANTIATE_TEST_SUITE_P(, FourHands, testing::ValuesIn(hands), testing::PrintToStringParamName());

}  // namespace
}  // namespace tallivar
