// Buffs, enhancements, rules, special attacks and props are authored one to a file, in a folder for each kind. The number that a file's
// name begins with is its id: "buffs/10-lifebuoy.json". A settings class fills its map from its folder after reading:
//
//     void BuffDataManager::Gather() { prototypes_ = GatherPrototypes<BuffEntity>("buffs", &BuffEntity::buffID); }
//
// Files come from the catalogue, so every content root adds its own. A faulty file is reported once, with its name, and left out.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/JsonFields.h"

namespace tallivar {

// For the content check: the field holds ids of prototypes in the folder that the mark's text names, or 0 for none.
inline constexpr MarkKind PrototypeIn{"PrototypeIn"};

// One file, for the length of a reader's call.
struct PrototypeFile {
    int id;
    std::string_view path;  // "buffs/10-lifebuoy.json"
    std::string_view text;
    const Json& json;
    // The reader adds a line for each fault that it finds, or throws.
    std::vector<std::string>& problems;
};

// Calls `read` for each file of the folder, in the order of their paths. Of two files with one id, the second is reported and skipped.
void ReadPrototypeFiles(std::string_view folder, FunctionRef<void(const PrototypeFile&)> read);

// Reports a fault that shows only later, under the name of that id's file.
void ComplainOfPrototype(std::string_view folder, int id, std::string_view problem);

// For classes with described fields. A file is of the class that its "is" names, else a `Usual`. Its id goes into `idField`.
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
