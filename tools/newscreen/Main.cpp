// newscreen TEMPLATE [--component] [PATH:Class...]: prints the first draft of the source file for a screen's template, with a field and a
// handler for each control in it, and a field for each further part that is named. With --component it is a component for the template's
// root, whose fields the template fills.
#include <fstream>
#include <iostream>

#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Folders.h"
#include "engine/core/text/Format.h"
#include "game/devtools/desk/ScreenScript.h"

namespace tallivar {
namespace {

namespace fs = std::filesystem;

// Returns the class that a line of a header defines, or nothing.
std::string_view DefinedIn(std::string_view line) {
    for (const std::string_view keyword : {"class ", "struct "}) {
        if (!line.starts_with(keyword)) continue;
        line.remove_prefix(keyword.size());
        const std::string_view name = line.substr(0, line.find_first_of(" :{;"));
        return line.substr(name.size()) == ";" ? "" : name;
    }
    return {};
}

std::string Includes(const std::set<std::string>& classes) {
    // The build folder holds only a link to the content.
    const fs::path checkout = fs::canonical(ContentFolder()).parent_path();
    std::set<std::string> includes;
    for (const char* folder : {"engine", "game"}) {
        for (const fs::path& file : fs::recursive_directory_iterator(checkout / folder)) {
            if (file.extension() != ".h") continue;
            std::ifstream header(file);
            for (std::string line; std::getline(header, line);) {
                if (classes.contains(std::string(DefinedIn(line))))
                    includes.insert(Format("#include \"{0}\"\n", file.lexically_relative(checkout).string()));
            }
        }
    }
    std::string lines;
    for (const std::string& include : includes) lines += include;
    return lines;
}

std::string Draft(std::vector<std::string> words) {
    const bool asComponent = std::erase(words, "--component") > 0;
    if (words.empty()) throw std::runtime_error("Usage: newscreen TEMPLATE [--component] [PATH:Class...]");

    const App app({.withTestScreens = true});
    const AssetRef<Template> screen = The<Assets>().TryLoad<Template>(words.front());
    if (!screen) throw std::runtime_error("There is no template \"" + words.front() + "\".");

    ScreenScript script(screen->Root(), asComponent ? ScreenScript::Style::Component : ScreenScript::Style::Screen);
    for (const std::string& part : std::span(words).subspan(1)) script.AddNode(part);
    return Includes(script.UsedClasses()) + "\nnamespace tallivar {\n\n" + script.Write(screen->Name()) + "\n}  // namespace tallivar\n";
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
