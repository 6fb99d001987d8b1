/*
 * Connects the steps of the work for each command. Bake performs and encodes a recipe's takes,
 * Check decodes the baked files and has them judged against their recipes, and Show collects files
 * for the sheet. Check and Show read what Bake has left in the baked folder.
 */
#include "tools/sounds/SoundStudio.h"

#include <ostream>

#include "tools/sounds/Judge.h"
#include "tools/sounds/OggFile.h"
#include "tools/sounds/Orchestra.h"
#include "tools/sounds/SoundSheet.h"

namespace tallivar {

void SoundStudio::Bake(const Recipe& recipe) const {
    std::filesystem::create_directories(baked);
    // The first take is written last: it is the file by which the build knows that the work is done.
    for (int take = recipe.takes - 1; take >= 0; --take)
        WriteOgg(baked / recipe.FileOf(take), Perform(recipe, take, content / "sounds/instruments.orc"));
}

bool SoundStudio::Check(std::ostream& report) const {
    int files = 0, faults = 0;
    for (const Recipe& recipe : Recipe::ReadAll(content)) {
        for (int take = 0; take < recipe.takes; ++take, ++files) {
            // A file that can't be read ends the whole check with ReadOgg's exception, without a
            // summary.
            for (const std::string& fault : FaultsOf(ReadOgg(baked / recipe.FileOf(take)), recipe)) {
                report << recipe.FileOf(take) << ": " << fault << '\n';
                ++faults;
            }
        }
    }
    report << files << " files, " << faults << " faults\n";
    // Without any recipe nothing was judged, and that doesn't count as a success.
    return files > 0 && faults == 0;
}

void SoundStudio::Show(std::span<const std::string> ids, const std::filesystem::path& picture) const {
    std::vector<std::filesystem::path> files;
    // An id is used as a file name, so "ID_2" shows the second take.
    for (const std::string& id : ids) files.push_back(baked / (id + ".ogg"));
    if (ids.empty())
        for (const Recipe& recipe : Recipe::ReadAll(content)) files.push_back(baked / recipe.FileOf(0));
    DrawSoundSheet(files, picture);
}

}  // namespace tallivar
