/*
 * Turns the text of templates and scene objects into plans, with includes, overrides and short
 * names already resolved. A Planner reads one file. Plan starts from the included template's plan,
 * if there is one, which a further Planner makes, and LayOver puts the object's own keys on top.
 * SetKey stores a value or hands a short name to SetTarget, which walks to the inner object and
 * calls SetKey again. Faults in single keys become complaints, and the rest of the object is still
 * read.
 */
#include "engine/assets/templates/ObjectPlan.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <iterator>
#include <span>

#include "engine/assets/Assets.h"
#include "engine/assets/ShortName.h"
#include "engine/assets/Template.h"
#include "engine/core/FunctionRef.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

// The keys "name", "children", "include" and "gives" aren't here, because Plan and LayOver handle
// them before SetKey is reached.
constexpr std::string_view ownKeys[] = {"tag", "layer", "active", "position", "rotation", "scale"};

// True for "Lamp" and "Lamp:2", false for "anchor". The cast is needed because std::isupper is
// undefined for negative char values.
bool IsComponentKey(std::string_view key) { return !key.empty() && std::isupper(static_cast<unsigned char>(key[0])); }

// Adds a field. Records with the same key are merged by reading one after the other; any other value replaces the earlier one.
void Put(std::vector<FieldPlan>& fields, FieldPlan field) {
    // After {"size": 1}, the record {"colour": "red"} is kept beside it, so both fields take
    // effect. The number 5 would remove both. A record with "is" chooses its class anew, so it
    // also starts afresh.
    if (!field.value.IsRecord() || field.value.Find("is")) {
        std::erase_if(fields, [&](const FieldPlan& earlier) { return earlier.name == field.name; });
    }
    fields.push_back(std::move(field));
}

// An object in a plan, and its depth below the object whose text is being read.
struct Spot {
    // A reference into a list of children, so a Spot mustn't be used after that list has grown.
    ObjectPlan& object;
    int depth = 0;
};

// The nearest object with that name: children first, then further down.
Spot Below(Spot from, std::string_view name) {
    // The vector serves as the queue of a breadth-first search, so a direct child is found before
    // a grandchild of the same name. The loop uses an index and copies each Spot, because
    // push_back may move the elements.
    std::vector<Spot> open = {from};
    for (std::size_t next = 0; next < open.size(); ++next) {
        const Spot spot = open[next];
        for (ObjectPlan& child : spot.object.children) {
            open.push_back({child, spot.depth + 1});
            if (child.name == name) return open.back();
        }
    }
    throw JsonError(Format("there is no child \"{0}\"", name));
}

// Each part of the path is searched from the object that the previous part found. "Head/Label"
// finds Head below the start, then Label below Head.
Spot Along(Spot from, std::string_view path) {
    if (path.empty() || path == ".") return from;
    const std::size_t slash = path.find('/');
    return Along(Below(from, path.substr(0, slash)), slash == path.npos ? "" : path.substr(slash + 1));
}

// Looks only at direct children and takes the first match. The pointer is valid until the parent's
// list of children changes.
ObjectPlan* ChildNamed(ObjectPlan& parent, const Json& name) {
    const auto found = name.IsText() ? std::ranges::find(parent.children, name.Text(), &ObjectPlan::name) : parent.children.end();
    return found == parent.children.end() ? nullptr : &*found;
}

// Follows "children" through nested templates. If a window gives it to Panel, and Panel gives it
// to List, new children go to List. A target of the same depth is the object itself and ends the
// recursion, and every other step leads deeper.
Spot PlaceForChildren(Spot spot) {
    const Json* body = spot.object.gives.Find("children");
    if (!body) return spot;
    const Spot inner = Along(spot, body->Text());
    return inner.depth == spot.depth ? spot : PlaceForChildren(inner);
}

// Reads the text of one file.
class Planner {
public:
    Planner(std::string_view file, const Planner* includer) : file_(file), includer_(includer) {}

    ObjectPlan PlanRoot(const Json& json) {
        if (!json.IsRecord()) json.Expected("a record");
        // The file props/QuayLamp.json gives the name "QuayLamp" to a root that has none.
        return Plan(json, "", std::filesystem::path(file_).stem().string());
    }

    // The name is the object's own, else nameIfNone, else that of the included template, else
    // "Object".
    ObjectPlan Plan(const Json& json, const std::string& parentPath, const std::string& nameIfNone = "") {
        std::string name = json["name"].IsText() ? json["name"].Text() : nameIfNone;
        ObjectPlan plan{.name = "Object"};
        if (const Json* include = json.Find("include")) {
            // Set in advance: a successful include replaces the whole plan and with it this mark.
            // If it fails, the mark stays, and the object's own keys are still laid over the empty
            // plan.
            plan.lacksInclude = true;
            Try(parentPath + (name.empty() ? plan.name : name), [&] { plan = Included(include->Text()); });
        }
        if (!name.empty()) plan.name = std::move(name);
        LayOver(plan, json, parentPath + plan.name);
        return plan;
    }

private:
    // Ends the current step on a JsonError and lets the caller continue with the next one.
    void Try(const std::string& path, FunctionRef<void()> read) const {
        try {
            read();
        } catch (const JsonError& error) {
            The<Assets>().Complain(file_, Format("{0}: {1}", path, error.what()));
        }
    }

    ObjectPlan Included(const std::string& name) const {
        const AssetFile* file = The<Assets>().Files().At(typeid(Template), name);
        if (!file) throw JsonError(Format("there is no template \"{0}\" to include", name));
        // Goes through the files that are being read at the moment. If A includes B and B includes
        // A, the Planner of B finds A here and throws, which stops endless recursion.
        for (const Planner* outer = this; outer; outer = outer->includer_) {
            if (outer->file_ == file->pathInRoot) throw JsonError(Format("\"{0}\" would include itself", name));
        }
        try {
            return Planner(file->pathInRoot, this).PlanRoot(Json::Parse(file->ReadBytes()));
        } catch (const std::runtime_error& error) {
            // Failures to read or parse become a JsonError, because Try catches nothing else. The
            // complaint then appears under the file that has the include.
            throw JsonError(Format("\"{0}\" can't be included: {1}", name, error.what()));
        }
    }

    // Reads the template's own keys before its short names, because those are only for templates that include it.
    void LayOver(ObjectPlan& plan, const Json& json, const std::string& path) {
        if (!json.IsRecord()) return Try(path, [&] { json.Expected("a record"); });
        for (const JsonMember& member : json.Members()) {
            if (member.key == "include" || member.key == "gives") continue;
            // Each key has its own Try, so a faulty one doesn't stop those after it.
            Try(path, [&] {
                if (member.key == "name") {
                    plan.name = member.value.Text();
                } else if (member.key == "children") {
                    AddChildren(plan, member.value.Items(), path);
                } else {
                    SetKey({plan}, member.key, member.value);
                }
            });
        }
        if (const Json* gives = json.Find("gives")) Try(path, [&] { AddGives(plan, *gives); });
    }

    // Only children from an included template can be overridden: two new children may have the same name.
    void AddChildren(ObjectPlan& plan, const std::vector<Json>& children, const std::string& path) {
        const auto body = [&]() -> ObjectPlan& { return PlaceForChildren({plan}).object; };  // adding children above may move it
        std::vector<ObjectPlan> added;
        for (const Json& child : children) {
            ObjectPlan* known = ChildNamed(body(), child["name"]);
            // The children's place may be an inner object such as Body. This second search still
            // lets a template's direct children be overridden by name.
            if (!known) known = ChildNamed(plan, child["name"]);
            // A child with its own include is added even if the name is known, because it starts
            // from another template.
            if (known && !child.Find("include")) {
                LayOver(*known, child, path + "/" + known->name);
            } else {
                added.push_back(Plan(child, path + "/"));
            }
        }
        std::ranges::move(added, std::back_inserter(body().children));
    }

    void AddGives(ObjectPlan& plan, const Json& gives) {
        for (const auto& [key, targets] : gives.Members()) {
            for (const Json& target : TargetsOf(targets)) {
                const std::string& text = target.Text();
                // Only checks that the path exists, so a wrong one is reported in the template
                // that defines it and not where it is used. For "Head/Label.text" the path is
                // "Head", and for "Picture.look" it is empty, the object itself. The exception
                // also skips the remaining short names.
                Along({plan}, key == "children" ? text : text.substr(0, text.rfind('/') == text.npos ? 0 : text.rfind('/')));
            }
            plan.gives.Set(key, targets);
        }
    }

    // A single target is treated as a list of one. The span refers to the argument, which must
    // outlive it.
    static std::span<const Json> TargetsOf(const Json& given) { return given.IsList() ? std::span(given.Items()) : std::span(&given, 1); }

    // The order of the cases decides what a key means: names from "gives" come before the object's
    // own keys, so a template can redirect "position" to an inner part. Global short names come
    // last.
    void SetKey(Spot spot, std::string_view key, const Json& value, bool mayBeGiven = true) {
        if (IsComponentKey(key)) {
            if (!value.IsRecord()) value.Expected(Format("the fields of {0}", key));
            ComponentPlan& component = ComponentOf(spot.object, key);
            // The depth is stored with the field because paths in its value start at the object
            // where they were written, which may be further up.
            for (const JsonMember& field : value.Members()) Put(component.fields, {field.key, field.value, file_, spot.depth});
        } else if (const Json* given = mayBeGiven ? spot.object.gives.Find(key) : nullptr) {
            for (const Json& target : TargetsOf(*given)) SetTarget(spot, target.Text(), value);
        } else if (std::ranges::count(ownKeys, key) > 0) {
            Put(spot.object.own, {std::string(key), value, file_});
        } else if (const std::string_view target = ShortName::TargetOf(key); !target.empty()) {
            SetTarget(spot, target, value);
        } else {
            throw JsonError(Format("there is no key \"{0}\"", key));
        }
    }

    // Parses targets such as "Head/Label.text", "Label.style.size" and "Head/size". A short name whose target is the same key of its own
    // object means the original key.
    void SetTarget(Spot from, std::string_view target, Json value) {
        const std::size_t slash = target.rfind('/');
        const Spot spot = Along(from, slash == target.npos ? "" : target.substr(0, slash));
        // Without a slash, npos + 1 wraps to 0, and the whole target is the key.
        std::string_view key = target.substr(slash + 1);
        // Wraps the value from the inside out. For "Label.style.size" and 12, it becomes {"size":
        // 12}, then {"style": {"size": 12}}, and the key that remains is "Label".
        for (std::size_t dot; (dot = key.rfind('.')) != key.npos; key = key.substr(0, dot)) {
            Json around;
            around.Set(key.substr(dot + 1), std::move(value));
            value = std::move(around);
        }
        // Given names apply again only if the path led deeper. A name that points back to its own
        // object would otherwise be looked up forever.
        SetKey(spot, key, value, spot.depth > from.depth);
    }

    // An override finds the component by its full key and leaves its place in the order unchanged,
    // while a new one goes to the end. The reference is valid until another component is added.
    ComponentPlan& ComponentOf(ObjectPlan& object, std::string_view key) const {
        const auto found = std::ranges::find(object.components, key, &ComponentPlan::key);
        return found != object.components.end() ? *found : object.components.emplace_back(ComponentPlan{std::string(key), file_});
    }

    std::string_view file_;
    // Null for the file that was read first. Otherwise this is the Planner waiting in Included, so
    // it outlives this one.
    const Planner* includer_;
};

}  // namespace

ObjectPlan PlanTemplate(const Json& json, std::string_view file) { return Planner(file, nullptr).PlanRoot(json); }
// A scene file holds many objects, so its name isn't used for those without one.
ObjectPlan PlanSceneObject(const Json& json, std::string_view file) { return Planner(file, nullptr).Plan(json, ""); }

}  // namespace tallivar
