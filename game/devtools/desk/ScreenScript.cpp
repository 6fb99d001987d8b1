/*
 * Writes the C++ source of a screen or component from the objects below a root. The constructor
 * collects the controls as nodes, and `AddNode` adds other components by path. `Add` settles each
 * node's name once, and the field, the handler and the binding are all derived from it, so they
 * agree in the generated text. `Write` then fills one of two templates. The order of `nodes_` is
 * also the order of the fields and of the controls in the focus page.
 */
#include "game/devtools/desk/ScreenScript.h"

#include <cctype>

#include "engine/core/TypeName.h"
#include "game/common/SceneObjects.h"
#include "game/common/text/Substrings.h"

namespace tallivar {
namespace {

// Changes "Button-close" to "ButtonClose".
std::string Capitalised(std::string_view name) {
    std::string letters;
    // True at the start and after each character that is dropped. "my_button 2" becomes
    // "MyButton2", and letters within a word keep their case.
    bool beginsWord = true;
    for (const unsigned char letter : name) {
        if (std::isalnum(letter)) letters += static_cast<char>(beginsWord ? std::toupper(letter) : letter);
        beginsWord = !std::isalnum(letter);
    }
    return letters;
}

std::string ToVariable(std::string_view name) {
    std::string letters = Capitalised(name);
    // Only the first letter changes: "Button-close" becomes "buttonClose".
    if (!letters.empty()) letters[0] = static_cast<char>(std::tolower(letters[0]));
    return letters;
}

// False for a name without letters, one that begins with a digit, and C++ keywords that a button may be called.
bool MakesAVariable(std::string_view name) {
    constexpr std::string_view taken[] = {"auto",   "break", "case",   "class", "continue", "default", "delete",  "do",
                                          "export", "float", "friend", "long",  "new",      "private", "public",  "register",
                                          "return", "short", "switch", "try",   "true",     "false",   "template"};
    // The finished variable is checked, not the name, so "New" is refused as well because it would
    // become `new`.
    const std::string variable = ToVariable(name);
    return !variable.empty() && std::isalpha(variable.front()) && std::ranges::count(taken, variable) == 0;
}

}  // namespace

// How the generated code listens to a class of control: the event's name, and the parameter that
// the handler must accept to match it.
struct ScreenScript::Control {
    std::string_view className, event, parameter;
};

const ScreenScript::Control* ScreenScript::ControlOf(const Component& component) {
    static constexpr Control controls[] = {{"Button", "clicked", ""},
                                           {"Toggle", "changed", "bool value"},
                                           {"Slider", "changed", "float value"},
                                           {"Dropdown", "changed", "int value"},
                                           {"InputField", "changed", "const std::string& value"}};
    // Compares the name of the object's exact class, so a class derived from Button isn't found
    // and gives null.
    const auto found = std::ranges::find(controls, NameOf(typeid(component)), &Control::className);
    return found == std::end(controls) ? nullptr : found;
}

std::string ScreenScript::ToPrivateVariable(std::string_view name) { return name.empty() ? "" : ToVariable(name) + "_"; }

std::string ScreenScript::Node::Handler() const { return "On" + name + "Handle"; }

// Searches the capitalised name, so an object called "btn-close" counts too.
bool ScreenScript::Node::Closes() const { return className == "Button" && name.find("Close") != std::string::npos; }

ScreenScript::ScreenScript(const SceneObject& root, Style style) : root_(root), style_(style) { AddControlsBelow(root); }

// Goes through the objects depth first. It doesn't look below a control, so parts of a control,
// such as a slider inside a dropdown, get no fields of their own. From an object with several
// controls only the first is taken.
void ScreenScript::AddControlsBelow(const SceneObject& parent) {
    for (const SceneObject* child : parent.Children()) {
        const auto control = std::ranges::find_if(child->Components(), [](const auto& component) { return ControlOf(*component); });
        if (control == child->Components().end()) {
            AddControlsBelow(*child);
        } else {
            Add(**control);
        }
    }
}

// Expects a path below the root, a colon and a class, such as "Panel/Title:Text". The text is
// split at the last colon. The component needn't be a control. A missing object and a missing
// component throw the same error.
void ScreenScript::AddNode(std::string_view pathAndClass) {
    if (const SceneObject* object = root_.Child(GetRemoveLastIndexOf(pathAndClass, ':'))) {
        for (const Component* component : object->GetAll<Component>()) {
            if (NameOf(typeid(*component)) == GetRemoveLastPreLastIndexOf(pathAndClass, ":")) return Add(*component);
        }
    }
    throw std::invalid_argument(Format("{0} has no {1}", root_.Name(), pathAndClass));
}

void ScreenScript::Add(const Component& component) {
    Node node{Capitalised(component.ObjectName()), NameOf(typeid(component)), GetUIHierarchy(&component.GetObject(), &root_),
              ControlOf(component)};
    // A Button called "2x" becomes "Button2x", and one without usable letters becomes "Button".
    if (!MakesAVariable(node.name)) node.name = node.className + node.name;
    // If the name is already used, the parent's name is added before it, and so on.
    for (const SceneObject* above = component.GetObject().Parent(); std::ranges::count(nodes_, node.name, &Node::name) > 0;) {
        // If "Ok" is taken, an "ok" below "bag" becomes "BagOk". Without a usable parent the class
        // is appended instead, as in "OkButton". Both make the name longer in each round, so the
        // loop ends at a free one.
        node.name = above && MakesAVariable(above->Name()) ? Capitalised(above->Name()) + node.name : node.name + node.className;
        if (above) above = above->Parent();
    }
    nodes_.push_back(std::move(node));
}

std::string ScreenScript::FieldOf(const Node& node) const {
    // The fields of a screen are private and end with an underscore. Those of a component are
    // public and have none.
    return style_ == Style::Screen ? ToPrivateVariable(node.name) : ToVariable(node.name);
}

std::string ScreenScript::Bindings(std::string_view className) const {
    std::string lines;
    for (const Node& node : nodes_) {
        // A screen finds its components by path when it is initialised. A component needs no such
        // line, as its references are listed in `Describe`.
        if (style_ == Style::Screen) lines += Format("    {0} = GetComponent<{1}>(\"{2}\");\n", FieldOf(node), node.className, node.path);
        if (!node.control) continue;
        // Only buttons of a screen use `Bind`. Its lambda takes no argument, which suits the
        // handler of a button but not those with a value.
        const bool isBound = style_ == Style::Screen && node.className == "Button";
        lines += isBound ? Format("    Bind({0}, [this] {{ {1}(); }});\n", FieldOf(node), node.Handler())
                         : Format("    {0}->{1}.Add(this, &{2}::{3});\n", FieldOf(node), node.control->event, className, node.Handler());
    }
    return lines;
}

std::string ScreenScript::Controls() const {
    std::string names;
    for (const Node& node : nodes_) {
        if (node.control) names.append(names.empty() ? "" : ", ").append(FieldOf(node)).append(".Get()");
    }
    return names;
}

// The first confirm in a new window shouldn't close it, so another control comes first if there is one.
std::string ScreenScript::Entry() const {
    const Node* entry = nullptr;
    for (const Node& node : nodes_) {
        // The first control is taken, and replaced once if it closes the window and a later one
        // doesn't. "Close, Ok, Help" gives Ok. If all of them close it, the first remains.
        if (node.control && (!entry || (entry->Closes() && !node.Closes()))) entry = &node;
    }
    return entry ? FieldOf(*entry) + ".Get()" : "nullptr";
}

std::string ScreenScript::Description(std::string_view className) const {
    std::string lines;
    // The member's name is also its key, so renaming an object changes the key in newly generated
    // code.
    for (const Node& node : nodes_) lines += Format("    f(\"{0}\", &{1}::{0});\n", FieldOf(node), className);
    return Format("void {0}::Describe(Fields<{0}>& f) {{\n{1}}}\nREGISTER({0});\n\n", className, lines);
}

std::set<std::string> ScreenScript::UsedClasses() const {
    std::set<std::string> classes{"Component", "Fields"};
    // Replaces the two classes above, which only a component needs. The set then merges classes
    // that are used by several nodes.
    if (style_ == Style::Screen) classes = {"Visitor", "LogicManager", "NamedScreens", "HubWindowBase"};
    for (const Node& node : nodes_) classes.insert(node.className);
    return classes;
}

std::string ScreenScript::Write(std::string_view className) const {
    // `Format` turns doubled braces into single ones. The numbers are the class, handlers, fields,
    // bindings, description, controls and entry, in the order of the arguments below, and must be
    // changed together with them. {4} is absent because a screen has no `Describe`.
    constexpr std::string_view screen = R"(class {0} : public HubWindowBase {{
public:
    static auto Instance() {{ return Visitor::Logic()->Singleton<{0}>("{0}"); }}

private:
    void OnInitialize() override;
    FocusPage Page() const override;
{1}
{2}}};
REGISTER_SCREEN({0});

void {0}::OnInitialize() {{
{3}}}

// The order in which keys and gamepads go through the window
FocusPage {0}::Page() const {{
    const std::vector<Selectable*> controls = {{{5}}};
    FocusPage page;
    page.AddColumn(controls, {{}});
    page.entry = {6};
    return page;
}}
)";
    // Uses the same numbers, but not {5} and {6}, as a component has no focus page. The fields
    // come before the handlers here because they are public.
    constexpr std::string_view component = R"(class {0} : public Component {{
public:
{2}
    void OnCreated() override;
    static void Describe(Fields<{0}>& f);

private:
{1}}};

{4}void {0}::OnCreated() {{
{3}}}
)";

    std::string fields, handlers, bodies;
    for (const Node& node : nodes_) {
        fields += Format("    Ref<{0}> {1};\n", node.className, FieldOf(node));
        if (!node.control) continue;
        handlers += Format("    void {0}({1});\n", node.Handler(), node.control->parameter);
        // Only the closing buttons of a screen get a body. The other handlers are left empty, to
        // be filled in by hand.
        const std::string_view body = style_ == Style::Screen && node.Closes() ? " CloseSelf(); " : "";
        bodies += Format("\nvoid {0}::{1}({2}) {{{3}}}\n", className, node.Handler(), node.control->parameter, body);
    }
    // Both templates get all arguments and use those they name. The bodies are appended after
    // formatting, as their braces are already single and would be misread.
    return Format(style_ == Style::Screen ? screen : component, className, handlers, fields, Bindings(className), Description(className),
                  Controls(), Entry()) +
           bodies;
}

}  // namespace tallivar
