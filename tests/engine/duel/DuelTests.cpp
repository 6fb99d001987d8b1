// Neva against a Grudge on the salt market: machines, figures, followers, bodies and volumes at work together.
// Each fight is kept as a strip of eight pictures in the build folder's "pictures".
#include <gtest/gtest.h>

#include <algorithm>
#include <functional>

#include "engine/animation/figures/StateFigure.h"
#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "tests/engine/duel/Duellist.h"
#include "tests/support/KeptPictures.h"
#include "tests/support/LogTrace.h"
#include "tests/support/TestScreens.h"

namespace tallivar {
namespace {

// Eight pictures in two rows, with a line of ink between them.
class Strip {
public:
    // Also the size of the app's offscreen display. Add copies rows of this width, so the two must
    // agree.
    static inline const Vec2Int pictureSize{640, 440};

    Strip() {
        // Each picture brings a gap above it and to its left, and the last gap closes the right
        // and lower edges: 648 * 4 + 8 = 2600 wide and 448 * 2 + 8 = 904 high.
        whole_.size = (pictureSize + gap) * Vec2Int(columns, 2) + gap;
        for (int i = 0; i < whole_.size.x * whole_.size.y; ++i) whole_.bytes.insert(whole_.bytes.end(), {0x0b, 0x0f, 0x1e, 0xff});
    }

    void Add(const Snapshot& picture) {
        ASSERT_LT(count_, 2 * columns);
        // The sixth picture, with count_ at 5, goes to column 1 of row 1, and its corner is at
        // (656, 456).
        const Vec2Int corner = (pictureSize + gap) * Vec2Int(count_ % columns, count_ / columns) + gap;
        for (int y = 0; y < pictureSize.y; ++y) {
            std::copy_n(&picture.bytes[y * pictureSize.x * 4], pictureSize.x * 4,
                        &whole_.bytes[((corner.y + y) * whole_.size.x + corner.x) * 4]);
        }
        ++count_;
    }

    // An incomplete strip isn't saved, so a test has to shoot exactly five times after the three
    // pictures of TradeBlows.
    bool Keep(const std::string& name) const { return count_ == 2 * columns && whole_.Save(KeptPicture(name)); }

private:
    static constexpr int columns = 4;
    static constexpr int gap = 8;

    Snapshot whole_;
    int count_ = 0;
};

class Duel : public testing::Test {
protected:
    // Initialises stage, so it runs once app is built and before the duellists are looked up in
    // the scene it returns.
    static SceneObject& SetStage() {
        AddTestScreens();
        The<Assets>().AddRoot(ProgramFolder() / "tests/engine/duel");
        return *CopyTemplate("Duel");
    }

    void TearDown() override { EXPECT_EQ(log.errors, std::vector<std::string>()); }

    // Asks before the first step, so a condition that already holds costs no frame. It throws
    // because a failed ASSERT would only leave this helper, and the test would go on.
    void Until(const char* what, const std::function<bool()>& holds) {
        for (int frame = 0; frame < 300 && !holds(); ++frame) app.Step();
        if (!holds()) throw std::runtime_error(Format("Five seconds have passed, and still not: {0}", what));
    }

    void Shoot(double afterSeconds = 0) {
        app.Run(afterSeconds);
        SceneObject& camera = *stage.Child("saltmarket/Camera");
        // The camera is centred between the two after the time has run, so that it fits the moment
        // of the picture.
        camera.SetPosition({(neva.X() + grudge.X()) / 2, camera.Position().y, camera.Position().z});
        strip.Add(app.Shoot());
    }

    void Meet() {
        neva.Approach();
        grudge.Approach();
        Until("their bodies meet", [&] { return !neva.IsWalking() && !grudge.IsWalking(); });
    }

    // Both fights begin alike.
    void TradeBlows() {
        neva.Approach();
        grudge.Approach();
        Shoot(0.33);
        Meet();
        EXPECT_NEAR(grudge.X() - neva.X(), 1.75f, 0.1f);

        neva.Strike();
        Until("he flinches", [&] { return grudge.IsIn("Hurt"); });
        // 0.17 / 0.5 = 0.34, so the blow must not land before about a third of the state has
        // played.
        EXPECT_TRUE(neva.IsIn("Attack", 0.17f / 0.5f));
        Shoot(0.05);

        Until("he has recovered", [&] { return grudge.IsFree(); });
        grudge.Strike();
        const float stood = neva.X();
        Until("she is hit", [&] { return neva.IsIn("Hurt"); });
        Shoot(0.05);
        Until("both are free", [&] { return neva.IsFree() && grudge.IsFree(); });
        // She stands to his left, so his blow must have thrown her by more than 1 towards smaller
        // x.
        EXPECT_LT(neva.X(), stood - 1);
        EXPECT_EQ(neva.blowsToFall, 1);
        EXPECT_EQ(grudge.blowsToFall, 1);
        Meet();
    }

    // Members are built in this order: log is there before app and stage can complain, and the
    // references need the scene that SetStage has made.
    LogTrace log;
    App app{{.display = Display::Offscreen, .size = Strip::pictureSize}};
    SceneObject& stage = SetStage();
    Duellist& neva = *stage.Child("Neva")->Get<Duellist>();
    Duellist& grudge = *stage.Child("Grudge")->Get<Duellist>();
    Strip strip;
};

TEST_F(Duel, NevaDodgesAndWinsWithTheAnchor) {
    TradeBlows();
    grudge.Strike();
    Until("his fists are up", [&] { return grudge.IsIn("Attack", 0.25f); });
    // She dodges only after his strike has begun. It must carry her past him, to his right,
    // without costing her a blow.
    neva.Dodge();
    Shoot(0.14);
    Until("she is through", [&] { return neva.IsFree() && grudge.IsIn("Attack", 0.7f); });
    EXPECT_GT(neva.X(), grudge.X());
    EXPECT_EQ(neva.blowsToFall, 1);

    neva.Approach();
    Until("she is at his back", [&] { return !neva.IsWalking(); });
    neva.StrikeSpecial();
    grudge.FaceFoe();
    Shoot(0.45);
    EXPECT_EQ(neva.GetObject().InChildren<StateFigure>()->ShownAt("lantern"), "anchor");
    // TradeBlows left him one blow, so this hit brings blowsToFall to 0 and sets "Died".
    Until("he dies", [&] { return grudge.IsIn("Die"); });
    Shoot(0.03);
    Shoot(0.33);
    Until("he has toppled", [&] { return grudge.IsIn("Die", 1); });
    Shoot();
    EXPECT_TRUE(neva.IsFree());
    EXPECT_TRUE(strip.Keep("duel_neva_wins"));
}

TEST_F(Duel, GrudgeWinsAndHerHatComesDownLast) {
    TradeBlows();
    grudge.Strike();
    Shoot(0.42);
    Until("she dies", [&] { return neva.IsIn("Die"); });
    Shoot(0.05);
    Shoot(0.25);
    Shoot(0.4);

    const auto& figure = *neva.GetObject().InChildren<StateFigure>();
    const auto heightOf = [&](const char* part) { return figure.PlaceOf(*figure.skeleton->FindPoint(part)).y; };
    // Measured during "Die". From here to its end the head may move by 0.1 at most, while the hat
    // must sink by more than 0.3.
    const float hat = heightOf("hat"), head = heightOf("head");
    Until("she lies still", [&] { return neva.IsIn("Die", 1); });
    Shoot();
    EXPECT_NEAR(heightOf("head"), head, 0.1f);
    EXPECT_LT(heightOf("hat"), hat - 0.3f);
    EXPECT_TRUE(strip.Keep("duel_grudge_wins"));
}

}  // namespace
}  // namespace tallivar
