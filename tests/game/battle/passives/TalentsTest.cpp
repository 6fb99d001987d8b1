/*
 * Tests a small talent tree: which talents can be reached from those already owned, what their
 * levels cost, and how owned talents give abilities to the hero. The fixture loads the graph from
 * JSON, using a talent class whose entity writes its level to the trace. The tree answers
 * questions about links and costs by itself, while a talent manager on the hero turns its talents
 * into skills.
 */
#include "game/battle/character/RoleInfo.h"
#include "game/battle/passives/talents/CharacterTalentManager.h"
#include "game/battle/passives/talents/TalentNode.h"
#include "tests/game/battle/passives/PassiveArena.h"

namespace tallivar {

class ShieldTalent : public PassivitySkill2TalentData {
    struct Entity : PassivitySkillTalentEntity {
        using PassivitySkillTalentEntity::PassivitySkillTalentEntity;
        // Reaches the trace through the static arena pointer, because the entity is created by the
        // talent data and has no link to the fixture. An arena must therefore exist.
        void SetSkillValue() override { PassiveArena::current->trace(Format("level{0}", CurrentLevel)); }
    };
    std::unique_ptr<TalentEntityBase> Create() const override { return std::make_unique<Entity>(*this); }
};
REGISTER(ShieldTalent);

namespace {

class Talents : public PassiveArena {
protected:
    Talents() {
        // Both a and b lead to c, which needs two owned predecessors or level 9. Talent d follows
        // a, but its level condition is not a number. Nothing leads to a or b.
        tree.graph->Load(Json::Parse(R"({
            "a": { "is": "ShieldTalent", "talentID": "a", "output": ["c", "d"], "needCost": [1, 2, 4], "levelLimit": 3,
                   "talentAbility": "gained_shield", "talentAbility2": "gained_shield" },
            "b": { "is": "ShieldTalent", "talentID": "b", "output": ["c"] },
            "c": { "is": "ShieldTalent", "talentID": "c", "orList": [{ "type": "Node", "context": "2" }, { "type": "Level", "context": "9" }] },
            "d": { "is": "ShieldTalent", "talentID": "d", "andList": [{ "type": "Level", "context": "soon" }] } })"));
    }

    TalentNodeGraph tree{.graph = std::make_shared<NodeGraph>()};
};

TEST_F(Talents, AreAvailableThroughOwnedTalentsIfTheirConditionsAreMet) {
    const auto isLinked = [&](const std::string& id, int level, std::vector<std::string> owned) {
        return tree.CheckTalentLink({.level = level, .talentIDs = std::move(owned)}, id) != nullptr;
    };
    EXPECT_TRUE(isLinked("c", 1, {"a", "b"}));
    EXPECT_TRUE(isLinked("c", 9, {"b"}));
    // In turn: one predecessor and too low a level, the level without a predecessor, a talent
    // nothing leads to, a condition that cannot be read as a number, and an unknown id.
    EXPECT_FALSE(isLinked("c", 8, {"b"}) || isLinked("c", 9, {}) || isLinked("a", 9, {"b"}) || isLinked("d", 9, {"a"}) ||
                 isLinked("e", 9, {"a"}));

    // The unknown id "e" is left out of the result, so "a" comes first.
    const TalentDataBase& talent = *tree.GetTalents({"e", "a"}).at(0);
    // Levels are counted from 1 and held within the list [1, 2, 4]: level 0 costs as much as level
    // 1, and level 9 as much as level 3. The totals below do start at nothing: 0, then 1 + 2, then
    // 1 + 2 + 4.
    EXPECT_EQ(std::tuple(talent.GetCost(0), talent.GetCost(2), talent.GetCost(9)), std::tuple(1, 2, 4));
    EXPECT_EQ(std::tuple(talent.GetAllCost(0), talent.GetAllCost(2), talent.GetAllCost(9)), std::tuple(0, 3, 7));
    EXPECT_FALSE(TalentConfigSetting::instance()->GetTalentData("a"));
}

TEST_F(Talents, AddTheirAbilitiesWhileTheyAreOwned) {
    auto& talents = hero->GetObject().Add<CharacterTalentManager>();
    talents.Init(*hero);
    const TalentDataBase& talent = *tree.GetTalents({"a"}).at(0);
    // The levels add up but stop at the limit of 3. The trace holds a single entry, from the step
    // from 1 to 3; the first addition, the 0 and the addition at the limit do not set the value.
    for (const unsigned levels : {1, 0, 5, 1}) talents.AddTalent(talent, levels);
    EXPECT_EQ(trace.Take(), "level3");
    EXPECT_TRUE(hero->skillManager->FindSkillAbilty("Gained"));
    // A second Init drops the owned talents together with their abilities, so there is nothing
    // left to remove.
    talents.Init(*hero);
    EXPECT_FALSE(hero->skillManager->FindSkillAbilty("Gained") || talents.RemoveTalent("a"));
}

}  // namespace
}  // namespace tallivar
