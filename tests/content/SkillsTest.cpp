/*
 * Loads what lies below templates and compares the skill ids found there with the objects around
 * them: points, values and state tags of the machine, and skill entities. The ids are compared as
 * text or as name hashes, without playing a skill. Faults of a template go through Require to the
 * file in file_, while those of a special attack are filed under its id. Both end up in the
 * complaints of Assets, which the first test reports for the real content and the second searches
 * for planted mistakes.
 */
#include <gmock/gmock.h>

#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/FieldWalker.h"
#include "engine/core/fields/JsonFields.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/skills/abilities/throws/ReleaseFlyPropSkillAbility.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/specials/HAtkSkillDataManager.h"
#include "game/common/Marks.h"
#include "game/config/settings/Prototypes.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// Holds each ability against its owner's points and machine, and each special attack against its row and hero. In play, most of these
// mistakes are silent.
class SkillCheck {
public:
    std::vector<std::string> Faults() {
        for (const AssetFile* file : The<Assets>().Files().Below("templates")) {
            // Require files under this path, so it must change before the template is checked.
            file_ = file->pathInRoot;
            // An asset that isn't a template gives an empty reference and is passed over.
            if (const auto part = AssetRef<Template>::From(The<Assets>().Load(*file))) CheckTemplate(part->Root());
        }
        for (const auto& [id, special] : HAtkSkillDataManager::instance()->allSkills) CheckSpecial(*special);
        return The<Assets>().Complaints();
    }

private:
    void Require(bool holds, std::string_view fault, const auto&... arguments) const {
        if (!holds) The<Assets>().Complain(file_, Format(fault, arguments...));
    }

    // Switched-off objects are searched too, since an ability or animator may be inactive in the
    // file. Entity names are checked even where there is no machine, while the other checks need
    // one.
    void CheckTemplate(const SceneObject& root) const {
        const auto* animator = root.InChildren<CustomAnimator>(Inactive::Too);
        const auto* machine = animator ? animator->Get<StateMachine>() : nullptr;
        for (const SkillAbility* ability : root.AllInChildren<SkillAbility>(Inactive::Too)) {
            CheckEntitiesNamedBy(ViewOf(*ability));
            // A base template leaves its machine to those that include it.
            if (machine && machine->Controller() && ability->Type() != SkillType::Passive)
                CheckAbility(*ability, root, *machine->Controller());
        }
        // A skill entity is a template with this component at its root, and it may name further
        // entities of its own.
        if (const auto* entity = root.Get<SkillEntityBase>()) CheckEntitiesNamedBy(ViewOf(*entity));
    }

    // Checks the point first, as it is needed however the skill is released, and then the machine.
    void CheckAbility(const SkillAbility& ability, const SceneObject& owner, const MachinePlan& machine) const {
        const std::string& id = ability.skillID;
        if (ReleasesAtItsPoint(ability)) {
            Require(HasPoint(owner, id), "the skill {0} has no point of its name", id);
            // Without an entityID the skill's own id names the entity. An entityID that is filled
            // in has been checked by CheckEntitiesNamedBy already.
            if (ability.useEntity && ability.entityID.empty()) CheckEntity(id);
        }
        // Such a skill is released by a behaviour of the machine that carries its id, so it needs
        // neither a value nor a tagged state.
        if (IsReleasedInOneCall(id, machine)) return;

        const std::uint32_t own = NameHash(id), byType = NameHash(NameOfMember(ability.Type()));
        // A value named after the skill goes before one named after its type. If the machine has
        // neither, the type's hash is kept and the state check below usually fails as well, as it
        // does for the planted Juggle.
        const std::uint32_t value = machine.FindValue(own) != MachineState::none ? own : byType;
        Require(machine.FindValue(value) != MachineState::none, "the machine has no value for the skill {0}", id);
        // The tag must equal the value chosen above. A machine with a value for the skill itself
        // but a tag only for its type is therefore reported.
        const auto hasState = [&](const MachineLayerPlan& layer) {
            return std::ranges::count(layer.states, value, &MachineState::tag) > 0;
        };
        Require(std::ranges::any_of(machine.layers, hasState), "the machine has no state with the tag of the skill {0}", id);
    }

    // Tells these abilities by three signs: a swingTime field, one exact class, or descent from
    // ReleaseFlyPropSkillAbility.
    static bool ReleasesAtItsPoint(const SkillAbility& ability) {
        const ValueView view = ViewOf(ability);
        const bool isSwing = WriteJson(view).Find("swingTime");
        const bool isTimedThrow = view.type == ClassType::Find("ReleaseToKeepCreateEntityParabolicThrowSkillAbility");
        return isSwing || isTimedThrow || dynamic_cast<const ReleaseFlyPropSkillAbility*>(&ability);
    }

    static bool IsReleasedInOneCall(const std::string& id, const MachinePlan& machine) {
        // The behaviours are of different classes, so they are read as JSON and those without a
        // skillID are passed over.
        return std::ranges::any_of(machine.behaviours, [&](const auto& behaviour) {
            const Json fields = WriteJson(ViewOf(*behaviour));
            return fields.Find("skillID") && fields["skillID"].Text() == id;
        });
    }

    static bool HasPoint(const SceneObject& owner, const std::string& name) {
        const auto* points = owner.InChildren<PointManager>(Inactive::Too);
        // Asks the manager's list first and then searches the objects from the manager downwards.
        // An owner without a PointManager has no points at all.
        return points && (points->FindPoint(name) || HasNamedPoint(points->GetObject(), name));
    }

    // These join the list of points only when they come to life.
    static bool HasNamedPoint(const SceneObject& object, const std::string& name) {
        const auto isPoint = [](const auto& component) { return ViewOf(*component).type == ClassType::Find("NamedPoint"); };
        // The name and the component must be on the same object; a plain object of that name isn't
        // enough.
        if (object.Name() == name && std::ranges::any_of(object.Components(), isPoint)) return true;
        return std::ranges::any_of(object.Children(), [&](const SceneObject* child) { return HasNamedPoint(*child, name); });
    }

    void CheckEntitiesNamedBy(ValueView component) const {
        FieldWalker([&](const WalkStep& step) {
            const std::string* id = step.value.If<std::string>();
            if (id && !id->empty() && step.FindMark(SkillEntityId)) CheckEntity(*id);
            return true;
        }).Walk(component);
    }

    void CheckEntity(const std::string& id) const {
        const AssetRef<Template> entity = The<Assets>().TryLoad<Template>(id);
        // A template of that name isn't enough either, as its root must carry a SkillEntityBase.
        Require(entity && entity->Root().Get<SkillEntityBase>(), "there is no skill entity {0}", id);
    }

    // A missing row doesn't end the check, so the planted 998 is reported for its row and for its
    // hero. A missing hero does, because there are no abilities left to search.
    static void CheckSpecial(const HAtkSkillBase& special) {
        const auto complain = [&](std::string_view fault) { ComplainOfPrototype("specials", special.id, fault); };
        if (!special.Define()) complain("has no row");
        const AssetRef<Template> hero = The<Assets>().TryLoad<Template>(special.characterPrefabName);
        if (!hero) return complain("there is no hero " + special.characterPrefabName);

        const std::string_view name = special.InterruptAnimatorStateName();
        const auto abilities = hero->Root().AllInChildren<SkillAbility>(Inactive::Too);
        // An empty name means that no skill of the hero is needed. Haul isn't among Neva's skills,
        // so the planted 999 is reported.
        if (!name.empty() && !std::ranges::count(abilities, name, &SkillAbility::skillID))
            complain(Format("its hero has no skill {0}", name));
    }

    std::string file_;
};

TEST(Skills, HaveAllThatTheyNeed) {
    Engine engine;
    LogTrace quiet;
    for (const std::string& fault : SkillCheck().Faults()) ADD_FAILURE() << fault;
}

TEST(Skills, PlantedMistakesAreFoundWithTheirFile) {
    Engine engine;
    LogTrace quiet;
    // Clumsy includes Neva and so has her machine, which knows nothing of Juggle. That one ability
    // lacks its point, entity, value and state.
    const ContentRoot planted{
        {"templates/heroes/Clumsy.json", R"({ "include": "Neva", "children": [ { "name": "Skills", "children": [
            { "name": "Juggle", "ReleaseFlyPropSkillAbility": { "skillID": "Juggle", "entityID": "no_balls" } } ] } ] })"},
        {"specials/998-stray.json", R"({ "characterPrefabName": "Nobody" })"},
        {"specials/999-borrowed.json", R"({ "is": "HAtkSkill_ReleaseSkill", "skillName": "Haul", "characterPrefabName": "Neva" })"}};
    The<Assets>().AddRoot(planted.Path());

    const std::vector<std::string> faults = SkillCheck().Faults();
    for (const char* expected : {"Clumsy.json: the skill Juggle has no point", "Clumsy.json: there is no skill entity no_balls",
                                 "Clumsy.json: the machine has no value", "Clumsy.json: the machine has no state", "stray.json: has no row",
                                 "stray.json: there is no hero", "borrowed.json: its hero has no skill Haul"}) {
        EXPECT_THAT(faults, testing::Contains(testing::HasSubstr(expected)));
    }
}

}  // namespace
}  // namespace tallivar
