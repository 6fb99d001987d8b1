// Tests which rule events are raised in a whole run.
#include <set>

#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/AffixesManager.h"
#include "tests/game/battle/rules/TestWords.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {
namespace {

class Events : public RunTest {
protected:
    static constexpr int firstId = 900100;

    // Starts to listen before the run begins: every hero has rule 1202, whose replacement here adds a rule for each event.
    void ListenToAll() {
        constexpr int carriedByEveryHero = 1202, itself = -1;
        const auto write = [](int id, std::string_view event, int number) {
            const std::string file = Format(R"({{ "on": ["{0}"], "do": [{{ "Hook": {{ "number": {1} }} }}] }})", event, number);
            AffixesEffectDataManager::instance()->AddTrigger(id, Json::Parse(file));
        };
        for (int type = 0; type < affixesEffectTriggerTypeCount; ++type) write(firstId + type, Name(type), type);
        write(carriedByEveryHero, "OnTotalAddAffixes", itself);
        The<RuleProbe>().hook = [this](int type) {
            if (type != itself) return static_cast<void>(heard_.insert(type));
            if (std::exchange(listens_, true)) return;
            for (int each = 0; each < affixesEffectTriggerTypeCount; ++each) Hero().affixesManager->AddAffixesEffect(firstId + each);
        };
    }

    std::vector<std::string_view> Unheard() const {
        std::vector<std::string_view> names;
        for (int type = 0; type < affixesEffectTriggerTypeCount; ++type) {
            if (!heard_.contains(type)) names.push_back(Name(type));
        }
        return names;
    }

private:
    static std::string_view Name(int type) { return NameOfEvent(static_cast<AffixesEffectTriggerType>(type)); }

    bool listens_ = false;
    std::set<int> heard_;
};

// Cold Sweat makes the hero dodge, Boiling Point attaches rules, and Whole Street adds a gull. The hero has so much health that it
// survives, but can still be hurt.
TEST_F(Events, AreRaisedInARunUnlessNoContentRaisesThem) {
    ListenToAll();
    Play("begin neva 101 1\nqa \"/adde 201 5\"\nqa \"/adde 102 1\"\nqa \"/adde 405 1\"");
    Hero().status->GetStatusByType(CharacterStatusType::maxHP)->SetBaseValue(1e6f);
    Hero().status->SetHP(5000);
    // A hero who stands still is hit often enough to dodge a hit. Soup heals.
    Play("pilot good still 20s\nqa \"/adde 1301 1\"\npilot good end");
    EXPECT_EQ(Report().outcome, "won");

    EXPECT_THAT(Unheard(), testing::ElementsAre("OnTakeRewardItem", "OnTotalShieldBreakDown",  // nothing raises these
                                                "OnTriggerProjectileTriggerEnd",               // only raised when a boomerang is caught
                                                // Only raised by an AddTriggerBehaviour.
                                                "OnParentGameObjectDisable", "OnParentGameObjectEnable", "OnParentGameObjectMoveDelta",
                                                "OnActiveAddAffixesTrigger", "OnRemoveAddedAffixesTrigger"));
}

}  // namespace
}  // namespace tallivar
