/*
 * Checks the icons and other interface components that are shown at an anchor object. An icon is
 * found by its anchor and prefab, a component by its caller and key, so asking again reaches the
 * one that is already there. The tests ask, step frame by frame, and then look at how long the
 * result lasts, how it is laid out and what ends it.
 */
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/feedback/UIComponentShowManager.h"
#include "game/battle/feedback/icons/IconKeepShowForms.h"
#include "tests/game/battle/feedback/FeedbackTest.h"

namespace tallivar {
namespace {

class Icons : public FeedbackTest {
protected:
    Icons() { anchor.SetPosition(Hero().Position() + Vec3(3, 2, 0)); }

    IconKeepShowManager& icons = *Effects().iconKeepShow;
    const IconKeepShowSettting& setting = *IconKeepShowSettting::instance();
    SceneObject& anchor = SceneObject::Make("Head");
};

TEST_F(Icons, EachKindEndsByItsOwnRule) {
    struct Case {
        AssetRef<Template> prefab;
        IconData data;
        int askedFrames, framesAfter;
    };
    // An emotion asked for during 60 frames has to last about 14 more, while a shock asked for
    // once lasts about 16. The second play shows that nothing is left over from the first.
    for (const auto& [prefab, data, askedFrames, framesAfter] : {Case{setting.emotioinPrefab, PassiveStateType::Fear, 60, 14},
                                                                 {setting.shockPrefab, PassiveStateType::Shock, 1, 16},
                                                                 {setting.warnPrefab, Vec3(), 10, 21},
                                                                 {setting.reactionPrefab, 0.5f, 60, 1}}) {
        for (int play = 0; play < 2; ++play) {
            SCOPED_TRACE(prefab->Name());
            icons.ShowIcon(&anchor, prefab, &anchor, data);
            const Loan<IconKeepShowFormBase> icon = icons.Find(&anchor, prefab);
            for (int frame = 0; frame < askedFrames; ++frame) {
                icons.ShowIcon(&anchor, prefab, &anchor, data);
                app.Step();
            }
            ASSERT_TRUE(icon);
            int frames = 0;
            // The limit of 100 frames ends the loop if an icon stays for good, and the comparison
            // below then fails.
            for (; icon && frames < 100; ++frames) app.Step();
            EXPECT_NEAR(frames, framesAfter, 2);
        }
    }
}

TEST_F(Icons, ABubbleOpensTowardsTheMiddleUnlessASideIsGiven) {
    // The anchor is to the right of the hero, so without a side the pivot is 1 and the back is
    // mirrored: 1 - 2 * 1 = -1. A given side yields pivot 0 and scale 1.
    for (const auto& [flag, pivot] : {std::pair{UIShowFlag::none, 1.f}, {UIShowFlag::right, 0.f}}) {
        IconKeepShowManager::EmotionAction(&anchor, &anchor, PassiveStateType::Cry, flag);
        const auto& bubble = dynamic_cast<AnimationIconShowForm&>(*icons.Find(&anchor, setting.emotioinPrefab));
        EXPECT_EQ(bubble.Get<Rect>()->Pivot().x, pivot);
        EXPECT_EQ(bubble.image_Back->GetObject().LocalScale().x, 1 - 2 * pivot);
        EXPECT_EQ(bubble.image_Icon->GetSprite()->Name(), "cry");
        Effects().Restart();
    }
}

TEST_F(Icons, EndWhenTheirAnchorIsReused) {
    IconKeepShowManager::EmotionAction(&anchor, &anchor, PassiveStateType::Shock);
    // The anchor is active again before the next step, so a check of its current state alone would
    // keep the icon.
    anchor.SetActive(false);
    anchor.SetActive(true);
    app.Step();
    EXPECT_EQ(icons.Find(&anchor, setting.shockPrefab), nullptr);
}

TEST_F(Icons, ThereIsOneComponentPerCallerAndKey) {
    UIComponentShowManager& components = *Effects().uiComponentShow;
    const Ref<SceneObject> pooled = components.ShowComponentInPos(anchor.Position(), &anchor, "dodge_point");
    const Ref<SceneObject> plain = components.ShowComponentInPos({}, &anchor, "thin_bar");
    const Vec3 place = pooled->Position();
    // The position of a repeated request is ignored: the component stays where the first one put
    // it.
    EXPECT_EQ(pooled, components.ShowComponentInPos({}, &anchor, "dodge_point"));
    EXPECT_EQ(pooled->Position(), place);

    components.HideComponentBuyCaller(&anchor);
    app.Step();
    // The pooled object is only switched off and can be used again, whereas the plain one is
    // destroyed, which empties its Ref.
    EXPECT_FALSE(pooled->IsActive());
    EXPECT_FALSE(plain);
}

}  // namespace
}  // namespace tallivar
