// Talent trees as node graphs. The game has no talents of this kind yet. The talents in the harbour square are rules.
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

// A condition for getting a talent. The type "Level" requires a minimum level of the hero, and "Node" a minimum number of owned talents
// that lead to this one. Any other type is never met.
struct TalentConditionShow {
    static void Describe(Fields<TalentConditionShow>& f);
    bool Check(const RoleInfo& role, int activeInputs) const;

    std::string type, context;
};

class TalentNode : public GraphNode {
public:
    static void Describe(Fields<TalentNode>& f);

    // Returns those of the owned talents that lead to this one.
    std::vector<const TalentDataBase*> GetActiveInputNode(const std::vector<std::string>& ownedIDs) const;
    // Returns whether the conditions for this talent are met: all of andList, and at least one of orList unless that is empty.
    // `activeInputs` is the number of owned talents that lead to this one.
    bool Check(const RoleInfo& role, int activeInputs) const;

    std::vector<Ref<TalentNode>> output;
    std::vector<TalentConditionShow> andList, orList;
};

// The definition of a talent, which is shared by all characters.
class TalentDataBase : public TalentNode {
public:
    static void Describe(Fields<TalentDataBase>& f);
    virtual std::unique_ptr<TalentEntityBase> Create() const = 0;

    // GetCost returns the cost of a single level, and GetAllCost that of all levels up to this one. Beyond the end of the list, GetCost
    // returns the last entry
    int GetCost(int level) const;
    int GetAllCost(int level) const;

    std::string talentID;  // id of the talent, and of the text with its name
    std::string voiceOverID, describeID, describe2ID;
    AssetRef<Sprite> talentIcon;
    std::vector<int> needCost;
    bool hasLevel = true;
    unsigned levelLimit = 0;
};

// A talent that gives the character an ability. PassivitySkill2TalentData gives two.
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

    // Returns the talents in the order of the ids. Unknown ids are skipped.
    std::vector<const TalentDataBase*> GetTalents(const std::vector<std::string>& talentIDs) const;
    // Returns the talent if the character can get it now: an owned talent leads to it, and its conditions are met. Otherwise returns null.
    const TalentDataBase* CheckTalentLink(const RoleInfo& role, const std::string& talentID) const;

    std::string talentTreeID;
    AssetRef<NodeGraph> graph;
};

// An emotion of a hero, with its two branches of talents.
struct TalentEmotionData {
    static void Describe(Fields<TalentEmotionData>& f);

    AssetRef<Sprite> emotionShow;
    std::string emotionId, emotion2Id, emotionVoiceOverId, branch1Id, branch2Id, branch1VoiceOverId, branch2VoiceOverId;
    std::vector<std::shared_ptr<TalentDataBase>> branch1Talents, branch2Talents;
};

class TalentConfigSetting : public AssetSingleton<TalentConfigSetting> {
public:
    static void Describe(Fields<TalentConfigSetting>& f);
    // Returns the first talent with this id, or null.
    const TalentDataBase* GetTalentData(std::string_view talentID) const;

    std::vector<TalentEmotionData> emotionDatas;
};

}  // namespace tallivar
