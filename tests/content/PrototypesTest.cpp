/*
 * Walks the loaded buffs and modules field by field and holds what it meets against config rows,
 * prototype files, templates and texts. Nothing is asserted where it is found: a fault becomes a
 * complaint filed with Assets under the file it belongs to. Begin notes which prototype is being
 * checked, and Require files under that note, so Begin has to come before the other checks of the
 * same prototype. The first test turns the complaints about the real content into failures, and
 * the second adds a root with mistakes and looks for each of them.
 */
#include "game/config/settings/Prototypes.h"

#include <gmock/gmock.h>

#include <set>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/FieldWalker.h"
#include "game/battle/buffs/BuffDataManager.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/buffs/enhancements/effects/RuleEnhanceEffects.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/common/Marks.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/config/table/cells/CellMarks.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// Holds the files of buffs and modules against their rows, and against all that they name.
class PrototypeCheck {
public:
    // Returns all that Assets has complained of, not just what the checks here raise. Faults met
    // while the files were being read, such as a repeated id or an unknown field, are therefore in
    // the same list.
    std::vector<std::string> Faults() {
        // CheckNames looks up text ids, so the language has to be set before the first prototype
        // is walked.
        LocalizationManager::Instance()->Init(LanguageId::English);
        for (const auto& [id, buff] : BuffDataManager::instance()->BuffDataDic) CheckBuff(*buff);
        for (const auto& [id, enhance] : EnhanceTemplateManager::instance()->enhanceTemplateDic) CheckModule(*enhance);
        // The loops above start from loaded prototypes and can't notice a row without one, so the
        // rows are gone through as well.
        for (const BuffVO* row : BuffCfg::Instance().ConfigList()) CheckRowHasFile("buffs", row->ID);
        for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) CheckRowHasFile("modules", row->id);
        for (const int id : AffixesEffectDataManager::instance()->heroRules) {
            if (!HasFile("rules", id)) ComplainOfPrototype("rules", id, "is missing, though every hero carries it");
        }
        return The<Assets>().Complaints();
    }

private:
    // Sets the folder and id under which Require files its faults, then walks the prototype with
    // all that is nested in it. The views passed as folder are literals, so keeping one in folder_
    // after the call is fine.
    void Begin(std::string_view folder, int id, ValueView prototype, bool hasRow) {
        folder_ = folder;
        id_ = id;
        Require(hasRow, "has no row");
        FieldWalker([&](const WalkStep& step) {
            CheckNames(step);
            // CheckLists casts the type to ClassType, which holds only for values of this kind.
            if (step.value.type->kind == TypeKind::Class) CheckLists(step.value);
            return true;
        }).Walk(prototype);
    }
    // The text is put together only on failure: "there is no {0} in {1}" with 777 and "rules"
    // becomes "there is no 777 in rules".
    void Require(bool holds, std::string_view fault, const auto&... arguments) const {
        if (!holds) ComplainOfPrototype(folder_, id_, Format(fault, arguments...));
    }

    void CheckBuff(const BuffEntity& buff) {
        Begin("buffs", buff.buffID, ViewOf(buff), buff.Define());
        // A buff without a row has already been reported by Begin, so it passes here instead of
        // being dereferenced through a null row.
        Require(!buff.Define() || buff.Define()->showInUI == buff.showInUI, "showInUI differs from its row's");
    }

    void CheckModule(const BaseEnhanceTemplate& enhance) {
        Begin("modules", enhance.ID(), ViewOf(enhance), enhance.Define());
        const auto* grouped = dynamic_cast<const AddEffectEnhanceTemplate*>(&enhance);
        // Only this template class has effect groups, and without a row there is nothing to count
        // them against.
        if (!grouped || !enhance.Define()) return;
        Require(grouped->addEffectDatas.size() <= enhance.Define()->effectDesID.size(),
                "has more effect groups than effectDesID has lines");
        CheckBuffsOutliveRevive(*grouped);

        const std::string& level = TallivarGameConfigSetting::instance()->LevelParameterStr;
        // A rule attached by a module must declare a variable with the name from the settings. An
        // id for which no rule is loaded passes, since there are no variables to look at.
        for (const auto* attaching : grouped->EffectsOf<EnhanceTemplateEffect_AddAffixesEffect>()) {
            for (const int id : attaching->affixesEffectID) {
                const AffixesEffectPrototype* rule = AffixesEffectDataManager::instance()->FindAffixesEffectByID(id);
                Require(!rule || std::ranges::count(rule->localVariableList, level, &AffixVariable::name), "rule {0} has no variable {1}",
                        id, level);
            }
        }
    }

    // Files the fault by its own arguments and not through Require, because folder_ and id_ still
    // name the prototype walked last.
    void CheckRowHasFile(std::string_view folder, int id) {
        if (!HasFile(folder, id)) ComplainOfPrototype(folder, id, "is missing, though it has a row");
    }

    void CheckNames(const WalkStep& step) {
        const FieldMark* folder = step.FindMark(PrototypeIn);
        // An id of 0 names no prototype and passes. The mark on the field tells which folder the
        // id belongs to.
        if (const int* id = step.value.If<int>(); id && *id != 0 && folder)
            Require(HasFile(folder->text, *id), "there is no {0} in {1}", *id, folder->text);

        const std::string* name = step.value.If<std::string>();
        if (!name || name->empty()) return;
        // Effects, creatures and projectiles are all templates, so one lookup by name serves for
        // the three marks.
        if (step.FindMark(EffectId) || step.FindMark(CreatureId) || step.FindMark(ProjectileId)) {
            Require(The<Assets>().Files().At(typeid(Template), *name), "there is no template {0}", *name);
        }
        if (step.FindMark(cell::TextId)) Require(FindLocalizedText(*name).has_value(), "there is no text {0}", *name);
    }

    // The effects of a module give a buff only once, while its rules can give one again.
    void CheckBuffsOutliveRevive(const AddEffectEnhanceTemplate& enhance) const {
        // Only the effect groups are walked, so a buff named elsewhere in the module isn't held to
        // this.
        FieldWalker([&](const WalkStep& step) {
            const FieldMark* folder = step.FindMark(PrototypeIn);
            const int* id = step.value.If<int>();
            if (!id || !folder || folder->text != "buffs") return true;
            const BuffEntity* buff = BuffDataManager::instance()->Find(*id);
            // Passes a buff that isn't loaded, one that isn't eternal and one with canDeadDispel.
            // The planted buff 3 sets isEternal alone and is reported.
            Require(!buff || !buff->isEternal || buff->canDeadDispel, "buff {0} lacks canDeadDispel, so a revive would end it", *id);
            return true;
        }).Walk(ViewOf(enhance.addEffectDatas));
    }

    // Reads the object through its JSON form, so that lists can be found by field name whatever
    // the class is.
    void CheckLists(ValueView object) const {
        const Json fields = WriteJson(object);
        for (const Field& field : object.type->As<ClassType>().AllFields()) {
            const FieldMark* other = field.FindMark(cell::AsLongAs);
            // The planted buff 3 has one addAttributeType and no addAttributeValue, so 0 stands
            // against 1 and the fault names addAttributeValue.
            if (other)
                Require(fields[field.name].Size() == fields[other->text].Size(), "{0} isn't as long as {1}", field.name, other->text);
        }
        std::set<std::string> changed;
        for (size_t i = 0; i < fields["modifyDataList"].Size(); ++i) {
            const std::string& attribute = fields["modifyDataList"][i]["statusType"].Text();
            // The insertion fails for a name that is already in the set, so with "scale" listed
            // twice the second one is reported.
            Require(changed.insert(attribute).second, "one effect changes {0} twice", attribute);
        }
    }

    // Reads a folder at the first question about it and answers later ones from memory. A root
    // added after that first question would go unseen by this check.
    bool HasFile(std::string_view folder, int id) {
        const auto [ids, isNew] = idsByFolder_.try_emplace(std::string(folder));
        // The iterator is copied into the lambda by name because a structured binding isn't an
        // ordinary variable to capture. It stays valid, since a map's iterators survive later
        // insertions.
        if (isNew) ReadPrototypeFiles(folder, [&, ids = ids](const PrototypeFile& file) { ids->second.insert(file.id); });
        return ids->second.contains(id);
    }

    std::map<std::string, std::set<int>> idsByFolder_;
    std::string_view folder_;
    int id_ = 0;
};

TEST(Prototypes, FitTheirRowsAndNameOnlyWhatExists) {
    Engine engine;
    LogTrace quiet;
    // ADD_FAILURE doesn't end the test, so one run lists all the faults.
    for (const std::string& fault : PrototypeCheck().Faults()) ADD_FAILURE() << fault;
}

TEST(Prototypes, PlantedMistakesAreFoundWithTheirFile) {
    Engine engine;
    LogTrace quiet;
    // Lies beside the real content, which is why 10-twin can clash with the real 10-lifebuoy, and
    // why 3 and 101 are held against real rows. One file may carry several mistakes, as 3 and 101
    // do.
    const ContentRoot planted{
        {"buffs/10-twin.json", "{}"},
        {"buffs/nameless.json", "{}"},
        {"buffs/200-ruffled.json", R"({ "lifetime": 1 })"},
        {"buffs/3-stunned.json", R"({ "isEternal": true, "fxPair": "stars_of_nowhere", "listBuffEffect": [
            { "is": "BuffEffectBase_AddAffixes", "affixesEffectID": [777] },
            { "is": "BuffEffectBase_AddAttribute", "addAttributeType": ["maxHP"] } ] })"},
        {"rules/778-bare.json", R"({ "on": ["OnEnterShop"], "do": [] })"},
        {"modules/77-stray.json", "{}"},
        {"modules/101-short-fuse.json", R"({ "stringFormatDatas": [{ "FormatStrings": ["0_0"] }], "addEffectDatas": [{}, { "addEffects": [
            { "is": "EnhanceTemplateEffect_AddAffixesEffect", "affixesEffectID": [778] },
            { "is": "EnhanceTemplateEffect_AddBuff", "buffID": [3] },
            { "is": "EnhanceTemplateEffect_ModifyAttribute", "modifyDataList": [{ "statusType": "scale" }, { "statusType": "scale" }] } ] }] })"}};
    The<Assets>().AddRoot(planted.Path());

    const std::vector<std::string> faults = PrototypeCheck().Faults();
    // Each entry is only part of a line, so neither the order of the faults nor further ones
    // matter.
    for (const char* expected :
         {"buffs/10-twin.json: has the same id as buffs/10-lifebuoy.json", "buffs/nameless.json: its name must begin",
          "buffs/200-ruffled.json: BuffEntity has no field", "buffs/3-stunned.json: showInUI differs",
          "buffs/3-stunned.json: there is no template stars", "buffs/3-stunned.json: there is no 777 in rules",
          "buffs/3-stunned.json: addAttributeValue isn't as long", "modules/77-stray.json: has no row",
          "short-fuse.json: there is no text 0_0", "short-fuse.json: has more effect groups", "short-fuse.json: rule 778 has no variable",
          "short-fuse.json: one effect changes scale twice", "short-fuse.json: buff 3 lacks canDeadDispel"}) {
        EXPECT_THAT(faults, testing::Contains(testing::HasSubstr(expected)));
    }
    EXPECT_FALSE(BuffDataManager::instance()->Find(200)) << "a faulty file is left out";
}

}  // namespace
}  // namespace tallivar
