/*
 * Turns resolved plans into detached trees of scene objects in two passes. The first walks down
 * each plan, attaches the components, sets the object's own values and records the planned
 * components in a shared list. The second starts when all trees stand: it reads the component
 * fields from JSON, looking up paths through TreeLinks, and then runs the hooks that follow
 * reading. The list refers to plans and components without owning them, so both must live until
 * the second pass ends. Errors are caught per component or field, so one faulty part doesn't stop
 * the rest.
 */
#include "engine/assets/templates/TreeBuilder.h"

#include <algorithm>
#include <exception>

#include "engine/assets/Assets.h"
#include "engine/assets/Layers.h"
#include "engine/assets/templates/TreeLinks.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

// Accepts a whole number from 0 to layerCount - 1 or the name of a layer. Expected has to throw,
// because no value is returned after it.
int LayerOf(const Json& json) {
    if (json.IsWhole() && json.Whole() >= 0 && json.Whole() < layerCount) return json.Int();
    if (const std::optional<int> named = json.IsText() ? LayerNamed(json.Text()) : std::nullopt) return *named;
    json.Expected("a layer");
}

// The component that determines the object's position, which may store it in its own form.
ValueView KeeperOfPosition(const SceneObject& object) {
    const auto* keeper = dynamic_cast<const Component*>(object.GetPositionKeeper());
    const ValueView view = keeper ? ViewOf(*keeper) : ValueView();
    // Without a "position" field the keeper can't take the value from the template, so the view is
    // empty and SetOwnKey sets the local position.
    return view && view.type->As<ClassType>().FindField("position") ? view : ValueView();
}

void SetOwnKey(SceneObject& object, std::string_view key, const Json& value) {
    if (key == "tag") object.SetTag(value.Text());
    if (key == "layer") object.SetLayer(LayerOf(value));
    if (key == "active") object.SetActive(value.Flag());
    if (key == "rotation") object.SetLocalAngles(FromJson<Vec3>(value));
    if (key == "scale") object.SetLocalScale(FromJson<Vec3>(value));
    if (key == "position") {
        const ValueView keeper = KeeperOfPosition(object);
        keeper ? ReadJsonMember(keeper, key, value) : object.SetLocalPosition(FromJson<Vec3>(value));
    }
}

// Creates all objects and components before reading the first field, because a field may name any of them.
class TreeBuilder {
public:
    DetachedTree Build(const ObjectPlan& plan) {
        DetachedTree tree = SceneObject::MakeDetached(plan.name);
        roots_.push_back(tree.get());
        Furnish(*tree, plan);
        return tree;
    }

    void FillFields() const {
        for (const Made& made : made_) {
            for (const FieldPlan& field : made.plan.fields) Fill(made, field);
        }
        // The hooks wait for the fields of all components in all trees, so a hook can already see
        // the values of other components. They also run for components with faulty fields.
        for (const Made& made : made_) {
            Try(made.plan.file, made.component.GetObject(), "", [&] { made.type.RunAfterReading(dynamic_cast<void*>(&made.component)); });
        }
    }

private:
    struct Made {
        Component& component;
        const ClassType& type;
        const ComponentPlan& plan;
    };

    static void Complain(std::string_view file, const SceneObject& object, std::string_view problem) {
        The<Assets>().Complain(file, Format("{0}: {1}", object.Path(), problem));
    }

    // Setters may throw any exception, which is logged here.
    static void Try(std::string_view file, const SceneObject& object, std::string_view key, FunctionRef<void()> read) {
        try {
            read();
        } catch (const std::exception& error) {
            Complain(file, object, Format(key.empty() ? "{1}" : "{0}: {1}", key, error.what()));
        }
    }

    // Components come first, because SetOwnKey can pass a position to the component that keeps it
    // only once that component is attached.
    void Furnish(SceneObject& object, const ObjectPlan& plan) {
        for (const ComponentPlan& component : plan.components) Try(component.file, object, "", [&] { Attach(object, component); });
        for (const FieldPlan& key : plan.own) Try(key.file, object, key.name, [&] { SetOwnKey(object, key.name, key.value); });
        for (const ObjectPlan& child : plan.children) Furnish(SceneObject::Make(child.name, &object), child);
    }

    void Attach(SceneObject& object, const ComponentPlan& plan) {
        const std::string_view name = plan.ClassName();
        const ClassType* type = ClassType::Find(name);
        if (!type || !type->GetComponentMaker()) throw JsonError(Format("there is no component \"{0}\"", name));
        Component* brought = BroughtByAnother(object, *type);
        // Recorded in either case, so the plan's fields reach the component and the next entry of
        // the same class doesn't claim it again. With "Lamp" and "Lamp:2" planned and one Lamp
        // brought along, the first entry takes that one and the second creates another.
        made_.push_back({brought ? *brought : object.Attach(type->GetComponentMaker()()), *type, plan});
    }

    // A component may add others that it needs when it is attached. A template that names such a component means that one.
    Component* BroughtByAnother(const SceneObject& object, const ClassType& type) const {
        for (const auto& component : object.Components()) {
            const auto isPlanned = [&](const Made& made) { return &made.component == component.get(); };
            if (component->Kind().type == *type.id && std::ranges::none_of(made_, isPlanned)) return component.get();
        }
        return nullptr;
    }

    void Fill(const Made& made, const FieldPlan& field) const {
        const SceneObject& object = made.component.GetObject();
        const SceneObject* start = &object;
        // Parent isn't checked for null, so levelsUp must not exceed the object's depth in its
        // tree. A value of 2 starts paths at the parent's parent.
        for (int level = 0; level < field.levelsUp; ++level) start = start->Parent();
        TreeLinks links(roots_, *start);

        std::vector<std::string> problems;
        Try(field.file, object, made.type.Name() + "." + field.name, [&] {
            // A component can be enabled or disabled without declaring a field for it, but a
            // class's own field of that name takes precedence.
            if (field.name == "enabled" && !made.type.FindField("enabled")) return made.component.SetEnabled(field.value.Flag());
            ReadJsonMember(ViewOf(made.component), field.name, field.value, {.problems = &problems, .links = &links});
        });
        for (const std::string& problem : problems) Complain(field.file, object, problem);
    }

    std::vector<SceneObject*> roots_;
    std::vector<Made> made_;
};

}  // namespace

std::vector<DetachedTree> BuildTrees(std::span<const ObjectPlan> plans) {
    TreeBuilder builder;
    std::vector<DetachedTree> trees;
    for (const ObjectPlan& plan : plans) trees.push_back(builder.Build(plan));
    builder.FillFields();
    return trees;
}

DetachedTree BuildTree(const ObjectPlan& plan) { return std::move(BuildTrees({&plan, 1}).front()); }

}  // namespace tallivar
