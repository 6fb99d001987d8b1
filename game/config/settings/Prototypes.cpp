/*
 * Reads the JSON files of a prototype folder and reports their faults to the asset catalogue. Each
 * file passes through the same steps: its id is taken from its name and checked for duplicates,
 * then its content is parsed and handed to the callback. Faults are gathered per file, so one bad
 * file doesn't keep the others from being read.
 */
#include "game/config/settings/Prototypes.h"

#include <optional>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"

namespace tallivar {
namespace {

// Parses the part before the first hyphen: "10-lifebuoy.json" gives 10. Without a hyphen, the
// whole name has to be a number.
std::optional<int> PrototypeIdOf(const AssetFile& file) {
    return ParseNumber<int>(std::string_view(file.name).substr(0, file.name.find('-')));
}

std::vector<const AssetFile*> PrototypeFilesIn(std::string_view folder) {
    std::vector<const AssetFile*> files = The<Assets>().Files().Below(folder, &typeid(TextAsset));
    std::erase_if(files, [](const AssetFile* file) { return !file->pathInRoot.ends_with(".json"); });
    return files;
}

}  // namespace

void ReadPrototypeFiles(std::string_view folder, FunctionRef<void(const PrototypeFile&)> read) {
    // An id stays taken even if its first file turns out to be invalid. A second file with that id
    // is still reported and not used instead.
    std::map<int, const AssetFile*> firstOfId;
    for (const AssetFile* file : PrototypeFilesIn(folder)) {
        std::vector<std::string> problems;
        const std::optional<int> id = PrototypeIdOf(*file);
        if (!id) {
            problems.emplace_back("its name must begin with its id, as in \"10-lifebuoy.json\"");
        } else if (const auto [first, isNew] = firstOfId.try_emplace(*id, file); !isNew) {
            problems.push_back(Format("has the same id as {0}", first->second->pathInRoot));
        } else {
            try {
                // The callback gets a view of this text, so it must live until the call returns.
                const std::string text = file->ReadBytes();
                read({*id, file->pathInRoot, text, Json::Parse(text), problems});
            } catch (const std::exception& error) {
                problems.emplace_back(error.what());
            }
        }
        for (const std::string& problem : problems) The<Assets>().Complain(file->pathInRoot, problem);
    }
}

// Takes the first file with the id, which is the one that ReadPrototypeFiles passed on. If there
// is none, the message names a pattern instead, such as "buffs/10-*.json".
void ComplainOfPrototype(std::string_view folder, int id, std::string_view problem) {
    for (const AssetFile* file : PrototypeFilesIn(folder)) {
        if (PrototypeIdOf(*file) == id) return The<Assets>().Complain(file->pathInRoot, problem);
    }
    The<Assets>().Complain(Format("{0}/{1}-*.json", folder, id), problem);
}

}  // namespace tallivar
