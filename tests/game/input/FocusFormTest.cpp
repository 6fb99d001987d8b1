// Elements with their own reactions to the focus.
#include "engine/ui/controls/ScrollView.h"
#include "game/ui/components/motion/UIDisplay.h"
#include "game/ui/focus/FocusMarks.h"
#include "game/ui/focus/FocusRoles.h"
#include "tests/game/input/InputTest.h"

namespace tallivar {
namespace {

class FocusForm : public InputTest {
protected:
    // Returns the JSON of a view of 300 × 200 on contents with a length of 1500.
    static std::string Strip(const std::string& form) {
        return R"({ "name": "Strip", "size": [300, 200], "Picture": {}, "ScrollView": { "content": "Content", "vertical": false }, ")" +
               form + R"(": {}, "children": [ { "name": "Content", "size": [1500, 200] } ] })";
    }
};

TEST_F(FocusForm, AModalWindowCoversFormsWithoutRaycasts) {
    Open(Strip("ScrollRectFollowForm"));
    Tap({Key::S});
    EXPECT_EQ(Focused(), "Strip");

    Open(ButtonAt("Above", 0, 300));
    Tap({Key::S});
    EXPECT_EQ(Focused(), "Above");
    Tap({Key::S});
    EXPECT_EQ(Focused(), "Above");
}

TEST_F(FocusForm, ACheckDepthComponentCanKeepAButtonSelectable) {
    struct NeverShutOut : Component, ICheckDepth {
        bool CheckDepth(int) const override { return false; }
    };
    Open(ButtonAt("Early", 0, 100) + "," + ButtonAt("Back", 400, 0, R"(, "Action2Form": {})") + "," + ButtonAt("Late", 0, 0));
    Focus("Late");
    Tap({Key::W});
    EXPECT_EQ(Focused(), "Late");
    Find("Early").GetObject().Add<NeverShutOut>();
    Tap({Key::W});
    EXPECT_EQ(Focused(), "Early");
}

TEST_F(FocusForm, ACentredViewScrollsWhileADirectionIsHeld) {
    Open(Strip("ScrollRectCenterForm") + "," + ButtonAt("Beside", 400, 0));
    Focus("Strip");
    Play("press E\nhold D 0.5s");
    EXPECT_NEAR(Find<Rect>("Content").AnchoredPosition().x, 150, 10);
    EXPECT_EQ(Focused(), "Strip");

    Play("press Escape\nrun 0.2s\npress D");
    EXPECT_EQ(Focused(), "Beside");
}

TEST_F(FocusForm, AMoveFormReceivesDirectionsWithoutATarget) {
    Open(R"({ "name": "Map", "size": [200, 200], "position": [-400, 0], "Picture": {}, "MoveForm": {} },)" + ButtonAt("Left", 0, 0) + "," +
         ButtonAt("Right", 100, 0));
    MoveForm& map = Find<MoveForm>("Map");
    map.onMoveAction.Add(&map, [this](Vec2 move) { trace(move.y > 0 ? "up" : "other"); });
    Focus("Left");
    Tap({Key::W});
    EXPECT_EQ(trace.Take(), "") << "it sleeps for its first 0.3 s";
    Tap({Key::D, Key::W});
    EXPECT_EQ(trace.Take(), "up");
    EXPECT_EQ(Focused(), "Right");
}

TEST_F(FocusForm, AnAuthoredFormOnlyConsumesCancelIfItHasAListener) {
    Open(R"({ "name": "Lever", "Picture": {},
              "AuthoredEventForm": { "onAction1": [{ "on": "../Map", "call": "HideUI" }] } },
            { "name": "Map", "Group": {}, "UIDisplay": {} },)" +
         ButtonAt("Back", 0, -200, R"(, "Action2Form": { "isDepth": false })"));
    Focus("Lever");
    Tap({Key::E, Key::Escape});
    EXPECT_FALSE(Find<UIDisplayBase>("Map").isShow);
    EXPECT_EQ(trace.Take(), "Back");
}

}  // namespace
}  // namespace tallivar
