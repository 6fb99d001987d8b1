#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

class Component;
class SceneObject;

// The first draft of a screen's class, written from its template: a field for each part, and a handler for each control.
class ScreenScript {
public:
    enum class Style {
        Screen,     // private fields, which the screen looks up by path
        Component,  // public described fields, which the template fills
    };

    // It starts with all buttons, toggles, sliders, dropdowns and input fields, but without what they are made of.
    ScreenScript(const SceneObject& root, Style style);
    // Any other part: "Head/Title:Label". Throws std::invalid_argument if there is no such object or component.
    void AddNode(std::string_view pathAndClass);

    std::string Write(std::string_view className) const;

    // "CloseBtn" is the field closeBtn_ or closeBtn, and its handler is OnCloseBtnHandle.
    static std::string ToPrivateVariable(std::string_view name);

private:
    // What a kind of control raises, and with what.
    struct Control;
    struct Node {
        std::string name, className, path;
        const Control* control;

        std::string Handler() const;
    };

    void AddControlsBelow(const SceneObject& parent);
    void Add(const Component& component);
    static const Control* ControlOf(const Component& component);
    std::string FieldOf(const Node& node) const;
    std::string Bindings(std::string_view className) const;
    std::string Description(std::string_view className) const;

    const SceneObject& root_;
    Style style_;
    std::vector<Node> nodes_;
};

}  // namespace tallivar
