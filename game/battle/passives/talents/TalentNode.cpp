/*
 * Decides which talents a character can get, what they cost and where their data is found.
 * CheckTalentLink looks a talent up in the graph, counts the owned talents among its inputs, and
 * passes that count through TalentNode::Check to the conditions, which therefore don't need the
 * graph themselves. The Describe functions bind field names to members. The settings are a second
 * source of talents, which GetTalentData searches without looking at links or conditions. Callers
 * get plain pointers and don't own the talents.
 */
#include "game/battle/passives/talents/TalentNode.h"

#include <algorithm>
#include <numeric>

#include "engine/assets/Template.h"
#include "engine/render/Sprite.h"
#include "game/battle/character/RoleInfo.h"
#include "game/common/Numbers.h"
#include "game/common/text/Text.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

void TalentConditionShow::Describe(Fields<TalentConditionShow>& f) {
    f("type", &TalentConditionShow::type);
    f("context", &TalentConditionShow::context);
}

// The type must name one of the two measures, and that measure must reach the number in the
// context. With type "Level" and context "10", level 10 passes and level 9 fails. A context that
// isn't a number leaves `need` empty, and the condition isn't met.
bool TalentConditionShow::Check(const RoleInfo& role, int activeInputs) const {
    const std::pair<std::string_view, int> measures[] = {{"Level", role.level}, {"Node", activeInputs}};
    const std::optional<int> need = TryToInt32(context);
    return need && std::ranges::any_of(measures, [&](const auto& measure) { return measure.first == type && measure.second >= *need; });
}

void TalentNode::Describe(Fields<TalentNode>& f) {
    f("output", &TalentNode::output).Mark(OutputPort);
    f("andList", &TalentNode::andList);
    f("orList", &TalentNode::orList);
}
REGISTER(TalentNode);

std::vector<const TalentDataBase*> TalentNode::GetActiveInputNode(const std::vector<std::string>& ownedIDs) const {
    std::vector<const TalentDataBase*> active;
    for (const Connection& input : Inputs()) {
        // The cast gives null for an input that isn't a talent, so such nodes don't count towards
        // a "Node" condition.
        const auto* talent = dynamic_cast<const TalentDataBase*>(input.node);
        if (talent && std::ranges::count(ownedIDs, talent->talentID) > 0) active.push_back(talent);
    }
    return active;
}

bool TalentNode::Check(const RoleInfo& role, int activeInputs) const {
    const auto holds = [&](const TalentConditionShow& condition) { return condition.Check(role, activeInputs); };
    // any_of is false for an empty list, so without the extra test a talent with no orList could
    // never be obtained.
    return std::ranges::all_of(andList, holds) && (orList.empty() || std::ranges::any_of(orList, holds));
}

void TalentDataBase::Describe(Fields<TalentDataBase>& f) {
    f.Base<TalentNode>();
    f("talentID", &TalentDataBase::talentID);
    f("voiceOverID", &TalentDataBase::voiceOverID);
    f("describeID", &TalentDataBase::describeID);
    f("describe2ID", &TalentDataBase::describe2ID);
    f("talentIcon", &TalentDataBase::talentIcon);
    f("needCost", &TalentDataBase::needCost);
    f("hasLevel", &TalentDataBase::hasLevel);
    f("levelLimit", &TalentDataBase::levelLimit);
}

// Levels count from 1 and the list from 0. With costs {5, 8, 12}, level 2 reads index 1 and costs
// 8, and level 7 costs 12. Without any entries the talent is free.
int TalentDataBase::GetCost(int level) const { return needCost.empty() ? 0 : needCost[ClampIndex(level - 1, std::ssize(needCost))]; }

int TalentDataBase::GetAllCost(int level) const {
    // The clamp keeps the end of the range inside the list. With costs {5, 8, 12}, level 2 gives
    // 13, level 7 gives 25 and level 0 gives 0.
    return std::accumulate(needCost.begin(), needCost.begin() + Clamp<int>(level, 0, std::ssize(needCost)), 0);
}

void PassivitySkillTalentData::Describe(Fields<PassivitySkillTalentData>& f) {
    f.Base<TalentDataBase>();
    f("talentAbility", &PassivitySkillTalentData::talentAbility);
}

void PassivitySkill2TalentData::Describe(Fields<PassivitySkill2TalentData>& f) {
    f.Base<PassivitySkillTalentData>();
    f("talentAbility2", &PassivitySkill2TalentData::talentAbility2);
}

void TalentNodeGraph::Describe(Fields<TalentNodeGraph>& f) {
    f("talentTreeID", &TalentNodeGraph::talentTreeID);
    f("graph", &TalentNodeGraph::graph);
}

std::vector<const TalentDataBase*> TalentNodeGraph::GetTalents(const std::vector<std::string>& talentIDs) const {
    const std::vector<TalentDataBase*> all = graph->NodesOf<TalentDataBase>();
    std::vector<const TalentDataBase*> talents;
    for (const std::string& id : talentIDs) {
        // The first node with the id wins. An id that is passed twice yields its talent twice.
        if (const auto found = std::ranges::find(all, id, &TalentDataBase::talentID); found != all.end()) talents.push_back(*found);
    }
    return talents;
}

const TalentDataBase* TalentNodeGraph::CheckTalentLink(const RoleInfo& role, const std::string& talentID) const {
    const std::vector<const TalentDataBase*> found = GetTalents({talentID});
    if (found.empty()) return nullptr;
    const int activeInputs = static_cast<int>(found.front()->GetActiveInputNode(role.talentIDs).size());
    // The count must be positive even if both condition lists are empty, because Check alone would
    // accept that talent.
    return activeInputs > 0 && found.front()->Check(role, activeInputs) ? found.front() : nullptr;
}

void TalentEmotionData::Describe(Fields<TalentEmotionData>& f) {
    f("emotionShow", &TalentEmotionData::emotionShow);
    f("emotionId", &TalentEmotionData::emotionId);
    f("emotion2Id", &TalentEmotionData::emotion2Id);
    f("emotionVoiceOverId", &TalentEmotionData::emotionVoiceOverId);
    f("branch1Id", &TalentEmotionData::branch1Id);
    f("branch2Id", &TalentEmotionData::branch2Id);
    f("branch1VoiceOverId", &TalentEmotionData::branch1VoiceOverId);
    f("branch2VoiceOverId", &TalentEmotionData::branch2VoiceOverId);
    f("branch1Talents", &TalentEmotionData::branch1Talents);
    f("branch2Talents", &TalentEmotionData::branch2Talents);
}

void TalentConfigSetting::Describe(Fields<TalentConfigSetting>& f) { f("emotionDatas", &TalentConfigSetting::emotionDatas); }
REGISTER_SETTINGS(TalentConfigSetting);

const TalentDataBase* TalentConfigSetting::GetTalentData(std::string_view talentID) const {
    for (const TalentEmotionData& emotion : emotionDatas) {
        for (const auto* branch : {&emotion.branch1Talents, &emotion.branch2Talents}) {
            for (const auto& talent : *branch) {
                // Entries of a branch can be null. The shared pointer stays in the settings, so
                // the caller gets no share in the ownership.
                if (talent && talent->talentID == talentID) return talent.get();
            }
        }
    }
    return nullptr;
}

}  // namespace tallivar
