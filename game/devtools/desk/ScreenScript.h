#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

class Component;
class SceneObject;

// Writes a first version of a screen's class from its template, with a field for each part and a handler for each control, such as
// closeBtn_ and OnCloseBtnHandle.
class ScreenScript {
public:
    enum class Style {
        Screen,     // a window like those of the square, which finds its parts by path and stores them in private fields
        Component,  // a component, whose parts are public described fields that the template sets
    };

    // Collects all buttons, toggles, sliders, dropdowns and input fields of a screen, but not the controls inside these.
    ScreenScript(const SceneObject& root, Style style);
    // Adds a field for this part of the screen to the written class. The part is given by its path and class: "Head/Title:Label". Throws
    // std::invalid_argument if there is no such object or component.
    void AddNode(std::string_view pathAndClass);

    std::string Write(std::string_view className) const;
    // The classes whose headers the written class needs.
    std::set<std::string> UsedClasses() const;

    // Returns the name of a private field for an object: closeBtn_ for "CloseBtn".
    static std::string ToPrivateVariable(std::string_view name);

private:
    // Information on a kind of control: its event and the event's arguments.
    struct Control;
    struct Node {
        std::string name, className, path;
        const Control* control;

        std::string Handler() const;
        bool Closes() const;
    };

    void AddControlsBelow(const SceneObject& parent);
    void Add(const Component& component);
    static const Control* ControlOf(const Component& component);
    std::string FieldOf(const Node& node) const;
    std::string Bindings(std::string_view className) const;
    std::string Controls() const;
    std::string Entry() const;
    std::string Description(std::string_view className) const;

    const SceneObject& root_;
    Style style_;
    std::vector<Node> nodes_;
};

}  // namespace tallivar
