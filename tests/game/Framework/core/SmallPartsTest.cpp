// Small parts that stand ready for whoever needs them.
#include <gtest/gtest.h>

#include "engine/assets/Catalogue.h"
#include "engine/core/Engine.h"
#include "game/spare/Framework/components/BaseSettingsAsset.h"
#include "game/spare/Framework/components/KeshCounter.h"
#include "game/spare/battle/rules/AffixesEffectKinds.h"
#include "game/spare/state/saving/UID.h"
#include "game/spare/ui/focus/pages/SelectForm.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// Uses isStarted to place the flag's change: still false in OnReadyStart, already true in OnStart.
// A wrong order would show as "too-late" or "too-early" in the trace.
struct HarbourSettings : BaseSettingsAsset {
    void OnReadyAwake() override { trace("ready-awake"); }
    void OnAwake() override { trace("awake"); }
    void OnReadyStart() override { trace(isStarted ? "too-late" : "ready-start"); }
    void OnStart() override { trace(isStarted ? "start" : "too-early"); }
    static void Describe(Fields<HarbourSettings>& f) { f.Base<BaseSettingsAsset>(); }

    Trace trace;
};
REGISTER(HarbourSettings);

TEST(BaseSettingsAsset, SetsItselfUpInTwoSteps) {
    HarbourSettings settings;
    // Reading fills the base class field and runs the awake pair, while the start pair waits for
    // an explicit Start.
    settings.Read({}, R"({ "desc": "Lamps" })");
    EXPECT_EQ(settings.desc, "Lamps");
    EXPECT_EQ(settings.trace.Take(), "ready-awake awake");
    settings.Start();
    EXPECT_EQ(settings.trace.Take(), "ready-start start");
}

TEST(KeshCounter, LeavingTooOftenOwesNothing) {
    KeshCounter counter;
    counter.EnterOnce();
    counter.ExitOnce();
    // One exit too many must leave the count at 0. If it fell to -1, the next EnterOnce would only
    // bring it back to 0 and HasCounter would be false.
    counter.ExitOnce();
    EXPECT_FALSE(counter.HasCounter());
    counter.EnterOnce();
    EXPECT_TRUE(counter.HasCounter());
}

TEST(UID, NumbersGoOnFromWhereTheSaveStood) {
    Engine engine;
    EXPECT_EQ(UID::GetInstanceID(), 0);
    EXPECT_EQ(UID::GetInstanceID(), 1);
    // The saved text is the next number to hand out, not the last one given. After 0 and 1 it is
    // "2", and restoring "40" makes 40 the next id.
    EXPECT_EQ(UID::GetUIDSaveData(), "2");
    UID::SetUIDSaveData("40");
    EXPECT_EQ(UID::GetInstanceID(), 40);
}

struct Lever : SelectForm {
    void OnActionA() override { trace("confirm"); }
    void OnActionB() override { trace("cancel"); }
    void OnMove(Vec2 move) override { trace(move.y > 0 ? "up" : "down"); }

    Trace trace;
};

TEST(SelectForm, TakesThePressesOfItsOwner) {
    Engine engine;
    Lever& lever = SceneObject::Make("Lever").Add<Lever>();
    // The calls go through the base type, so the words in the trace prove that the overrides are
    // reached.
    SelectForm& page = lever;
    page.OnMove({0, 1});
    page.OnActionA();
    page.OnActionB();
    EXPECT_EQ(lever.trace.Take(), "up confirm cancel");
}

}  // namespace
}  // namespace tallivar
