// The types of values in the rule language, called families. int, float, bool and enumerations represent themselves. Every other family has
// a tag type here, whose `Value` is the C++ type that its nodes return.
#pragma once

#include <string>
#include <type_traits>

#include "engine/core/Ref.h"
#include "engine/core/TypeName.h"
#include "game/battle/rules/language/Node.h"
#include "game/battle/rules/language/Row.h"

namespace tallivar {
class BaseEnhanceTemplate;
class BuffEntity;
class CharacterTotalController;
class HAtkSkillBase;
class ProjectileBase;
class RoomCreateForm;
class SceneObject;
class SkillEntityBase;
struct CommodityData;
struct ProjectileComponent_MoveData;
struct ProjectileComponent_RotateData;
struct RewardData;
}  // namespace tallivar

namespace tallivar::rules {

// The properties of the type T in the rule language. `Value` is the C++ type, and `traits` describes how values are written.
template <class T>
struct FamilyTraits : T {};

#define RULE_FAMILY(Tag, ValueType, ...)                \
    struct Tag {                                        \
        using Value = ValueType;                        \
        static constexpr Family traits = {__VA_ARGS__}; \
    }

// Types whose values can be written as literals and stored in variables
template <>
RULE_FAMILY(FamilyTraits<bool>, bool, "true or false", VariableType::Bool);
template <>
RULE_FAMILY(FamilyTraits<int>, int, "a whole number", VariableType::Integer);
template <>
RULE_FAMILY(FamilyTraits<float>, float, "a number", VariableType::Float);
RULE_FAMILY(String, std::string, "a text", VariableType::String);
RULE_FAMILY(Position, Vec3, "a position", VariableType::Position);
RULE_FAMILY(Direction, Vec3, "a direction", VariableType::Direction);
RULE_FAMILY(ListInt, SharedList<int>, "a list of whole numbers", VariableType::ListInt);
RULE_FAMILY(ListFloat, SharedList<float>, "a list of numbers", VariableType::ListFloat);
RULE_FAMILY(ListString, SharedList<std::string>, "a list of texts", VariableType::ListString);

// Types for objects of the game. All pointers can be null
RULE_FAMILY(Unit, CharacterTotalController*, "a unit");
RULE_FAMILY(ListUnit, SharedList<Ref<CharacterTotalController>>, "a list of units");
RULE_FAMILY(Transform, SceneObject*, "a transform");
RULE_FAMILY(Room, RoomCreateForm*, "a room");
RULE_FAMILY(Buff, const BuffEntity*, "a buff");
RULE_FAMILY(Enhance, BaseEnhanceTemplate*, "an enhancement");
RULE_FAMILY(HAtk, HAtkSkillBase*, "a special attack");
RULE_FAMILY(Commodity, const CommodityData*, "a commodity");
RULE_FAMILY(Reward, RewardData*, "a reward");
RULE_FAMILY(Projectile, ProjectileBase*, .name = "a projectile", .madeBy = "NewProjectile");
RULE_FAMILY(Entity, SkillEntityBase*, .name = "a skill entity", .madeBy = "NewSkillEntity");
RULE_FAMILY(MoveSettings, ProjectileComponent_MoveData, "move settings");
RULE_FAMILY(RotateSettings, ProjectileComponent_RotateData, "rotate settings");

template <class E>
requires std::is_enum_v<E>
struct FamilyTraits<E> {
    static_assert(std::size(EnumNames<E>) > 0, "Include the header that names the members.");
    static std::optional<int> FindMember(std::string_view name) {
        const std::optional<E> member = MemberNamed<E>(name);
        return member ? std::optional(static_cast<int>(*member)) : std::nullopt;
    }

    using Value = E;
    static constexpr Family traits = {.findName = FindMember};
};

// Types for numbers and texts that identify something, such as the id of a buff. They can be used like their base type. The reader of rule
// files records which ones a rule contains.
template <class Base, Mention what>
struct IdOf : FamilyTraits<Base> {
    using Plain = Base;
    static constexpr Mention mention = what;
};
using BuffId = IdOf<int, Mention::Buff>;
using RuleId = IdOf<int, Mention::Rule>;
using RuleIds = IdOf<ListInt, Mention::Rule>;
using RuleGroupId = IdOf<int, Mention::RuleGroup>;
using EnhanceId = IdOf<int, Mention::Enhancement>;
using RandomTagId = IdOf<int, Mention::RandomTag>;
using SoundName = IdOf<String, Mention::Sound>;
using EffectName = IdOf<String, Mention::Effect>;
using ProjectileName = IdOf<String, Mention::Projectile>;
using SkillEntityName = IdOf<String, Mention::SkillEntity>;
using RoleName = IdOf<String, Mention::Role>;

template <class T>
using ValueOf = typename FamilyTraits<T>::Value;

template <class T>
constexpr Mention MentionOf() {
    if constexpr (requires { T::mention; }) return T::mention;
    return Mention::Nothing;
}

// Converts the function of a node to the type in which the table of nodes stores it.
template <class Value>
auto Erased(Value (*function)(const Node&, const EventRecord&)) {
    return reinterpret_cast<void (*)()>(function);
}

template <class Value>
Value ReadConstant(const Node& node, const EventRecord&) {
    if constexpr (std::is_enum_v<Value>) {
        return static_cast<Value>(std::get<int>(node.constant));
    } else {
        return std::get<Value>(node.constant);
    }
}

template <class Value>
Value ReadVariable(const Node& node, const EventRecord& event) {
    return std::get<Value>(node.inputs[0].Evaluate<AffixVariable&>(event).value);
}

template <class T>
const Family& FamilyOf() {
    if constexpr (requires { typename T::Plain; }) {
        return FamilyOf<typename T::Plain>();
    } else {
        static const Family family = [] {
            constexpr Family traits = FamilyTraits<T>::traits;
            Family complete = traits;
            if constexpr (std::is_enum_v<T>) complete.name = NameOf<T>();
            // `findName` can't be checked here, because with sanitizers enabled comparing a function's address with null isn't a constant
            // expression.
            if constexpr (traits.type || std::is_enum_v<ValueOf<T>> || std::is_same_v<ValueOf<T>, int>) {
                if (complete.type || complete.findName) complete.readConstant = Erased(ReadConstant<ValueOf<T>>);
            }
            if constexpr (traits.type.has_value()) complete.readVariable = Erased(ReadVariable<ValueOf<T>>);
            return complete;
        }();
        return family;
    }
}

}  // namespace tallivar::rules
