/*
 * Checks the numbers that rise from characters when they are hurt, healed or dodge. Damage and
 * heals are raised as events and gathered until OnLate turns them into numbers, while ShowNum
 * makes one directly. Most results are compared as text that joins the glyph names of a number
 * with the size of its look, so a wrong sum, sign, word or style shows up in the same place.
 */
#include "engine/core/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "game/battle/feedback/numbers/NumberShowManager.h"
#include "game/battle/hit/damage/NumType.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "tests/game/battle/feedback/FeedbackTest.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

class Numbers : public FeedbackTest {
protected:
    static void Damage(const CharacterTotalController& target, int amount, NumType type) {
        NumberShowManager::EnqueueDamage().Raise(&target, target.Position(), amount, type);
    }

    // Returns the glyphs of each number in reading order, followed by its size.
    std::vector<std::string> Shown() const {
        std::vector<std::string> shown;
        for (const NumShowForm& form : numbers.Shown()) {
            std::string& text = shown.emplace_back();
            // Glyphs are stored from the last to the first, so each is put in front of the text so
            // far.
            for (const NumImageController::Glyph& glyph : form.imageController.Glyphs()) text.insert(0, glyph.sprite->Name());
            text += Format(" at {0}", form.look.size);
        }
        return shown;
    }

    NumberShowManager& numbers = *Effects().numberShow;
};

TEST_F(Numbers, AreAddedUpPerCharacterAndFrameInTheLookOfTheLargest) {
    // Plain and burn damage add up to 12 + 30 + 8 = 50 in the look of the 30, the critical 7
    // stands alone, and the 0 adds nothing. Of the heals below, 2 + 3 count and the -5 is dropped.
    for (const auto& [amount, type] : {std::pair{-12, NumType::burnDamage},
                                       {-30, NumType::damage},
                                       {-7, NumType::damageCrit},
                                       {0, NumType::damage},
                                       {-8, NumType::damage}})
        Damage(Hero(), amount, type);
    for (const int amount : {2, -5, 3}) NumberShowManager::EnqueueAddHP().Raise(&Hero(), Hero().Position(), amount);
    numbers.OnLate();
    EXPECT_THAT(Shown(), ElementsAre("5 at 56", "7 at 68", "50 at 40"));

    app.Run(0.65);
    EXPECT_THAT(Shown(), ElementsAre("7 at 68"));
}

TEST_F(Numbers, OfHealsShortlyAfterEachOtherAreCombined) {
    const auto heal = [this](int amount, double wait) {
        NumberShowManager::EnqueueAddHP().Raise(&Hero(), Hero().Position(), amount);
        numbers.OnLate();
        app.Run(wait);
    };
    // The 20 comes 0.1 s after the 9 and joins it as 29; the 5 comes 0.2 s after the 20 and gets a
    // number of its own.
    heal(9, 0.1);
    heal(20, 0.2);
    heal(5, 0.05);
    EXPECT_THAT(Shown(), ElementsAre("29 at 56", "5 at 56"));
}

TEST_F(Numbers, TheLimitRemovesTheOldestNumbersAndCriticalHitsLast) {
    numbers.maxDamageNumOnScreen = 100;
    struct Case {
        int crits, plain, critsLeft, plainLeft;
    };
    // The final blow adds one plain number. 50 + 49 + 1 just fits; with 50 + 50 + 1 a plain one
    // has to go; with 100 critical hits the oldest of those goes, and the new blow stays. In the
    // last case 106 numbers become 104, with one of each kind gone.
    for (const auto& [crits, plain, critsLeft, plainLeft] : {Case{50, 49, 50, 50}, {50, 50, 50, 50}, {100, 0, 99, 1}, {50, 55, 49, 55}}) {
        numbers.Restart();
        for (int i = 0; i < crits + plain; ++i) numbers.ShowNum({}, i, i < crits ? NumType::damageCrit : NumType::addHP);
        Damage(Hero(), -1, NumType::damage);
        numbers.OnLate();
        EXPECT_EQ(std::ranges::count_if(numbers.Shown(), [](const NumShowForm& form) { return form.look.isCrit; }), critsLeft);
        EXPECT_EQ(std::ssize(numbers.Shown()), critsLeft + plainLeft);
    }
}

TEST_F(Numbers, OfQuickBlowsOnOneSpotStandApart) {
    // Undoing the camera's rotation turns distances in the world into distances across and up the
    // picture. Being apart on one of these axes is enough, and as each number reads 106, one size
    // serves for all three.
    const Quat back = glm::conjugate(Camera::Main()->GetObject().Rotation());
    for (int round = 0; round < 10; ++round) {
        numbers.Restart();
        for (int i = 0; i < 3; ++i) numbers.ShowNum(Hero().Position(), 106, NumType::damageCrit);
        const std::span<const NumShowForm> shown = numbers.Shown();
        const Vec2 size = shown[0].imageController.Size() * 0.0068f;  // metres
        for (const auto& [one, other] : {std::pair(0, 1), {0, 2}, {1, 2}}) {
            const Vec3 apart = glm::abs(back * (shown[one].worldPos - shown[other].worldPos));
            EXPECT_TRUE(apart.x > size.x || apart.y > size.y) << apart.x << " and " << apart.y;
        }
    }
}

TEST_F(Numbers, IncludeSignsAndTheWordForADodge) {
    numbers.ShowNum({}, 0, NumType::addHP, true);
    // The smallest int has no positive counterpart in an int, so its digits can't be had by plain
    // negation. The unknown key gets size 40, like ordinary damage.
    numbers.ShowNum({}, std::numeric_limits<int>::min(), "no such key", true);
    numbers.ShowNum({}, 0, NumType::dodge);
    // The number already on screen keeps its English word; only the next one uses the new
    // language.
    LocalizationManager::Instance()->ChangeLanguage(LanguageId::Chinese);
    numbers.ShowNum({}, 0, NumType::dodge);
    EXPECT_THAT(Shown(), ElementsAre("plus0 at 56", "minus2147483648 at 40", "miss_en at 48", "miss_zh at 48"));

    const NumImageController& row = numbers.Shown().front().imageController;
    // Glyph 1 is the sign and glyph 0 the digit after it, so after 0.02 s the row has begun to
    // appear from its left end.
    EXPECT_GT(row.ScaleOf(1, 0.02f), 0);
    EXPECT_EQ(row.ScaleOf(0, 0.02f), 0);
}

TEST_F(Numbers, StopDuringAPauseAndDoNotChangeTheObjectTree) {
    const SceneObject& layer = numbers.EffectLayer();
    // Showing a number and a bar must leave this version as it is, so neither may add, remove or
    // move objects beneath the parent.
    const std::uint64_t version = layer.Parent()->TreeVersion();
    numbers.ShowNum({}, 1, NumType::damage);
    Effects().HPShow(&Hero(), nullptr);
    app.Step();
    EXPECT_EQ(layer.Parent()->TreeVersion(), version);

    Play("open UI_Win_Option");
    // Plain damage is gone after 0.65 s of play, as the first test shows, so still being there
    // after 2 s means that its time stood still.
    app.Run(2);
    EXPECT_EQ(numbers.Shown().size(), 1u);
}

TEST_F(Numbers, OfABossAreWithinTheScreen) {
    CharacterTotalController& boss = Spawn("last_ferry", 5, 0);
    // The fixture forbade shooting, but here the hero has to hit the boss to make a number appear.
    Hero().castProjectileManager->CloseCantAutoAttack();
    ASSERT_TRUE(RunUntil([&] { return !numbers.Shown().empty(); }));
    EXPECT_LT(Camera::Main()->WorldToScreen(numbers.Shown().front().worldPos).y, The<Screen>().Size().y - 90);
    EXPECT_FALSE(Effects().IsShow(&boss));
}

}  // namespace
}  // namespace tallivar
