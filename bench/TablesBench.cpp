/*
 * Measures two costs of the configuration tables. Finding a row by its number is compared with a
 * hash map filled from the same rows, and loading all tables and language texts is compared with
 * only reading the files.
 */
#include <unordered_map>

#include "engine/core/Engine.h"
#include "engine/core/Folders.h"
#include "game/config/rows/LanguageTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "tools/bench/Bench.h"

namespace tallivar {

BENCH(Tables) {
    Engine engine;
    const EnhanceTemplateCfg& table = EnhanceTemplateCfg::Instance();
    std::unordered_map<int, const EnhanceTemplateVO*> plain;
    for (const EnhanceTemplateVO* row : table.ConfigList()) plain[row->id] = row;

    // Both sides get the same loop over the numbers 100 to 409. The finder is captured by value,
    // because the parameter is gone when the returned function runs.
    const auto lookUp = [](auto find) {
        return [find] {
            for (int id = 100; id < 410; ++id) KeepResult(find(id));
        };
    };
    bench.Compare("310 look-ups by number", lookUp([&](int id) { return table.GetData(id); }), "unordered_map::find",
                  lookUp([&](int id) { return plain.find(id); }), 1.5);

    const auto readFiles = [] { return TableFiles().PutFolder(ContentFolder() / "Config"); };
    const auto loadAll = [&] {
        TableSet tables(readFiles());
        for (const TableEntry& entry : TableSet::Entries()) tables.Find(entry.name);
        // The language files are named in a table's rows, so that table must be there first.
        for (const LanguageVO* language : tables.Get<LanguageCfg>().ConfigList()) {
            LocalizationCfg().LoadFile("Config/" + language->file, tables.Files());
        }
    };
    bench.Compare(
        "all tables from CSV", loadAll, "reading their bytes", [&] { KeepResult(readFiles()); }, 30);
}

}  // namespace tallivar
