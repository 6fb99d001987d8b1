// newscreen TEMPLATE [--component] [PATH:Class...]: prints the first draft of the class for a screen's template, with a field and a
// handler for each control in it, and a field for each further part that is named. With --component it is a component for the template's
// root, whose fields the template fills.
#include <iostream>

#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "game/devtools/desk/ScreenScript.h"

namespace tallivar {
namespace {

std::string Draft(std::vector<std::string> words) {
    const bool asComponent = std::erase(words, "--component") > 0;
    if (words.empty()) throw std::runtime_error("Usage: newscreen TEMPLATE [--component] [PATH:Class...]");

    const App app({.withTestScreens = true});
    const AssetRef<Template> screen = The<Assets>().TryLoad<Template>(words.front());
    if (!screen) throw std::runtime_error("There is no template \"" + words.front() + "\".");

    ScreenScript script(screen->Root(), asComponent ? ScreenScript::Style::Component : ScreenScript::Style::Screen);
    for (const std::string& part : std::span(words).subspan(1)) script.AddNode(part);
    return script.Write(screen->Name());
}

}  // namespace
}  // namespace tallivar

int main(int count, char** words) try {
    std::cout << tallivar::Draft({words + 1, words + count});
    return 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
