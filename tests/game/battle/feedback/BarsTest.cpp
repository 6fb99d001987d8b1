/*
 * Checks the bars that follow fighters during a run: health, extra health and dodge charges. A
 * test lowers a creature's health, steps the application by frames or seconds, then reads the
 * rates, colours and alpha of the form that the effect manager keeps for that creature. Forms are
 * looked up through BarOf or held by a Loan that turns empty once they are gone, so the tests also
 * see when a bar ends.
 */
#include "engine/assets/Template.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/feedback/bars/DodgePointShowManager.h"
#include "game/battle/feedback/bars/ExtraHPShowManager.h"
#include "game/battle/feedback/bars/HPShowManager.h"
#include "game/battle/hit/damage/DealDamage.h"
#include "game/battle/passives/defence/ExtraHPSkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/ui/components/pages/UIController.h"
#include "tests/game/battle/feedback/FeedbackTest.h"

namespace tallivar {
namespace {

class Bars : public FeedbackTest {
protected:
    // The share is of the maximum, not of what is left: two hits of 0.25 leave 0.5. The old health
    // has to be read before SetHP, or the hit would report the lowered value.
    static void Take(CharacterTotalController& target, float share) {
        BeHurtInfo hit;
        hit.oriHp = target.status->HP();
        target.status->SetHP(hit.oriHp - share * target.status->MaxHP());
        Effects().HPShow(&target, &hit);
    }

    static const HPShowForm& BarOf(const CharacterTotalController& character) {
        const HPShowForm* bar = Effects().hpShow->Find(&character);
        if (!bar) throw std::runtime_error("no bar");
        return *bar;
    }
};

TEST_F(Bars, LostHealthIsShownInAPaleColourForAMoment) {
    CharacterTotalController& sigh = Spawn("sigh", 8, 0);
    Take(sigh, 0.25f);
    Take(sigh, 0.25f);
    app.Run(0.1);
    EXPECT_FLOAT_EQ(BarOf(sigh).hpRate, 0.5f);
    EXPECT_FLOAT_EQ(BarOf(sigh).currentHPRate, 1);

    // Health is now 0.4 while the pale part still stands at 1. It is then on its way down to 0.4
    // and passes about 0.45 some 0.6 s after this hit.
    Take(sigh, 0.1f);
    app.Run(0.1);
    EXPECT_FLOAT_EQ(BarOf(sigh).currentHPRate, 1);
    app.Run(0.5);
    EXPECT_NEAR(BarOf(sigh).currentHPRate, 0.45, 0.03);

    // Healing to about 0.9 overtakes the pale part, which then has to jump to the health at once
    // instead of gliding.
    sigh.status->AddHP(sigh.status->MaxHP() / 2);
    app.Step();
    EXPECT_FLOAT_EQ(BarOf(sigh).currentHPRate, sigh.status->HPRATE());
    app.Run(0.7);
    EXPECT_FALSE(Effects().IsShow(&sigh));
}

TEST_F(Bars, ACreatureKilledByOneHitNeverShowsABar) {
    CharacterTotalController& sigh = Spawn("sigh", 8, 0);
    Take(sigh, 1);
    // Each frame is checked until the form is gone, because a look at the end alone would miss a
    // short flash.
    for (app.Step(); Effects().IsShow(&sigh); app.Step()) ASSERT_EQ(BarOf(sigh).alpha, 0);
}

TEST_F(Bars, AReusedCreatureStartsWithoutABar) {
    CharacterTotalController& sigh = Spawn("sigh", 8, 0);
    Take(sigh, 0.5f);
    app.Run(0.2);
    sigh.Despawn();
    sigh.GetObject().SetActive(true);
    EXPECT_FALSE(Effects().IsShow(&sigh));
    // Without a hit the form exists but stays transparent; BarOf would throw if there were none.
    Effects().HPShow(&sigh, nullptr);
    EXPECT_EQ(BarOf(sigh).alpha, 0);
    sigh.GetObject().SetActive(false);
}

TEST_F(Bars, AShieldIsShownAboveTheHealthAndInItsOwnBar) {
    CharacterTotalController& elite = Spawn("grudge", 8, 0);
    const Loan<ExtraHPShowForm> withoutShield = Effects().ExtraHPShow(&elite);
    app.Step();
    EXPECT_FALSE(withoutShield);

    auto& shield = elite.GetObject().Add<ExtraHPSkillAbility>();
    shield.skillID = "Shield";
    elite.GetObject().GetOrAdd<SkillManager>().skillList.push_back(shield);
    // GetOrAdd may have just created the manager, so the character's own pointer is set as well,
    // before Init.
    elite.skillManager = elite.Get<SkillManager>();
    shield.Init(elite);
    shield.SetExtraHP();
    const Loan<ExtraHPShowForm> bar = Effects().ExtraHPShow(&elite);
    EXPECT_EQ(Effects().ExtraHPShow(&elite), bar.Get());
    Take(elite, 0.1f);
    app.Step();
    EXPECT_EQ(BarOf(elite).currentExtraHPRate, 1);

    shield.SetCurrentExtraHP(0);
    app.Run(0.5);
    EXPECT_LT(bar->image_ExtraHPShow->Fill(), 0.01);
    EXPECT_EQ(BarOf(elite).extraHPColor, TallivarGameConfigSetting::instance()->extraHPRecoverColor);
    Effects().Restart();
    EXPECT_FALSE(bar);
}

TEST_F(Bars, TheDodgeChargesAreShownAndKeptAfterARestart) {
    ASSERT_EQ(Effects().dodgePointShow->ShownCount(), 1);
    // The reference is read again at the end, so this form has to survive the restart, unlike the
    // extra health bar above.
    const DodgePointShowForm& form = *Effects().dodgePointShow->ShowDodgePoint(&Hero());
    Effects().Restart();
    Hero().dodgeManager->update = false;
    DodgeValueManager& charges = Hero().dodgeManager->ValueManager;
    charges.maxChargeCount.SetBaseValue(3);
    charges.Empty();
    charges.GrantCharges(1);
    // One of three charges is full and the next has 0.4 of SingleChargeNum, hence the pips 1.0,
    // 0.4 and 0.0.
    charges.SetPartialProgress(0.4f * charges.SingleChargeNum);
    app.Step();

    std::vector<std::string> pips;
    for (const auto& pip : form.Pips()) pips.push_back(Format("{0:0.0} {1}", pip->imageValue->Fill(), pip->ctrlState->SelectedPageName()));
    EXPECT_THAT(pips, testing::ElementsAre("1.0 full", "0.4 refilling", "0.0 refilling"));
    EXPECT_EQ(Effects().dodgePointShow->ShownCount(), 1);
}

}  // namespace
}  // namespace tallivar
