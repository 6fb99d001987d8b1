// Reads a file of content/machines into a MachinePlan.
#include <sstream>

#include "engine/animation/clips/Clip.h"
#include "engine/animation/machines/MachinePlan.h"
#include "engine/assets/AssetKind.h"
#include "engine/assets/Assets.h"
#include "engine/assets/JsonPlaces.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"

namespace tallivar {
namespace {

using Condition = MachineTransition::Condition;

// The way the initial value is written sets the kind: 1 makes an Int, 0.5 a Float. Whole numbers
// are therefore tested before numbers in general. A Float is read in single precision, as the
// limits of conditions are, so that an initial 0.1 equals a limit of 0.1.
MachineValue ReadValue(const std::string& name, const Json& initial) {
    using enum MachineValue::Kind;
    if (initial.IsFlag()) return {name, NameHash(name), Bool, static_cast<double>(initial.Flag())};
    if (initial.IsWhole()) return {name, NameHash(name), Int, initial.Real()};
    if (initial.IsNumber()) return {name, NameHash(name), Float, initial.Float()};
    if (initial != Json("trigger")) initial.Expected("a number, true, false or \"trigger\"");
    return {name, NameHash(name), Trigger, 0};
}

Condition::Test ReadTest(const std::string& sign) {
    using enum Condition::Test;
    constexpr std::pair<std::string_view, Condition::Test> tests[] = {{"==", Equal},   {"!=", Unequal}, {">", Above},
                                                                      {">=", AtLeast}, {"<", Below},    {"<=", AtMost}};
    for (const auto& [written, test] : tests) {
        if (sign == written) return test;
    }
    Json(sign).Expected("one of == != > >= < <=");
}

// States are read before transitions, because a transition may lead to a later state.
class LayerReader {
public:
    LayerReader(MachinePlan& plan, MachineLayerPlan& layer) : plan_(plan), layer_(layer) {}

    void Read(const Json& json) {
        ReadStates(json["states"], MachineState::none, "");
        // ReadStates appends to written_ and to the layer's states together, so the same index
        // fits both.
        for (size_t i = 0; i < written_.size(); ++i) {
            Within(written_[i].path, [&] { layer_.states[i].transitions = ReadTransitions((*written_[i].json)["to"]); });
        }
        Within("fromAny", [&] { layer_.fromAny = ReadTransitions(json["fromAny"]); });
    }

private:
    struct Written {
        std::string path;
        // Points into the JSON passed to Read, which must outlive the reader's work.
        const Json* json;
    };

    // Goes depth first, so a group's members directly follow it. "Ground" with "Walk" and "Run"
    // inside, then "Jump", become 0, 1, 2 and 3; Walk and Run have group 0 and paths such as
    // "Ground.Walk". This is why the first member is at index + 1, and why an empty record is
    // refused: that index would belong to another state or to none.
    void ReadStates(const Json& states, int group, const std::string& prefix) {
        if (states.Members().empty()) states.Expected("at least one state");
        for (const JsonMember& member : states.Members()) {
            const int index = static_cast<int>(layer_.states.size());
            const std::string path = prefix + member.key;
            written_.push_back({path, &member.value});
            layer_.states.push_back({.label = member.key, .name = NameHash(member.key), .path = NameHash(path), .group = group});
            // The reference to the new state must not be kept beyond this call, since reading the
            // members below grows the vector.
            Within(path, [&] { ReadState(member.value, layer_.states.back()); });

            if (const Json* members = member.value.Find("states")) {
                layer_.states[index].firstMember = index + 1;
                ReadStates(*members, index, path + ".");
            }
        }
    }

    void ReadState(const Json& json, MachineState& state) {
        // "to" and "states" are allowed here but read elsewhere: "to" by Read once all states
        // exist, "states" by ReadStates.
        ExpectOnly(json, {"show", "clip", "tag", "speed", "does", "to", "states"});
        if (const Json* show = json.Find("show")) state.animation = show->Text();
        if (const Json* clip = json.Find("clip")) FromJson(state.clip, *clip);
        if (const Json* tag = json.Find("tag")) state.tag = NameHash(tag->Text());
        // A text names one of the machine's values, which then gives the speed while the machine
        // runs. A number is fixed.
        if (json["speed"].IsText()) {
            state.speedValue = ValueNamed(json["speed"].Text());
        } else if (const Json* speed = json.Find("speed")) {
            state.speed = speed->Float();
        }
        for (const JsonMember& behaviour : MembersOf(json["does"])) {
            Json written = behaviour.value;
            // The part of the key before a colon is the type. "Sound:2" thus gives "Sound", which
            // lets one state have several behaviours of a type although the keys of a record must
            // differ.
            written.Set("is", behaviour.key.substr(0, behaviour.key.find(':')));
            // The index that the next line fills. The prototypes of all layers share one list.
            state.behaviours.push_back(static_cast<int>(plan_.behaviours.size()));
            FromJson(plan_.behaviours.emplace_back(), written);
        }
    }

    std::vector<MachineTransition> ReadTransitions(const Json& list) const {
        std::vector<MachineTransition> transitions;
        for (const Json& json : ItemsOf(list)) transitions.push_back(ReadTransition(json));
        return transitions;
    }

    MachineTransition ReadTransition(const Json& json) const {
        ExpectOnly(json, {"state", "if", "after", "over", "again"});
        MachineTransition transition;
        // The target may be a group and is stored as such; the layer looks up its entry state when
        // it takes the transition.
        transition.target = layer_.Find(NameHash(json["state"].Text()));
        if (transition.target == MachineState::none) json["state"].Expected("a state of this layer");

        if (json["if"].IsText()) {
            transition.conditions.push_back(ReadCondition(json["if"]));
        } else {
            // A transition with an empty list of conditions holds as soon as its "after" has
            // passed, or at once without one.
            for (const Json& condition : ItemsOf(json["if"])) transition.conditions.push_back(ReadCondition(condition));
        }
        if (const Json* after = json.Find("after")) transition.after.emplace().ReadJson(*after);
        if (const Json* over = json.Find("over")) transition.over = over->Float();
        if (const Json* again = json.Find("again")) transition.again = again->Flag();
        return transition;
    }

    // The parts are separated by spaces: "Move > 0.1" gives a name, a sign and a number, while
    // "Move>0.1" would be looked up as a single name. "Died" alone means unequal to 0, and
    // "!Ground" equal to 0.
    Condition ReadCondition(const Json& json) const {
        std::string name, sign, number;
        std::istringstream(json.Text()) >> name >> sign >> number;
        if (sign.empty() && name.starts_with('!')) return {ValueNamed(name.substr(1)), Condition::Test::Equal, 0};
        if (sign.empty()) return {ValueNamed(name), Condition::Test::Unequal, 0};

        // Read as a float, like the values that the game sets. Otherwise 0.1 would be greater than 0.1.
        const std::optional<float> limit = ParseNumber<float>(number);
        if (!limit) json.Expected("a condition like \"Move > 0.1\"");
        return {ValueNamed(name), ReadTest(sign), *limit};
    }

    int ValueNamed(const std::string& name) const {
        const int value = plan_.FindValue(NameHash(name));
        if (value == MachineState::none) Json(name).Expected("one of the machine's values");
        return value;
    }

    MachinePlan& plan_;
    MachineLayerPlan& layer_;
    std::vector<Written> written_;
};

void LayOver(Json& included, const Json& own);

void LayOverLayers(Json& layers, const Json& changes) {
    for (const JsonMember& change : changes.Members()) {
        // Number 1 is the first item of "layers", because layer 0 stands at the top level of the
        // file. A key that isn't a number becomes 0 and is refused like any other number out of
        // range.
        const int number = ParseNumber<int>(change.key).value_or(0);
        if (number < 1 || number > static_cast<int>(layers.Size())) Json(change.key).Expected("the number of an included layer, from 1");
        LayOver(layers.Items()[number - 1], change.value);
    }
}

Json Joined(Json first, const Json& second) {
    for (const Json& item : second.Items()) first.Add(item);
    return first;
}

// Changes the included JSON in place. If it has speed 1 and a list "to" with one transition, and
// the own state has speed 2 and another transition, the result has speed 2 and both transitions,
// the own one first. The order of the cases matters: null must remove a key before anything is
// merged, and records are merged before the special keys are looked at.
void LayOver(Json& included, const Json& own) {
    for (const auto& [key, value] : own.Members()) {
        Json* const old = included.Find(key);
        if (value.IsNull()) {
            included.Remove(key);
        } else if (old && old->IsRecord() && value.IsRecord()) {
            LayOver(*old, value);
        } else if (old && key == "layers") {
            // Own layers in a list go behind the included ones, so those keep their numbers.
            value.IsRecord() ? LayOverLayers(*old, value) : void(*old = Joined(*old, value));
        } else if (old && (key == "to" || key == "fromAny")) {
            *old = Joined(value, *old);
        } else {
            included.Set(key, value);
        }
    }
}

// Resolves the innermost include first and then lays each file over the result on the way back.
Json WithIncluded(Json own, int depth = 0) {
    constexpr int deepest = 16;
    const Json* include = own.Find("include");
    if (!include) return own;
    const AssetFile* file = The<Assets>().Files().At(typeid(MachinePlan), include->Text());
    // Files that include each other in a circle would recurse forever. Depths 0 to 16 pass, so a
    // chain may have 17 includes, and the next one is an error.
    if (!file || depth > deepest) include->Expected("the name of a machine that doesn't include this one");

    Json whole = WithIncluded(Json::Parse(file->ReadBytes()), depth + 1);
    // Otherwise LayOver would copy the key into the result, where Fill doesn't expect it.
    own.Remove("include");
    LayOver(whole, own);
    return whole;
}

// Whether the error of a machine stands in the one that it includes. That one then logs it under its own name.
bool IncludesFaultyMachine(const Json& own) {
    const Json* include = own.Find("include");
    return include && The<Assets>().Files().At(typeid(MachinePlan), include->Text()) &&
           !The<Assets>().TryLoad<MachinePlan>(include->Text());
}

}  // namespace

void MachinePlan::Read(const AssetFile&, std::string bytes) {
    const Json own = Json::Parse(bytes);
    try {
        Fill(WithIncluded(own));
    } catch (const JsonError&) {
        // Checked after a failure, so the included machine isn't loaded as an asset of its own
        // when all goes well.
        if (IncludesFaultyMachine(own)) throw JsonError(Format("\"{0}\" can't be included", own["include"].Text()));
        throw;
    }
}

void MachinePlan::Fill(const Json& json) {
    ExpectOnly(json, {"values", "states", "fromAny", "layers"});
    // Values come first, because conditions and speeds in the layers are looked up among them.
    for (const JsonMember& value : MembersOf(json["values"])) values.push_back(ReadValue(value.key, value.value));
    // The reader holds a reference into "layers" and is gone after this statement, before the
    // vector grows again. The top level takes no "weight", so layer 0 keeps the default of 1.
    LayerReader(*this, layers.emplace_back()).Read(json);

    for (const Json& written : ItemsOf(json["layers"])) {
        ExpectOnly(written, {"weight", "states", "fromAny"});
        MachineLayerPlan& layer = layers.emplace_back();
        if (const Json* weight = written.Find("weight")) layer.weight = weight->Float();
        LayerReader(*this, layer).Read(written);
    }
}

REGISTER_ASSET(MachinePlan, .folder = "machines");

}  // namespace tallivar
