#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/config/table/TableFiles.h"

namespace tallivar {

class BaseConfig;

// What is known of a table before it is loaded.
struct TableEntry {
    std::string className;
    std::string_view name;   // of its file below "Config/"
    std::string_view label;  // how an editor calls a row: "{id}({name})"; with "{@name}" the text that the field names
    std::unique_ptr<BaseConfig> (*make)();
};

template <class Cfg>
inline int tableNumber = -1;

// One of each table, loaded at first need. The game has one for the life of the process, which is behind every Instance(). The checker
// has its own, and so can a test:
//
//     TableSet tables(TableFiles::OfTheGame().Put("Config/token", "id,icon\n#key,\n!int,string\n1,token_1\n"));
//     TableSet::Use inUse(tables);
class TableSet {
public:
    explicit TableSet(TableFiles files);
    ~TableSet();

    static TableSet& Current();
    // Stands in for the game's tables for the length of a block.
    class Use {
    public:
        explicit Use(TableSet& tables);
        Use(const Use&) = delete;
        Use& operator=(const Use&) = delete;
        ~Use();

    private:
        TableSet* before_;
    };

    // A table's number is its place in Entries.
    static std::span<const TableEntry> Entries();
    static int Register(TableEntry entry);

    const BaseConfig& Get(int number);
    template <class Cfg>
    const Cfg& Get() {
        return static_cast<const Cfg&>(Get(tableNumber<Cfg>));
    }
    // By the name of its file; null if there is no such table.
    const BaseConfig* Find(std::string_view name);

    TableFiles& Files() { return files_; }

private:
    TableFiles files_;
    std::vector<std::unique_ptr<BaseConfig>> tables_;
};

}  // namespace tallivar
