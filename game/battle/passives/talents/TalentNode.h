// Trees of talents as node graphs. The game has no kind of talent for them yet: those of the square are rules.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graph/NodeGraph.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class Sprite;
class TalentDataBase;
class TalentEntityBase;
class Template;
struct RoleInfo;

// "Level": the role has at least that level. "Node": at least so many owned talents lead here. Anything else never holds.
struct TalentConditionShow {
    static void Describe(Fields<TalentConditionShow>& f);
    bool Check(const RoleInfo& role, int activeInputs) const;

    std::string type, context;
};

class TalentNode : public GraphNode {
public:
    static void Describe(Fields<TalentNode>& f);

    // The owned talents that lead here.
    std::vector<const TalentDataBase*> GetActiveInputNode(const std::vector<std::string>& ownedIDs) const;
    // All of the first list hold, and one of the second if that has any.
    bool Check(const RoleInfo& role, int activeInputs) const;

    std::vector<Ref<TalentNode>> output;
    std::vector<TalentConditionShow> andList, orList;
};

// The definition of a talent.
class TalentDataBase : public TalentNode {
public:
    static void Describe(Fields<TalentDataBase>& f);
    virtual std::unique_ptr<TalentEntityBase> Create() const = 0;

    // What one level costs, and all up to it. Levels beyond the list count as its last
    int GetCost(int level) const;
    int GetAllCost(int level) const;

    std::string talentID;  // also the id of its name
    std::string voiceOverID, describeID, describe2ID;
    AssetRef<Sprite> talentIcon;
    std::vector<int> needCost;
    bool hasLevel = true;
    unsigned levelLimit = 0;
};

// Talents that give one ability, and two.
class PassivitySkillTalentData : public TalentDataBase {
public:
    static void Describe(Fields<PassivitySkillTalentData>& f);
    AssetRef<Template> talentAbility;
};

class PassivitySkill2TalentData : public PassivitySkillTalentData {
public:
    static void Describe(Fields<PassivitySkill2TalentData>& f);
    AssetRef<Template> talentAbility2;
};

struct TalentNodeGraph {
    static void Describe(Fields<TalentNodeGraph>& f);

    // In the order of the ids, leaving out unknown ones.
    std::vector<const TalentDataBase*> GetTalents(const std::vector<std::string>& talentIDs) const;
    // That talent, if an owned one leads to it and its conditions hold; else null.
    const TalentDataBase* CheckTalentLink(const RoleInfo& role, const std::string& talentID) const;

    std::string talentTreeID;
    AssetRef<NodeGraph> graph;
};

// One emotion, with its two branches of talents.
struct TalentEmotionData {
    static void Describe(Fields<TalentEmotionData>& f);

    AssetRef<Sprite> emotionShow;
    std::string emotionId, emotion2Id, emotionVoiceOverId, branch1Id, branch2Id, branch1VoiceOverId, branch2VoiceOverId;
    std::vector<std::shared_ptr<TalentDataBase>> branch1Talents, branch2Talents;
};

class TalentConfigSetting : public AssetSingleton<TalentConfigSetting> {
public:
    static void Describe(Fields<TalentConfigSetting>& f);
    // The first of that id, or null.
    const TalentDataBase* GetTalentData(std::string_view talentID) const;

    std::vector<TalentEmotionData> emotionDatas;
};

}  // namespace tallivar
