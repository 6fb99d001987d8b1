/*
 * Translates the paths and listeners in JSON into live objects, components and event calls, and
 * back, relative to one start object. Reading goes through ComponentAt to ObjectAt, which follows
 * a path step by step. Writing goes through PathToComponent to PathToObject, which builds such a
 * path. Both directions number components with the same kind of test, so "Flame:2" counts the same
 * components when read as when written.
 */
#include "engine/assets/templates/TreeLinks.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/Arguments.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"

namespace tallivar {
namespace {

// For example { "call": "Ring", "with": 2 }
class OperationCall final : public WrittenCall {
public:
    // The arguments are converted once, here, and reused by each Call. The JSON is kept beside
    // them so that WriteListeners can write it again.
    OperationCall(const NamedOperation& operation, const Json& with) : operation(operation), with(with), arguments_(operation) {
        arguments_.Read(with);
    }

    void Call(Object& target) const override { operation.Call(dynamic_cast<void*>(&target), arguments_.Addresses()); }

    const NamedOperation& operation;
    const Json with;

private:
    Arguments arguments_;
};

const NamedOperation* OperationOf(const Component& component, std::string_view name) {
    const ClassType* type = ClassType::Find(typeid(component));
    return type ? type->FindOperation(name) : nullptr;
}

// Splits "Flame:2" into "Flame" and 2.
std::pair<std::string_view, int> SplitNumber(std::string_view path) {
    // Without a number after the last colon, the whole path stays and the number is 1. In ":2" the
    // path is empty, which ObjectAt takes as the start object.
    const std::size_t colon = path.rfind(':');
    const std::optional<int> number = colon == path.npos ? std::nullopt : ParseNumber<int>(path.substr(colon + 1));
    if (!number) return {path, 1};
    return {path.substr(0, colon), *number};
}

}  // namespace

Object& TreeLinks::FindObject(std::string_view path, const std::type_info& kind) {
    // A kind that SceneObject itself satisfies, such as the base class Object, yields the object
    // and not one of its components.
    if (IsKindOf(typeid(SceneObject), kind)) return ObjectAt(path);
    Component* found = ComponentAt(path, [&](const Component& component) { return IsKindOf(typeid(component), kind); });
    if (!found) throw JsonError(Format("there is no {0} at \"{1}\"", NameOf(kind), path));
    return *found;
}

void TreeLinks::ReadListeners(ValueView event, const Json& listeners) {
    for (const Json& listener : listeners.Items()) {
        const auto isKnown = [](const JsonMember& member) { return member.key == "on" || member.key == "call" || member.key == "with"; };
        if (!listener["call"].IsText() || !std::ranges::all_of(listener.Members(), isKnown))
            listener.Expected(R"("on", "call" and "with")");

        const std::string path = listener.Find("on") ? listener["on"].Text() : ".";
        const std::string& name = listener["call"].Text();
        // The number in the path counts just the components that have this operation, so looking
        // the operation up again below can't give null.
        Component* target = ComponentAt(path, [&](const Component& component) { return OperationOf(component, name) != nullptr; });
        if (!target) throw JsonError(Format("there is no operation \"{0}\" at \"{1}\"", name, path));
        static_cast<EventBase*>(event.address)
            ->AddWritten({target, std::make_shared<OperationCall>(*OperationOf(*target, name), listener["with"])});
    }
}

Json TreeLinks::PathTo(const Object& target, const std::type_info& kind) {
    if (const auto* object = dynamic_cast<const SceneObject*>(&target)) return PathToObject(*object);
    const auto* component = dynamic_cast<const Component*>(&target);
    return component ? PathToComponent(*component, [&](const Component& other) { return IsKindOf(typeid(other), kind); }) : Json();
}

Json TreeLinks::WriteListeners(ValueView event) {
    Json listeners = Json::List();
    for (const EventBase::Written& written : static_cast<const EventBase*>(event.address)->AllWritten()) {
        const auto* call = dynamic_cast<const OperationCall*>(written.call.get());
        const auto* target = dynamic_cast<const Component*>(written.target.Get());
        if (!call || !target) continue;
        const Json path =
            PathToComponent(*target, [&](const Component& other) { return OperationOf(other, call->operation.name) != nullptr; });
        if (path.IsNull()) continue;

        Json& listener = listeners.Add(Json::Record());
        listener.Set("on", path);
        listener.Set("call", call->operation.name);
        if (!call->with.IsNull()) listener.Set("with", call->with);
    }
    return listeners;
}

const SceneObject* TreeLinks::ParentOf(const SceneObject& object) const {
    // The roots are checked first, so a root that hangs below another object still counts as the
    // top.
    return std::ranges::count(roots_, &object) > 0 ? nullptr : object.Parent();
}

const SceneObject* TreeLinks::NearestBelow(const SceneObject* object, std::string_view name) const {
    const std::span<SceneObject* const> children = object ? object->Children() : roots_;
    std::vector<const SceneObject*> open(children.begin(), children.end());
    // A breadth-first search: a child named "Flame" wins over a grandchild of that name, even one
    // under an earlier child. The index stays valid when the list grows.
    for (std::size_t next = 0; next < open.size(); ++next) {
        const SceneObject& candidate = *open[next];
        if (candidate.Name() == name) return &candidate;
        open.insert(open.end(), candidate.Children().begin(), candidate.Children().end());
    }
    return nullptr;
}

SceneObject& TreeLinks::ObjectAt(std::string_view path) const {
    const SceneObject* at = &start_;
    // A null "at" is a valid stop above the roots, from which a name can lead down into another
    // root, so failure needs its own flag. From a root, ".." gets there, and a second ".." is
    // lost.
    bool lost = false;
    for (std::size_t begin = 0; begin < path.size() && !lost;) {
        const std::string_view name = path.substr(begin, path.find('/', begin) - begin);
        begin += name.size() + 1;
        if (name == "..") {
            lost = !at;
            at = at ? ParentOf(*at) : nullptr;
        } else if (name != ".") {
            at = NearestBelow(at, name);
            lost = !at;
        }
    }
    if (!at) throw JsonError(Format("there is no object \"{0}\"", path));
    return const_cast<SceneObject&>(*at);
}

Component* TreeLinks::ComponentAt(std::string_view path, Fits fits) const {
    auto [objectPath, number] = SplitNumber(path);
    for (const auto& component : ObjectAt(objectPath).Components()) {
        if (fits(*component) && --number == 0) return component.get();
    }
    return nullptr;
}

Json TreeLinks::PathToObject(const SceneObject& target) const {
    std::string path;
    const SceneObject* common = &start_;
    // Climbs from the start until the target lies within the object reached. If even the root
    // doesn't contain it, the result is null.
    for (; common && !target.IsWithin(*common); common = ParentOf(*common)) path += "../";
    if (!common) return {};

    const std::size_t stepsUp = path.size();
    // Each name goes in front of those already added, because the walk runs from the target
    // upwards. After one step up, "Wick" and then its parent "Flame" turn "../" into "../Wick/"
    // and "../Flame/Wick/"; the last slash is cut off below.
    for (const SceneObject* at = &target; at != common; at = at->Parent()) path.insert(stepsUp, at->Name() + "/");
    return path.empty() ? "." : path.substr(0, path.size() - 1);
}

Json TreeLinks::PathToComponent(const Component& target, Fits fits) const {
    const Json path = PathToObject(target.GetObject());
    int number = 1;
    for (const auto& component : target.GetObject().Components()) {
        if (component.get() == &target) break;
        if (fits(*component)) ++number;
    }
    // The first fitting component needs no number, as SplitNumber assumes 1. The third one at the
    // start object becomes ".:3".
    return path.IsNull() || number == 1 ? path : Json(Format("{0}:{1}", path.Text(), number));
}

}  // namespace tallivar
