/*
 * Drives a character's buff manager through adding, stacking, updating and removing buffs and
 * compares the hooks, listener calls and rule events with an expected trace. A test effect
 * forwards its hooks to one static function, which the fixture or a single test replaces. The
 * cases redefine the same buff id with other fields, so leftover buffs and trace text have to be
 * cleared between them. Later tests cover tags, protection, lifetimes, hooks that change the
 * manager while it is working, and buffs given by contact.
 */
#include "game/battle/buffs/BuffBattleComponents.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "tests/game/battle/buffs/BuffArena.h"

namespace tallivar {

// Reports each hook to the running test.
class TracedBuffEffect : public BuffEffectBase {
public:
    static void Describe(Fields<TracedBuffEffect>& f) { f("interval", &TracedBuffEffect::interval); }
    // Shared by all instances of the effect and called without a check, so it must hold a callable
    // whenever a buff with this effect is alive.
    static inline std::function<void(std::string_view hook, BuffEffectBase&, BuffEntity&)> onHook;

    bool RequiresUpdate() const override { return true; }
    float PreferredUpdateInterval() const override { return interval; }
    void OnAdd(BuffManager&, BuffEntity& buff) override { Tell("add", buff); }
    void OnRemove(BuffManager&, BuffEntity& buff) override { Tell("remove", buff); }
    void OnLayerChanged(BuffManager&, BuffEntity& buff) override { Tell("layer", buff); }
    void OnRepeatAdd(BuffManager&, BuffEntity& buff) override { Tell("repeat", buff); }
    void OnUpdate(BuffManager&, BuffEntity& buff, float) override { Tell("update", buff); }

private:
    void Tell(std::string_view hook, BuffEntity& buff) {
        onHook(hook, *this, buff);
        ++calls_;  // lets the sanitizers check that the effect still exists
    }

    float interval = 0;
    int calls_ = 0;
};
REGISTER(TracedBuffEffect);

namespace {

// The trace contains the effects' hooks with the number of layers ("layer2"), added buffs as "+requested/current layers", removed ones as
// "-", and the rule events of BuffArena.
class Stacking : public BuffArena {
protected:
    static constexpr int id = 9000;

    Stacking() {
        TracedBuffEffect::onHook = [this](std::string_view hook, BuffEffectBase&, BuffEntity& buff) {
            trace(Format("{0}{1}", hook, buff.CurrentBufflayer()));
        };
        Buffs().onBuffAddWithLayer.Add(
            this, [this](BuffEntity& buff, int layers) { trace(Format("+{0}/{1}", layers, buff.CurrentBufflayer())); });
        Buffs().onBuffLayerChanged.Add(this, [this] { trace("shrunk"); });
        Buffs().onBuffRemove.Add(this, [this] { trace("-"); });
        HearRuleEvents();
    }
    // The hook captures this fixture, but buffs may still be alive while the base class is torn
    // down. A function that does nothing takes its place, because calling an empty one would
    // throw.
    ~Stacking() override {
        TracedBuffEffect::onHook = [](auto, auto&, auto&) {};
    }

    // The effect list is appended after a comma, so the fields must be at least one JSON member
    // without a trailing comma.
    static BuffEntity& Define(std::string fields) {
        return DefineBuff(id, fields + R"(, "listBuffEffect": [{ "is": "TracedBuffEffect" }])");
    }
    void Add() { Buffs().AddBuff(id, hero); }
    // Gives the layers of each buff in list order: "3 1 1" is one buff with three layers followed
    // by two with one.
    std::string Layers() {
        Trace layers;
        for (const auto& buff : Buffs().EntityList()) layers(std::to_string(buff->CurrentBufflayer()));
        return layers.Take();
    }
};

TEST_F(Stacking, NotifiesEffectsListenersAndRulesInOrder) {
    // With "single", layers beyond the maximum of 3 are dropped; with "repeating" they open
    // another buff, so five layers become "3 2".
    const std::string single = R"("lifeTime": 1, "maxLayer": 3)", repeating = single + R"(, "canExitsRepeat": true)";
    const auto add = [&] { Add(); };
    const auto layers = [&](int count) { return [this, count] { Buffs().AddBuffLayer(id, count, hero); }; };
    const auto exert = [&] { Buffs().ExertBuff(*BuffDataManager::instance()->Find(id)); };
    // Each case starts with layersBefore layers, for which zero adds nothing. A repeating buff
    // with 4 starts as "3 1", and one more add gives "3 1 1", as the last buff is not filled up.
    // Taking 4 layers from "3 3" removes one buff whole and one layer of the other, leaving "2".
    // ExertBuff and adding a ready entity raise no rule events, and the entity does not stack
    // either. Expiry shows one tick late: a tick of 2 outlasts the lifetime of 1 but still
    // updates, and the next one, of length 0, removes the buff.
    const struct {
        std::string buff;
        int layersBefore;
        std::function<void()> act;
        std::string_view trace, layersAfter;
    } cases[] = {
        {single, 0, add, "PreAdd add1 +1/1 Added", "1"},
        {single, 1, add, "PreAdd layer2 repeat2 +1/2 Added", "2"},
        {single, 3, add, "PreAdd repeat3 +1/3 Added", "3"},
        {repeating, 1, add, "PreAdd layer2 repeat2 layer2 +1/2 Added", "2"},
        {repeating, 4, add, "PreAdd add1 +1/1 Added", "3 1 1"},
        {single, 0, layers(5), "PreAdd add1 layer3 +5/3 Added", "3"},
        {single, 3, layers(2), "PreAdd repeat3 +2/3 Added", "3"},
        {single, 1, layers(0), "", "1"},
        {repeating, 0, layers(5), "PreAdd add1 layer3 add1 layer2 +5/2 Added", "3 2"},
        {repeating, 2, layers(3), "PreAdd layer3 repeat3 add1 layer2 +3/2 Added", "3 2"},
        {repeating, 3, layers(2), "PreAdd add1 layer2 +2/2 Added", "3 2"},
        {single, 0, exert, "add1 +1/1", "1"},
        {single, 1, exert, "layer2 repeat2 +1/2", "2"},
        {single, 1, [&] { Buffs().AddBuff(Buffs().FindBuff(id)->Create()); }, "add1 +1/1", "1 1"},
        {repeating, 4, [&] { Buffs().RemoveBuff(id); }, "PreRemove remove3 - Removed", "1"},
        {repeating, 6, [&] { Buffs().RemoveBuffLayer(id, 4); }, "shrunk layer2 shrunk PreRemove remove3 - Removed", "2"},
        {repeating, 4, [&] { Buffs().RemoveAllBuff(id); }, "remove3 - Removed remove1 - Removed", ""},
        {repeating, 4, [&] { Buffs().ClearBuff([](auto& buff) { return buff.CurrentBufflayer() == 1; }); }, "remove1 - Removed", "3"},
        {single, 1, [&] { Buffs().UpdateAction(2), Buffs().UpdateAction(0); }, "update1 PreRemove remove1 - Removed", ""},
        {single, 1, [&] { Buffs().FinishBuff(), Add(); }, "PreRemove remove1 - Removed PreAdd Added", ""},
        {single + R"(, "canDeadDispel": true)", 1, [&] { Buffs().FinishBuff(), Buffs().UpdateAction(9); }, "", "1"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(Format("{0} with {1} layers: {2}", each.buff, each.layersBefore, each.trace));
        Buffs().ClearBuff();
        // FinishBuff in an earlier case leaves the manager refusing new buffs, so it has to be
        // enabled again before the layers are added.
        Buffs().SetEnable(true);
        Define(each.buff);
        Buffs().AddBuffLayer(id, each.layersBefore, hero);
        // Drops the events of the setup, so that the trace holds just those of the act.
        trace.Take();
        each.act();
        EXPECT_EQ(trace.Take(), each.trace);
        EXPECT_EQ(Layers(), each.layersAfter);
    }
}

TEST_F(Stacking, ABuffIsFoundByOneOfItsTagsOrByAllOfThem) {
    using enum BuffTag;
    DefineBuff(id, "").buffTags = Shield | Control;
    Add();
    EXPECT_TRUE(Buffs().HasBuffTag(Shield | Control) && Buffs().HasAnyBuffTag(Shield | EnemyDebuff));
    // The first check fails because the buff has Shield but lacks EnemyDebuff; an empty set of
    // tags matches nothing.
    EXPECT_FALSE(Buffs().HasBuffTag(Shield | EnemyDebuff) || Buffs().HasAnyBuffTag(EnemyDebuff) || Buffs().HasAnyBuffTag(None));
    EXPECT_TRUE(Buffs().HasBuffEntity(*Buffs().FindBuff(id)));
    EXPECT_FALSE(Buffs().HasBuffEntity(BuffEntity()));
}

TEST_F(Stacking, ProtectionBlocksControlAndDebuffsWithoutAnEvent) {
    // A blocked buff leaves no event, not even PreAdd, so an empty trace means that it was
    // refused. The trace is emptied after ClearBuff because removing the former buff writes to it
    // as well.
    const auto isTaken = [&](std::string_view tag) {
        Define(Format(R"("buffTags": "{0}")", tag));
        Buffs().ClearBuff();
        trace.Take();
        Add();
        return !trace.Take().empty();
    };
    hero->battleObjectManager->OpenAllBodyBlockControlBuff();
    EXPECT_FALSE(isTaken("Control"));
    EXPECT_TRUE(isTaken("EnemyDebuff"));
    // The control block is closed before invincibility opens, so the refusals below come from
    // invincibility alone.
    hero->battleObjectManager->CloseAllBodyBlockControlBuff();
    hero->battleObjectManager->OpenAllBodyInvincible();
    EXPECT_FALSE(isTaken("Control"));
    EXPECT_FALSE(isTaken("EnemyDebuff"));
    EXPECT_TRUE(isTaken("Shield"));
}

TEST_F(Stacking, LastsOneTickLongerThanItsTimeAndUpdatesAtItsInterval) {
    // A tick lasts 0.5, and ticksLived counts those after which the buff still exists, up to 20. A
    // lifetime of 2 is used up after four ticks, yet the fifth still updates and the sixth removes
    // the buff. An interval of 1.2 is reached on every third tick and the excess is not carried
    // over, which gives 6 updates in 20 ticks instead of 8. A lifetime of -1 never expires here
    // but gets no updates.
    const struct {
        std::string_view fields;
        int ticksLived, updates;
    } cases[] = {{R"("lifeTime": 2)", 5, 5},
                 {R"("lifeTime": 0)", 1, 1},
                 {R"("lifeTime": -1)", 20, 0},
                 {R"("isEternal": true)", 20, 20},
                 {R"("isEternal": true, "effectUpdateInterval": 1.2)", 20, 6},
                 {R"("IsWaveLifeTime": true, "waveLifeTime": 1)", 20, 20}};
    for (const auto& each : cases) {
        int updates = 0, ticks = 0;
        TracedBuffEffect::onHook = [&](std::string_view hook, auto&, auto&) { updates += hook == "update"; };
        Define(std::string(each.fields));
        Add();
        while (ticks < 20 && (Buffs().UpdateAction(0.5f), Buffs().HasBuffEntity(id))) ++ticks;
        EXPECT_EQ(std::pair(ticks, updates), std::pair(each.ticksLived, each.updates)) << each.fields;
        // The hook refers to this pass's counter, so the buff has to go while the counter still
        // exists.
        Buffs().ClearBuff();
    }
}

TEST_F(Stacking, EachOnAddIsFollowedByOneOnRemoveWhateverAHookDoes) {
    // Each bite disturbs the manager from inside a hook, and each is tried in each of the five
    // hooks. Nothing here catches the exception of the last one, so the manager has to contain it
    // for the test to go on.
    const std::pair<std::string_view, std::function<void(BuffEntity&)>> bites[] = {
        {"RemoveBuff", [&](BuffEntity& buff) { Buffs().RemoveBuff(buff); }},
        {"Add", [&](BuffEntity&) { Add(); }},
        {"ClearBuff", [&](BuffEntity&) { Buffs().ClearBuff(); }},
        {"RemoveBuffLayer", [&](BuffEntity&) { Buffs().RemoveBuffLayer(id, 9); }},
        {"DeadHandle", [&](BuffEntity&) { hero->DeadHandle(); }},
        {"throw", [&](BuffEntity&) { throw std::runtime_error("a broken effect"); }}};
    // The invincibility effect stands between two traced ones, so a removal that stops halfway
    // would show up as an unclosed effect or as invincibility left open.
    DefineBuff(id, R"("lifeTime": 1, "maxLayer": 2, "canExitsRepeat": true, "fxPair": "still", "listBuffEffect": [
        { "is": "TracedBuffEffect" }, { "is": "BuffEffectBase_Invincible" }, { "is": "TracedBuffEffect" }])");

    for (const std::string_view bitingHook : {"add", "layer", "repeat", "update", "remove"}) {
        for (const auto& [name, bite] : bites) {
            SCOPED_TRACE(Format("{0} in the hook \"{1}\"", name, bitingHook));
            std::map<ObjectId, int> open;
            // The limit ends recursion: adding a buff from the "add" hook would otherwise call
            // that hook again without end.
            int bitesLeft = 3;
            TracedBuffEffect::onHook = [&](std::string_view hook, BuffEffectBase& effect, BuffEntity& buff) {
                // An effect must be closed (0) when "add" arrives and open (1) for the other
                // hooks. The count changes before the bite, so hooks called from within the bite
                // see the new state.
                EXPECT_EQ(open[effect.Id()], hook != "add") << hook;
                open[effect.Id()] += (hook == "add") - (hook == "remove");
                if (hook == bitingHook && bitesLeft-- > 0) bite(buff);
            };
            Buffs().AddBuffLayer(id, 3, hero);
            Add();
            Buffs().UpdateAction(0.1f);
            Buffs().RemoveBuffLayer(id, 3);
            while (!Buffs().EntityList().empty()) Buffs().ClearBuff();

            EXPECT_THAT(open, testing::Each(testing::Pair(testing::_, 0)));
            EXPECT_EQ(hero->battleObjectManager->OpenInvincibleCount(), 0);
            // The DeadHandle bite leaves the hero dead, which must not carry over into the next
            // combination.
            hero->ReviveHandle();
        }
    }
}

TEST_F(Stacking, ABuffBeingRemovedIsNeitherRemovedAgainNorStacked) {
    Define(R"("lifeTime": 1, "maxLayer": 3)");
    Add();
    trace.Take();
    // Both calls run while the buff is on its way out. The second removal is ignored, or PreRemove
    // would come again and recurse. The add opens a new buff instead of giving the old one a
    // second layer, and this new buff is the "1" that remains.
    onRuleEvent = [&](std::string_view event) {
        if (event != "PreRemove") return;
        Buffs().RemoveBuff(id);
        Add();
    };
    Buffs().RemoveBuff(id);
    EXPECT_EQ(trace.Take(), "PreRemove PreAdd add1 +1/1 Added remove1 - Removed");
    EXPECT_EQ(Layers(), "1");
}

TEST_F(Stacking, ContactGivesABuffOncePerIntervalUnlessItIsBlocked) {
    Character& sigh = Make("sigh", {5, 0, 0});
    BattleObjectTrigger& volume = *sigh.battleObjectManager->attacklist.front().battleTrigger;
    const BattleBeDamagedObject& body = hero->battleObjectManager->bodyList.front();
    auto& giver = volume.GetObject().Add<AddBuffBattleComponent>();
    giver.Init(volume);
    giver.buffID = id;
    giver.layers = 3;
    Define(R"("lifeTime": 1, "maxLayer": 2, "buffTags": "Control")");

    // A blocked contact must not start the interval: once the block is lifted, the next contact
    // gives the buff at once, with 3 layers cut to the maximum of 2.
    body.beBuff->blockControlBuff = true;
    giver.BuffDispose(*body.battleTrigger);
    EXPECT_EQ(Layers(), "");
    body.beBuff->blockControlBuff = false;
    giver.BuffDispose(*body.battleTrigger);
    ASSERT_EQ(Layers(), "2");
    EXPECT_EQ(Buffs().FindBuff(id)->caster, &sigh);

    Buffs().ClearBuff();
    // Nothing is given here, as the target was served within the interval. Forgetting the targets
    // lifts that, so the last contact fails only by its hit rate of 0.
    giver.BuffDispose(*body.battleTrigger);
    giver.ForgetTargets();
    giver.baseHitRate = 0;
    giver.BuffDispose(*body.battleTrigger);
    EXPECT_EQ(Layers(), "");
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
