// Bakes the game's sounds and music from their recipes, judges them, and shows what they look like.

#include <iostream>
#include <span>

#include "tools/sounds/Judge.h"
#include "tools/sounds/OggFile.h"
#include "tools/sounds/Orchestra.h"
#include "tools/sounds/SoundSheet.h"

namespace tallivar {
namespace {

constexpr const char* usage = R"(sounds bake RECIPE            renders content/sounds/ID.sco or content/music/ID.txt, as the build does
sounds check                  judges all baked sounds: start, end, peak, loudness, seam
sounds show [ID...] OUT.png   draws wave and spectrum; without ids, of all sounds
)";

// Like every program of ours, this one finds its files beside itself.
struct SoundFolders {
    std::filesystem::path home = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::filesystem::path content = home / "content";
    std::filesystem::path baked = home / "baked/sounds";
};

void Bake(const SoundFolders& folders, const Recipe& recipe) {
    std::filesystem::create_directories(folders.baked);
    // The first take is written last: it is the file by which the build knows that the work is done.
    for (int take = recipe.takes - 1; take >= 0; --take)
        WriteOgg(folders.baked / recipe.FileOf(take), Perform(recipe, take, folders.content / "sounds/instruments.orc"));
}

bool Check(const SoundFolders& folders) {
    int files = 0, faults = 0;
    for (const Recipe& recipe : Recipe::ReadAll(folders.content)) {
        for (int take = 0; take < recipe.takes; ++take, ++files) {
            for (const std::string& fault : FaultsOf(ReadOgg(folders.baked / recipe.FileOf(take)), recipe)) {
                std::cout << recipe.FileOf(take) << ": " << fault << '\n';
                ++faults;
            }
        }
    }
    std::cout << files << " files, " << faults << " faults\n";
    return files > 0 && faults == 0;
}

void Show(const SoundFolders& folders, std::span<const std::string> ids, const std::filesystem::path& picture) {
    std::vector<std::filesystem::path> files;
    for (const std::string& id : ids) files.push_back(folders.baked / (id + ".ogg"));
    if (ids.empty())
        for (const Recipe& recipe : Recipe::ReadAll(folders.content)) files.push_back(folders.baked / recipe.FileOf(0));
    DrawSoundSheet(files, picture);
}

bool Obey(std::span<const std::string> words) {
    const SoundFolders folders;
    const std::string command = words.empty() ? "" : words.front();
    if (command == "check" && words.size() == 1) return Check(folders);
    if (command == "bake" && words.size() == 2) {
        Bake(folders, Recipe::Read(words[1]));
    } else if (command == "show" && words.size() >= 2) {
        Show(folders, words.subspan(1, words.size() - 2), words.back());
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
        return tallivar::Obey(std::vector<std::string>(arguments + 1, arguments + count)) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << "sounds: " << error.what() << '\n';
        return 1;
    }
}
