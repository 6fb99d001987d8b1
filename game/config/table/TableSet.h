#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/config/table/TableFiles.h"

namespace tallivar {

class BaseConfig;

// What is known about a table before it is loaded.
struct TableEntry {
    std::string className;
    std::string_view name;   // the name of its file below "Config/"
    std::string_view label;  // how editors show a row: "{id}({name})"; "{@name}" inserts the text whose id is in that field
    std::unique_ptr<BaseConfig> (*make)();
};

template <class Cfg>
inline int tableNumber = -1;

// One instance of each table, which is loaded when it is first needed. The game has one set for the whole process, which is used by all
// Instance() functions. The table checker has its own, and tests can create one:
//
//     TableSet tables(TableFiles::OfTheGame().Put("Config/token", "id,icon\n#key,\n!int,string\n1,token_1\n"));
//     TableSet::Use inUse(tables);
class TableSet {
public:
    explicit TableSet(TableFiles files);
    ~TableSet();

    static TableSet& Current();
    // Makes all code use another set of tables until the end of the block, for instance in a test.
    class Use {
    public:
        explicit Use(TableSet& tables);
        Use(const Use&) = delete;
        Use& operator=(const Use&) = delete;
        ~Use();

    private:
        TableSet* before_;
    };

    // Returns all registered tables. The number of a table is its index in this list.
    static std::span<const TableEntry> Entries();
    static int Register(TableEntry entry);

    const BaseConfig& Get(int number);
    template <class Cfg>
    const Cfg& Get() {
        return static_cast<const Cfg&>(Get(tableNumber<Cfg>));
    }
    // Finds a table by the name of its file, and loads it if necessary. Returns null if there is no such table.
    const BaseConfig* Find(std::string_view name);

    TableFiles& Files() { return files_; }

private:
    TableFiles files_;
    std::vector<std::unique_ptr<BaseConfig>> tables_;
};

}  // namespace tallivar
