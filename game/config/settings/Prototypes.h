// Prototypes of buffs, enhancements, rules, special attacks and props. Each has a file of its own, in a folder for its kind. The number at
// the start of the file's name is its id: "buffs/10-lifebuoy.json". A settings class reads its folder into a map:
//
//     void BuffDataManager::Gather() { prototypes_ = GatherPrototypes<BuffEntity>("buffs", &BuffEntity::buffID); }
//
// The files come from the asset catalogue, so every content folder can add some. An invalid file is reported once, with its name, and
// skipped.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/JsonFields.h"

namespace tallivar {

// Marks a field that contains ids of prototypes, or 0. The mark's text is the folder of these prototypes, so that the content check can
// look for them.
inline constexpr MarkKind PrototypeIn{"PrototypeIn"};

// A file with the prototype of a buff, a rule or the like, as `ReadPrototypeFiles` passes it to its callback. It is only valid during that
// call.
struct PrototypeFile {
    int id;
    std::string_view path;  // "buffs/10-lifebuoy.json"
    std::string_view text;
    const Json& json;
    // The faults found in the file. The code that reads it adds a line for each, or throws.
    std::vector<std::string>& problems;
};

// Calls `read` for each file of the folder, sorted by path. If two files have the same id, the second one is reported and skipped.
void ReadPrototypeFiles(std::string_view folder, FunctionRef<void(const PrototypeFile&)> read);

// Reports a fault that is found after the files were read. The message names the file of the prototype with this id.
void ComplainOfPrototype(std::string_view folder, int id, std::string_view problem);

// Reads all prototypes with described fields from a folder. The class of each is named by "is" in its file, otherwise `Usual` is used. The
// id is stored in `idField`.
template <class Base, class Usual = Base>
std::map<int, std::shared_ptr<Base>> GatherPrototypes(std::string_view folder, int Base::*idField) {
    std::map<int, std::shared_ptr<Base>> prototypes;
    ReadPrototypeFiles(folder, [&](const PrototypeFile& file) {
        std::unique_ptr<Base> prototype;
        if (file.json.Find("is")) {
            FromJson(prototype, file.json, {.problems = &file.problems});
        } else {
            prototype = std::make_unique<Usual>();
            FromJson(*prototype, file.json, {.problems = &file.problems});
        }
        if (!prototype || !file.problems.empty()) return;
        (*prototype).*idField = file.id;
        prototypes[file.id] = std::move(prototype);
    });
    return prototypes;
}

}  // namespace tallivar
