/*
 * Checks the tips that explain a buff or a main attribute: where they open, what closes them and
 * what they say. The fixture puts a slot of its own on the effect layer as the anchor, and
 * Openings lets the same checks run for each way of opening a tip. Other tests go through the shop
 * and the status window with scripted mouse, touch and pad input. An open tip shows as a popup of
 * its manager, and a closed one as null.
 */
#include "engine/core/Screen.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/feedback/tips/BuffInfoTipsShowManager.h"
#include "game/battle/feedback/tips/MainAttributeInfoTipsShowManager.h"
#include "tests/game/battle/feedback/FeedbackTest.h"

namespace tallivar {
namespace {

// A buff slot whose tip the tests can change at will, even while it is on display. As a Picture it
// also has a rectangle that a pointer can hit.
class TrialSlot final : public Picture, public BuffTipSlot {
public:
    BuffTip Tip() const override { return tip; }
    float RemainingLifeTime() const override { return tip.minCurLifeTime; }

    BuffTip tip{.id = 987, .minCurLifeTime = 3, .totalLayer = 2};
};

class Tips : public FeedbackTest {
protected:
    Tips() { slot.GetRect().SetSize({60, 60}); }

    // Returns three ways to open a tip at the slot.
    std::vector<std::function<TipShowManagerBase&()>> Openings() {
        // The comma operator opens the tip first and then yields its manager, so the caller can
        // ask for the popup whichever kind it is.
        return {[&]() -> TipShowManagerBase& { return buffs.Show(&slot), buffs; },
                [&]() -> TipShowManagerBase& { return attributes.Show(CharacterStatusType::maxHP, &object), attributes; },
                [&]() -> TipShowManagerBase& { return attributes.Show(CharacterStatusType::maxHP, &object, nullptr, true), attributes; }};
    }

    BuffInfoTipsShowManager& buffs = *Effects().buffInfoTipsShow;
    MainAttributeInfoTipsShowManager& attributes = *Effects().mainAttributeInfoTipsShow;
    // Members are initialised in the order of their declaration: the object needs the layer of
    // buffs, and the slot needs the object.
    SceneObject& object = SceneObject::Make("Slot", &buffs.EffectLayer());
    TrialSlot& slot = object.Add<TrialSlot>();
};

TEST_F(Tips, StayOnTheScreenInEveryCorner) {
    for (const Vec2Int& size : {Vec2Int(1920, 1080), Vec2Int(1024, 768)}) {
        The<Screen>().Resize(size);
        for (const auto& open : Openings()) {
            const TipShowManagerBase& tips = open();
            for (const Vec2& corner : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
                // The tip is already open when its anchor moves, so it has to be placed anew in
                // each frame, not just when it opens.
                object.SetPosition(Vec3(corner * Vec2(size), 0));
                app.Step();
                const Area box = tips.Popup()->GetRect().ScreenBox(), screen{Vec2(-0.1f), Vec2(size) + 0.1f};
                // Cutting the box to the screen leaves it unchanged only if it was inside; the
                // margin of 0.1 allows for rounding.
                EXPECT_EQ(box.Within(screen), box) << Format("{0} of {1}", corner, size);
            }
        }
    }
}

TEST_F(Tips, CloseOnATapOrClickElsewhereAndWithTheirAnchor) {
    for (const auto& open : Openings()) {
        // A press that stays in place outside the slot and the plate closes a tip. Movements from
        // the same point, by mouse or touch, leave it open, as do presses on the slot or the
        // plate.
        for (const auto& [line, closes] : {std::pair{"click 960 540", false},
                                           {"touch 0 Slot", false},
                                           {"touch 0 Plate", false},
                                           {"drag 1500 300 1700 300 0.2s", false},
                                           {"touch 0 1500 300 1700 300 0.3s", false},
                                           {"click 1500 300", true},
                                           {"touch 0 1500 300", true}}) {
            const TipShowManagerBase& tips = open();
            Play(Format("{0}\nrun 0.1s", line));
            EXPECT_EQ(tips.Popup() == nullptr, closes) << line;
        }
        const TipShowManagerBase& tips = open();
        object.SetActive(false);
        app.Step();
        EXPECT_EQ(tips.Popup(), nullptr);

        object.SetActive(true);
        open();
        // Restart has to close the tip at once, as no step follows. The anchor was switched on
        // again first, or the tip would lack an active anchor.
        Effects().Restart();
        EXPECT_EQ(tips.Popup(), nullptr);
    }
}

TEST_F(Tips, OpenInTheShopAndCloseWithIt) {
    Qa("/shop");
    app.Run(1);
    for (const char* line : {"click Strength", "touch 0 Agility"}) {
        // Without this, the tip of the first line could still be open and make the second pass
        // without a new one.
        attributes.Hide();
        Play(Format("{0}\nrun 0.1s", line));
        EXPECT_NE(attributes.Popup(), nullptr) << line;
    }
    Play("click \"Back to work\"\nrun 1s");
    EXPECT_EQ(attributes.Popup(), nullptr);
}

TEST_F(Tips, OpenInTheStatusWindowByEveryDeviceAndCloseWithIt) {
    // The hero needs a buff before the window has a BuffSlot to click.
    Play("buff 10 hero");
    for (const auto& [line, tips] : {std::pair<const char*, TipShowManagerBase*>{"click Defence", &attributes},
                                     {"touch 0 Speed", &attributes},
                                     {"pad A", &attributes},
                                     {"click BuffSlot", &buffs}}) {
        Play(Format("press Tab\nrun 1s\n{0}\nrun 0.1s", line));
        EXPECT_NE(tips->Popup(), nullptr) << line;
        // Closing the window also prepares the next round, which opens it again with another
        // device.
        Play("close UI_Win_CharacterStatus\nrun 0.5s");
        EXPECT_EQ(tips->Popup(), nullptr) << line;
    }
}

TEST_F(Tips, ShowTheRemainingTimeOfABuffAndTheEffectOfDefence) {
    buffs.Show(&slot);
    // The text changes from 3 s to 2 s while the tip is open, so it is read from the slot again,
    // and 1.2 is rounded up. The space before the s is a non-breaking one.
    slot.tip.minCurLifeTime = 1.2f;
    Play("expect \"Buff 987\"\nexpect \"× 2\"\nexpect \"2\u00a0s left\"");
    for (const auto& [tip, text] :
         {std::pair{BuffTip{.isWaveLifeTime = true, .minCurLifeTime = 1}, "Waves left: 1"}, {{.isEternal = true}, "All night"}}) {
        // The next tip has to be opened afresh, since a wave count or an endless buff uses a
        // different sentence, not another number of seconds.
        buffs.Hide();
        slot.tip = tip;
        buffs.Show(&slot);
        Play(Format("expect \"{0}\"", text));
    }

    FloatModifierCover cover(12.5f);
    // No step follows, so the description has to use the value with its new modifier straight
    // away: 12.5 more points make it 20.00%.
    Hero().status->GetStatusByType(CharacterStatusType::defenseValue)->AddModifier(cover);
    EXPECT_EQ(MainAttributeInfoPopupComponent::Description(CharacterStatusType::defenseValue), "Blows hurt 20.00% less.");
}

}  // namespace
}  // namespace tallivar
