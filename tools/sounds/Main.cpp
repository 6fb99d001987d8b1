// Bakes the game's sounds and music from their recipes, judges them, and shows what they look like.

#include <iostream>
#include <span>

#include "tools/sounds/SoundStudio.h"

namespace tallivar {
namespace {

constexpr const char* usage = R"(sounds bake RECIPE            renders content/sounds/ID.sco or content/music/ID.txt, as the build does
sounds check                  judges all baked sounds: start, end, peak, loudness, seam
sounds show [ID...] OUT.png   draws wave and spectrum; without ids, of all sounds
)";

// Returns whether the command succeeded, which main turns into the exit code. A command that
// doesn't fit prints the usage and fails. For "check", a single fault is enough to fail, without
// an exception.
bool Obey(std::span<const std::string> words) {
    const SoundStudio studio;
    const std::string command = words.empty() ? "" : words.front();
    if (command == "check" && words.size() == 1) return studio.Check(std::cout);
    if (command == "bake" && words.size() == 2) {
        studio.Bake(Recipe::Read(words[1]));
    } else if (command == "show" && words.size() >= 2) {
        // What stands between the command and the picture is the list of ids. "show OUT.png" has
        // two words, so the span is empty, which Show takes as all sounds.
        studio.Show(words.subspan(1, words.size() - 2), words.back());
    } else {
        std::cerr << usage;
        return false;
    }
    return true;
}

}  // namespace
}  // namespace tallivar

int main(int count, char** arguments) {
    try {
        // The temporary vector lives until Obey has returned, so the span into it stays valid.
        return tallivar::Obey(std::vector<std::string>(arguments + 1, arguments + count)) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << "sounds: " << error.what() << '\n';
        return 1;
    }
}
