// The creatures of the roughest tides: one answers its own fall, one throws its head, and one falls in two.

#include "engine/animation/figures/StateFigure.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "tests/game/battle/giants/CreatureTest.h"

namespace tallivar {
namespace {

// Plays three creatures (`last_word`, `panic` and `mixed_feelings`) through a real run and checks
// how each behaves when it is hit, killed or cut short. The constructor starts the run, `Still`
// places a creature 4 m from the hero, and `Hit` damages it through the hero's own attack object,
// so that kills and rewards are booked as in play. Several tests run the same scene twice, because
// creatures come back from a pool and must not bring state from their last life. Time moves only
// through `Pass` and `RunUntil`, so hits without one of them in between land at the same moment.
class Newcomers : public CreatureTest {
protected:
    Newcomers() { BeginWith("neva 101"); }

    // Spawns a creature that stands still beside the hero.
    Character& Still(std::string_view creature) {
        Character& stilled = Stilled(creature);
        Put(stilled, 4, 0);
        return stilled;
    }
    // Hits a creature in the name of the hero, and returns the lost health.
    float Hit(Character& target, float damage) {
        // The value stays on this shared attack object, so it is set anew before each blow. The
        // loss is read from the health and not from the damage, which makes armour show as a
        // smaller number and invincibility as 0.
        DamageBattleComponent& blow = *Hero().battleObjectManager->FindATKObject("Rules")->damage;
        blow.SetDamageValue(damage);
        const float before = target.status->HP();
        blow.ManualDamage(target);
        return before - target.status->HP();
    }
    // What is left of a creature's kind.
    static std::vector<Character*> Living() {
        std::vector<Character*> living;
        // Empty loans and the dead are skipped. The order of the list is kept, so a creature that
        // was added last is at the back.
        for (const Loan<Character>& creature : Session().Total->totalList) {
            if (creature && !creature->IsDead()) living.push_back(creature.Get());
        }
        return living;
    }
    static std::string SkinOf(const Character& who) { return who.skeletonAnimator->GetPuppet().Skin().name; }
    static int Drops() { return static_cast<int>(Session().Reward->RewardList().size()); }
};

TEST_F(Newcomers, LastWordCountsOnceAndRunsThroughTheCrowdBeforeItFalls) {
    int felled = 0;
    const Subscription counting = Hero().battleObjectManager->onEnemyDead.Add([&](Character&) { ++felled; });
    for (int life = 1; life <= 2; ++life) {
        Character& sigh = Puppet("sigh", -2, 0);
        Character& word = Still("last_word");
        Put(Hero(), 0, 0);
        const int drops = Drops();
        // The second hit comes in the same moment as the first fatal one. It must not fell the
        // creature again, which `felled` and the kills show below.
        Hit(word, 500);
        Hit(word, 500);
        Pass(0.1f);
        // The hero leaves the line between `word` at x = 4 and `sigh` at x = -2, yet `sigh` still
        // has to die.
        Put(Hero(), 0, 3);
        EXPECT_FALSE(word.IsDead());
        EXPECT_TRUE(word.battleObjectManager->IsAllInvincible());

        // This makes 0.9 s since the hits, when `sigh` must still live. A second later both must
        // be dead.
        Pass(0.8f);
        EXPECT_FALSE(sigh.IsDead());
        Pass(1);
        EXPECT_TRUE(word.IsDead() && sigh.IsDead());
        EXPECT_EQ(felled, life);
        // Two creatures fall in each life, so the report shows 2 and then 4, while `felled` shows
        // 1 and then 2.
        EXPECT_EQ(Report().kills, 2 * life);
        EXPECT_GT(Drops(), drops);
        Pass(3);
    }
}

TEST_F(Newcomers, LastWordSpeaksAfterAKnockBackButNotWhenTheRoomIsCleared) {
    Character& thrown = Still("last_word");
    Action<BeRepelledAction>(thrown).EnterBeRepelled(nullptr, 2, &Hero(), {1, 0, 0});
    Pass(0.05f);
    // Lands 0.05 s into the knock back, so the last action has to begin although another one was
    // running when the health ran out.
    Hit(thrown, 500);
    EXPECT_TRUE(RunUntil([&] { return IsIn("LastWord", thrown); }, 1.5f));
    Pass(1);
    EXPECT_FALSE(thrown.IsDead());
    EXPECT_TRUE(RunUntil([&] { return thrown.IsDead(); }, 1));

    // Clears the creature once while it is idle and once in the middle of its last action. In both
    // cases `Eliminate` has to kill at once, without the delay that a fatal hit brings.
    for (const bool isSpeaking : {false, true}) {
        Character& cleared = Still("last_word");
        if (isSpeaking) Hit(cleared, 500);
        Pass(0.5f);
        cleared.Eliminate();
        EXPECT_TRUE(cleared.IsDead());
        Pass(0.5f);
        EXPECT_TRUE(IsIn("Die", cleared) && cleared.status->isHide && !cleared.actionManager->enable) << isSpeaking;
    }
}

TEST_F(Newcomers, AreWholeAgainAfterARoomChangeInTheMiddleOfTheirTricks) {
    const auto all = [&] { return std::array{Ref(Still("last_word")), Ref(Still("mixed_feelings")), Ref(Still("panic"))}; };
    const auto before = all();
    const auto& [word, glad, panic] = before;
    Press(*panic, "Head");
    Pass(1.2f);
    Hit(*word, 500);
    // Takes 60% of the health, which is enough to make this creature fall in two without killing
    // it.
    Hit(*glad, Round(glad->status->MaxHP() * 0.6f));
    Pass(0.3f);
    EXPECT_TRUE(word->status->isHide && SkinOf(*glad) == "glad" && panic->buffManager->HasBuffEntity(30));

    Session().Wave->JumpToWave(4);
    EXPECT_TRUE(RunUntil([] { return !Session().Wave->IsChangingRoom(); }, 20));
    const auto after = all();
    // The names `word`, `glad` and `panic` still refer to `before`. The checks below say something
    // about the new creatures only because the pool hands out the same objects again.
    EXPECT_EQ(after, before) << "the same ones from the pool";
    EXPECT_FALSE(word->status->isHide || word->battleObjectManager->IsAllInvincible());
    EXPECT_EQ(SkinOf(*glad), "default");
    EXPECT_FALSE(panic->buffManager->HasBuffEntity(30));
}

TEST_F(Newcomers, PanicTakesHalfOfEachHitWhileItHasItsHead) {
    for (int life = 0; life < 2; ++life) {
        Character& panic = Still("panic");
        MakeTough(panic);
        EXPECT_NEAR(Hit(panic, 100), 50, 1);
        Press(panic, "Head");
        Pass(1.2f);
        EXPECT_NEAR(Hit(panic, 100), 100, 1);
        // This is 3.4 s after the throw, by which time the head is back and a hit of 100 costs 50
        // again.
        Pass(2.2f);
        EXPECT_NEAR(Hit(panic, 100), 50, 1);
        // The next one from the pool has its head again.
        Press(panic, "Head");
        Pass(1.2f);
        Hit(panic, 9000);
        Pass(4);
    }
}

TEST_F(Newcomers, MixedFeelingsFallInTwoAndEachHalfCounts) {
    for (int life = 0; life < 2; ++life) {
        Character& glad = Still("mixed_feelings");
        const float health = glad.status->MaxHP(), size = glad.Radius();
        EXPECT_EQ(SkinOf(glad), "default");
        // The rest of the health is shared between the halves: of 100, a hit of 60 leaves 40 for
        // both together. The tolerance of 1 below allows for rounding.
        Hit(glad, Round(health * 0.6f));
        // An assertion, since the next line takes the last living creature for the new half. With
        // one creature in the list, `sad` would be `glad` itself.
        ASSERT_EQ(Living().size(), 2u);
        Character& sad = *Living().back();
        EXPECT_NEAR(glad.status->HP() + sad.status->HP(), health * 0.4f, 1);
        EXPECT_EQ(Hit(sad, 1), 0);
        Hit(glad, 1);  // A hit before the halves have parted changes nothing.
        Pass(0.2f);
        EXPECT_EQ(SkinOf(glad), "glad");
        EXPECT_EQ(SkinOf(sad), "sad");
        EXPECT_LT(glad.Radius(), 0.9f * size);

        Pass(1.5f);
        Hit(glad, 500);
        Hit(sad, 500);
        EXPECT_THAT(Living(), testing::IsEmpty());
        Pass(3);
        EXPECT_EQ(Report().kills, 2 * (life + 1));
    }
    // A hit that takes all the health at once leaves nothing to share, so no halves appear and one
    // kill is added to the four from above.
    Hit(Still("mixed_feelings"), 500);
    Pass(0.2f);
    EXPECT_EQ(Report().kills, 5);
    EXPECT_THAT(Living(), testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
