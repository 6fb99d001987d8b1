// Tests the rule language: lines of rule text and their results.
#include <initializer_list>

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/Calculation.h"
#include "game/battle/rules/language/NodeReader.h"
#include "game/common/Lists.h"
#include "game/run/loot/CommodityData.h"
#include "game/run/loot/RewardData.h"
#include "game/run/loot/VSUIShowEffectController.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "tests/game/battle/rules/RuleArena.h"

namespace tallivar::rules {
namespace {

// Plain pointers, which unlike those of an event can still point to destroyed objects.
struct Samples {
    CharacterTotalController* unit = nullptr;
    ProjectileBase* projectile = nullptr;
    SceneObject* object = nullptr;
};

}  // namespace

// These nodes let rule text reach the stored samples. They return whatever pointer is stored, also
// null or one whose object is gone.
NODE(Unit, SampleUnit, "") { return The<Samples>().unit; }
NODE(Projectile, SampleProjectile, "") { return The<Samples>().projectile; }
NODE(Transform, SampleTransform, "") { return The<Samples>().object; }

namespace {

// Lines of one list run in the same arena, so damage, buffs and removed modules carry over to
// later lines, while the variables are handed in again for each.
class Language : public RuleArena {
protected:
    struct Line {
        std::string_view action, said;
    };

    // Runs each line and compares what it says. "fails" means that it fails, and several texts are joined by commas.
    void ExpectAnswers(std::initializer_list<Line> lines, const Ref<Character>& about = {}) {
        constexpr std::string_view variables = R"({ "n": 7, "f": 10.0, "flag": true, "name": "gull", "ints": [5, 6, 6], "floats": [0.5, 2],
            "names": ["a", "b"], "spot": { "Position": [1, 2, 3] }, "way": { "Direction": [0, 0, 1] } })";
        for (const auto& [action, expected] : lines) {
            // A plain line is put in quotes to become one JSON string. A line that starts with a
            // brace or a quote is JSON already, so it can hold several actions.
            const Texts said =
                Do(action.starts_with('{') || action.starts_with('"') ? std::string(action) : Format("\"{0}\"", action), about, variables);
            // Takes the errors out of the log, so that one failed line doesn't count against the
            // next.
            const bool failed = !std::exchange(log.errors, {}).empty();
            EXPECT_EQ(failed ? "fails" : ToStringJoin(said, ", "), expected) << action;
        }
    }
};

// Whole numbers divide towards zero (7 / 2 is 3, -7 % 2 is -1) and wrap on overflow; division by 0
// gives 0, and a remainder by 0 leaves the 7. A cast to int rounds down, stops at the largest int
// and turns NaN into 0. Remainder adds for floats: 3.5 and 2 give 5.5. The right side of "and" is
// worked out even after false, so "both" is said. A comparison with NaN is false even for !=,
// unlike in C++.
TEST_F(Language, Calculates) {
    ExpectAnswers({
        {"SayNumber(2 + 3 * 4 - -1)", "15"},
        {"SayNumber((2 + 3) * 4)", "20"},
        {"SayNumber(10 - 4 - 2)", "4"},
        {"SayNumber(n / 2)", "3"},
        {"SayNumber(n / 2.0)", "3.5"},
        {"SayNumber(-n % 2)", "-1"},
        {"SayWhole(n / 0)", "0"},
        {"SayWhole(n % 0)", "7"},
        {"SayWhole(2147483647 + 1)", "-2147483648"},
        {"SayWhole(-2147483648 / -1)", "-2147483648"},
        {"SayNumber(FloatCalculation(3.5, Remainder, 2))", "5.5"},
        {"SayWhole(FloatCastToInt(-0.5))", "-1"},
        {"SayWhole(FloatCastToInt(f * 1000000000))", "2147483647"},
        {"SayWhole(FloatCastToInt(0.0 / 0))", "0"},
        {"SayNumber(Float_MathMin(f, Int_MathMax(n, 2)))", "7"},
        {"SayNumber(RandomRange(1, 1))", "1"},
        {"SayNumber(Loud(left, 1) - Loud(right, 2))", "left, right, -1"},
        {"SayFlag(1 < 2 and not n >= 8 or false)", "yes"},
        {"SayFlag(false and Loud(both, 1) == 1)", "both, no"},
        {"SayFlag(flag != (n == 7))", "no"},
        {"SayFlag(0.0 / 0 != 1)", "no"},
    });
    // ReverseCal finds the input that led to a result: something divided by 2 gave 3, so it was 6.
    EXPECT_EQ(Calculation::ReverseCal(3, ValueCalculation::Divide, 2), 6);
    // No input times 0 gives 5, so the answer is 0 instead of a division by zero.
    EXPECT_EQ(Calculation::ReverseCal(5, ValueCalculation::Multiply, 0), 0);
    EXPECT_EQ(Calculation::ReverseCal(5.f, ValueCalculation::Set, 1.f), 5);
}

// The modify nodes store the new value and return it, so f goes from 10 to 6 and then to 2. List
// positions count from 1: position 0 and one past the end fail, and a search gives the first match
// or 0 if there is none. A negative loop count runs nothing, and a missing condition counts as
// true. The inner loop over texts leaves the current number of the outer loop in place.
TEST_F(Language, StoresVariablesAndLoopsOverLists) {
    ExpectAnswers({
        {R"j("SayNumber(FloatVariableModify(f, Subtract, 4))", "SayNumber(FloatVariableModify(f, Subtract, 4))")j", "6, 2"},
        {R"j("SetStringVariableValue(name, 'paper boat')", "Say(name)")j", "paper boat"},
        {"SayDirection(DirectionVariableModify(way, Add, way))", "0 0 2"},
        {"SayWhole(ValueOfListIntIndex(ints, 1))", "5"},
        {"SayWhole(ValueOfListIntIndex(ints, 0))", "fails"},
        {"Say(ValueOfListStringIndex(names, 3))", "fails"},
        {"SayWhole(IndexOfListIntValue(6, ints))", "2"},
        {"SayWhole(IndexOfListIntValue(9, ints))", "0"},
        {R"j({ "LoopControl": { "loopTimes": 2, "actions": ["Say(a)", "SayWhole(IntVariableModify(n, Add, 1))"] } })j", "a, 8, a, 9"},
        {R"j({ "LoopControl": { "loopTimes": -3, "actions": ["Say(a)"] } })j", ""},
        {R"j({ "IfElseControl": { "ifActions": ["Say(yes)"], "elseActions": ["Say(no)"] } })j", "yes"},
        {R"j({ "IfElseControl": { "condition": false, "ifActions": ["Say(yes)"] } })j", ""},
        {R"j({ "ForeachFloatListControl": { "list": "floats", "actions": [
               { "ForeachStringListControl": { "list": "names", "actions": ["Say(String_CurrentForeachValue)"] } },
               "SayNumber(Float_CurrentForeachValue)"] } })j",
         "a, b, 0.5, a, b, 2"},
    });
}

TEST_F(Language, AConstantListIsStoredAsACopyButTwoVariablesShare) {
    Context* rule = Listen(R"json("variables": { "a": [0], "b": [0] },
                              "do": [{ "SetListIntVariableValue": { "variable": "a", "value": [1, 2] } }, "SetListIntVariableValue(b, a)"])json");
    const auto list = [&](std::string_view name) { return rule->Trigger->GetLocalVariable<SharedList<int>>(name); };
    Fire();
    // A write through one variable shows in the other, since both point to the same list.
    list("a")->front() = 9;
    EXPECT_EQ(list("b")->front(), 9);
    // A deep copy of the trigger has to own its lists, or two triggers would change each other's
    // variables.
    EXPECT_NE(rule->Trigger->DeepCopy()->GetLocalVariable<SharedList<int>>("a"), list("a"));
    // The 9 went into the copy and not into the rule's constant, so the second event brings back
    // the 1.
    Fire();
    EXPECT_EQ(list("a")->front(), 1);
}

// A direction without length becomes 1 0 0, and its angle is then not even worked out, so "never"
// isn't said. ClampDir ignores height: x lies 90 degrees from z, is cut to 30 and gives 0.5 and
// 0.87, the sine and cosine, with the side kept for -x. The direction 0.2, 3, 1 lies about 11
// degrees off without its height, so it is only scaled to length 1.
TEST_F(Language, TurnsAndClampsDirections) {
    ExpectAnswers({
        {"SayDirection(DirectionOffset(way, 90))", "1 0 0"},
        {"SayDirection(DirectionOffset(way - way, Loud(never, 90)))", "1 0 0"},
        {R"j({ "SayDirection": { "direction": { "ClampDir": { "baseDir": "way", "dir": [1, 0, 0], "angle": 30 } } } })j", "0.5 0 0.87"},
        {R"j({ "SayDirection": { "direction": { "ClampDir": { "baseDir": "way", "dir": [-1, 0, 0], "angle": 30 } } } })j", "-0.5 0 0.87"},
        {R"j({ "SayDirection": { "direction": { "ClampDir": { "baseDir": "way", "dir": [0.2, 3, 1], "angle": 30 } } } })j", "0.2 0 0.98"},
        {R"j({ "SayDirection": { "direction": { "ClampDir": { "baseDir": [0, 5, 0], "dir": [0, 0, 0], "angle": 30 } } } })j", "1 0 0"},
        {"SayNumber(DirectionToAngle(Direction_SplitRealValue(0, 0, -1)))", "270"},
        {"SayDirection(PositionToPositionDirection(spot, spot))", "0 0 0"},
        {"SayPosition(PositionCalculation(spot, Remainder, Position_SplitRealValue(1, 1, 1), false))", "0 1 2"},
    });
}

TEST_F(Language, ReadsPropertiesOfUnitsAndSelectsEnemies) {
    // Without a target, "who" is a missing unit: it counts as dead and as active, doesn't equal
    // even itself, and fails when its health is read.
    ExpectAnswers({
        {"SayFlag(HasAliveEnemy)", "no"},
        {"SayFlag(RangeRandomUnit(here, 5) == me)", "yes"},
        {"SayFlag(UnitIsNullCheck(CompToTagUnit(Enemy, true)))", "yes"},
        {"SayFlag(UnitIsDeadCheck(who) and UnitIsActiveCheck(who) and not UnitTypeIDCheck(who, 0))", "yes"},
        {"SayFlag(who == who)", "no"},
        {"SayNumber(UnitHP(who))", "fails"},
        {"SayDirection(NearestTargetUnit(me))", "1 0 0"},
        {"SayDirection(PositionToPositionDirection(UnitPosition(who), RoomCenter(CurrentRoom)))", "0 0 0"},
    });

    Character& behind = Target(-2);
    Target(5);
    behind.status->SetHP(targetHealth / 4);
    // Directions to targets keep their length: 7 0 0 leads from x = -2 to x = 5. A list of 3 holds
    // only the two targets there are, unless its last input is true, which repeats one. Two living
    // enemies and a sum of 1 mean that FollowerIndex is -1 for this target.
    ExpectAnswers(
        {
            {"SayNumber(UnitHPRate(who))", "0.25"},
            {"SayNumber(BetweenUnitDistance(me, who))", "2"},
            {"SayDirection(NearestTargetUnit(me))", "5 0 0"},
            {"SayDirection(FarthestTargetUnit(who))", "7 0 0"},
            {"SayDirection(NearestGameObjectTargetUnit(UnitTransform(me)))", "5 0 0"},
            {"SayFlag(RangeRandomUnit(here, 3) == who and CompToTagUnit(Enemy) == who)", "yes"},
            {"SayFlag(UnitIsNullCheck(CompToTagUnit(Elite)))", "yes"},
            {"SayWhole(LifeEnemyCount + FollowerIndex(who))", "1"},
            {R"j({ "ForeachUnitListControl": { "list": "CompToTagUnitList(Enemy, 3)", "actions": ["Say(one)"] } })j", "one, one"},
            {R"j({ "ForeachUnitListControl": { "list": "CompToTagUnitList(Enemy, 3, true)",
                                               "actions": ["SayFlag(UnitHasTag(Unit_CurrentForeachValue, Enemy))"] } })j",
             "yes, yes, yes"},
            {R"j("AddBuffEntityWithLayer(who, 2, 3)", "ReduceBuffEntityLayer(who, 1, 2)", "SayWhole(UnitBuffLayer(who, 2))",
                 "SayWhole(RangeEnemyBuffNum(here, 9, 2))", "SayFlag(RangeHasBuffUnit(here, 9, 2) == who)",
                 "SayFlag(UnitHasBuffTag(who, EnemyDebuff))")j",
             "2, 1, yes, yes"},
            // A position outside the wall is moved back to the floor, unless the last input is false.
            {"SayPosition(PositionOffset(here, 30, 1, 0))", "9.5 1 -1.5"},
            {"SayPosition(PositionCalculation(here, Set, Position_SplitRealValue(30, 1, 0), false))", "30 1 0"},
        },
        behind);
}

TEST_F(Language, ActsOnUnitsModulesAndTheShop) {
    Qa("/adde 101 2");
    Qa("/adde 301 1");
    // The order matters, as each line starts from what the last one left: 10000 less 25 is 9975, 5
    // more is 9980, and 99999 is cut to the maximum. Damage to a dead unit doesn't work out its
    // amount, so "never" isn't said. Level 2 times 10 plus one tagged module is 21. Removing at
    // place 5 finds nothing and sets n to 0; removing the last module sets it to 1, after which
    // 301 can't be looked up.
    ExpectAnswers(
        {
            {R"j("DamageUnit(who, 1, 25)", "SayNumber(UnitHP(who))")j", "9975"},
            {"DamageUnit(who, 99, 25)", "fails"},
            {R"j("RecoveryUnitHP(who, 5)", "SayNumber(UnitHP(who))", "SetUnitHP(who, 99999)", "SayNumber(UnitHP(who))")j", "9980, 10000"},
            {R"j("SetUnitStatus(who, attackValue, 4)", "ModifyUnitStatusMul(who, attackValue, 1.5)", "SayNumber(UnitStatusValue(who, attackValue))")j",
             "6"},
            {R"j("AddAffixes(who, 202)", "AddAffixes(who, 202)", "RemoveAffixes(who, 201)", "SayWhole(AffixesEffectCount(who, 6002))")j",
             "3"},
            {R"j("KillUnit(who)", "DamageUnit(who, 1, Loud(never, 1))", "SayFlag(UnitIsDeadCheck(who))")j", "yes"},
            {"CoverBeHurtInfoValue(1)", "fails"},
            {"SayWhole(EnhanceLevel(PlayerEnhance(101)) * 10 + EnhanceTagCount(me, Module_Fire_100))", "21"},
            {"SayFlag(EnhanceIDCheck(PlayerEnhance(101), Or, 101))", "no"},
            {"SayFlag(TriggerEnhanceIsCurrentEnhanceCheck)", "no"},
            {R"j("RemoveIndexEnhance(5, n)", "SayWhole(n)", "RemoveLastEnhance(n)", "SayWhole(n)", "SayWhole(EnhanceID(PlayerEnhance(101)))")j",
             "0, 1, 101"},
            {"SayWhole(EnhanceID(PlayerEnhance(301)))", "fails"},
            {R"j("ModifyCurrentShopToken(10)", "AddCurrentShopToken(-15)", "SayWhole(RemainShopToken)")j", "-5"},
        },
        Target(3));
}

// Calls every node and action with a simple input for each parameter.
class EveryWord : public RuleArena {
protected:
    void CallAll(const EventRecord& event) {
        for (const Row* row : Row::All()) {
            if (row->name == "Hook") continue;
            // Each row is read with its own copy of the listening rule, whose variables the inputs
            // name.
            AffixesEffectPrototype rule = event.triggerContext->Trigger->Prototype();
            NodeReader reader(rule, {}, {});
            Json inputs = Json::Record(), call;
            for (const Parameter& parameter : row->parameters) inputs.Set(parameter.name, SampleFor(parameter));
            call.Set(row->name, inputs);
            try {
                // A row with a family is a node and has a value. One without is an action, which
                // is read as a list of one.
                row->family ? Evaluate(reader.ReadValue(call, *row->family, "node"), *row->family, event)
                            : reader.ReadActions(Json::List({call}), "do")[0].Evaluate<void>(event);
            } catch (const RuleFailure&) {
                // A failure is a permitted answer, above all to missing or destroyed objects.
                continue;
            } catch (const std::exception& other) {
                // Any other exception is noted with the row's name, and the loop goes on, so one
                // run shows all rows that throw.
                ADD_FAILURE() << row->name << ": " << other.what();
            }
        }
        log.errors.clear();
    }

private:
    static Json SampleFor(const Parameter& parameter) {
        const Family* family = parameter.family;
        if (!family) return Json::List({"Say(step)"});
        // Mentions are handled before types, because such an input has to name a real asset or
        // buff, which a variable like aString with its "x" doesn't.
        if (parameter.mention == Mention::Projectile) return "harpoon";
        if (parameter.mention == Mention::Effect) return "door_dust";
        if (parameter.mention == Mention::Buff) return 2;
        // Gives a variable name such as aInteger, which the rule in the test has to declare.
        if (family->type) return Format("a{0}", NameOfMember(*family->type));
        // One list serves all enums: the first name that the family knows is taken. An enum that
        // knows none of them needs another entry.
        for (const char* name : {"Add", "Is", "Less", "Int", "Enemy", "maxHP", "Fire", "Control", "module", "Module_Common", "Coin",
                                 "AdsorbDistance", "经验值", "Move_LineMove"}) {
            if (family->findName && family->findName(name)) return name;
        }
        for (const char* name :
             {"SampleUnit", "SampleProjectile", "SampleTransform", "CompToTagUnitList", "CurrentRoom", "TriggerBuff",
              "CurrentTriggerEnhance", "MainTotalHatk", "PurchaseCommodityData", "TriggerRewardData", "MoveData", "RotateData"}) {
            // The result of FindNode is used unchecked, so each name in the list has to be an
            // existing node.
            if (Row::FindNode(name)->family == family) return name;
        }
        return nullptr;
    }

    template <class... Families>
    static void EvaluateAsOneOf(const Node& node, const Family& family, const EventRecord& event) {
        // The fold compares addresses until a family matches, evaluates the node as that type and
        // skips the rest. The comma replaces the value with true, so the check fails only if no
        // family matches.
        EXPECT_TRUE(((&family == &FamilyOf<Families>() && (node.Evaluate<ValueOf<Families>>(event), true)) || ...)) << family.name;
    }
    static void Evaluate(const Node& node, const Family& family, const EventRecord& event) {
        // A family that nodes can return has to be listed here, or its nodes fail the test.
        EvaluateAsOneOf<bool, int, float, String, Position, Direction, Unit, ListUnit, Transform, Room, Buff, Enhance, HAtk, Commodity,
                        Reward, RewardInfoType, Projectile, Entity, MoveSettings, RotateSettings>(node, family, event);
    }
};

// Goes through the words three times: with nothing set, with pointers to destroyed objects, and
// with an event whose fields are filled.
TEST_F(EveryWord, WorksOrFailsCleanlyWithMissingDestroyedAndValidObjects) {
    EventRecord event{.triggerContext =
                          Listen(R"json("variables": { "aInteger": 1, "aFloat": 1.0, "aBool": true, "aString": "x", "aListInt": [6002],
        "aListFloat": [1.5], "aListString": ["x"], "aPosition": { "Position": [1, 0, 1] }, "aDirection": { "Direction": [1, 0, 0] } })json")};
    const auto makeSamples = [&] {
        Character& unit = Target(3);
        ProjectileBase* projectile = ProjectileLoadManager::CreateAssetProjectileBase("harpoon", &unit);
        projectile->Init(unit);
        return The<Samples>() = {&unit, projectile, &unit.GetObject()};
    };
    Session().UIShowEffect->SetCanShow(false);
    CallAll(event);

    const Samples destroyed = makeSamples();
    // The stored samples keep their old addresses, so the nodes now return pointers to objects
    // that no longer exist.
    DestroyNow(destroyed.object);
    DestroyNow(destroyed.projectile->GetObject());
    CallAll(event);

    // Gives the hero a module, which the offer below takes from the end of the list.
    Qa("/adde 101 1");
    const Samples living = makeSamples();
    BeHurtInfo hit{.attacker = Hero(), .target = living.unit};
    RewardData reward;
    CommodityData offer;
    offer.commodity = Hero().enhanceManager->EnhanceList().back();
    event.currenTotal = Hero();
    event.currentRoom = VSBattleManager::currentRoom();
    event.currentTriggerUnit = living.unit;
    event.projectile = living.projectile;
    event.currentTriggerEnhance = offer.commodity.get();
    event.beHurtInfo = &hit;
    event.rewardData = &reward;
    event.purchaseCommodityData = &offer;
    CallAll(event);
    // Lets whatever the calls started run on for a while, since trouble may show only in later
    // frames.
    app.Run(0.5f);
}

}  // namespace
}  // namespace tallivar::rules
