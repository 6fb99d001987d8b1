#include "tools/tables/Pack.h"

#include "engine/core/fields/JsonFields.h"
#include "game/common/data/Files.h"
#include "game/common/text/Text.h"
#include "game/config/binary/BinaryCodec.h"
#include "game/config/rows/LanguageTables.h"
#include "game/config/table/TableSet.h"

namespace tallivar {
namespace {

// Compared as JSON, so that a field which the binary form forgot both ways would show.
Json RowAsJson(const BaseConfig& table, const void* row) { return row ? WriteJson({table.RowType(), row}) : Json(); }

bool FindsTheSame(const BaseConfig& table, const BaseConfig& packed, const auto& key) {
    return RowAsJson(table, table.Find(key)) == RowAsJson(packed, packed.Find(key));
}

void Compare(const BaseConfig& table, const BaseConfig& packed, TableComplaints& complaints) {
    if (!packed.Complaints().empty() || packed.Rows().size() != table.Rows().size()) {
        return complaints.push_back({table.Name(), 0, "", "its binary form couldn't be loaded back whole"});
    }
    for (std::size_t i = 0; i < table.Rows().size(); ++i) {
        const BaseConfig::StoredRow& written = table.Rows()[i];
        const BaseConfig::StoredRow& read = packed.Rows()[i];
        const bool isSame = written.key == read.key && RowAsJson(table, written.row.get()) == RowAsJson(packed, read.row.get());
        if (isSame && FindsTheSame(table, packed, written.key) && FindsTheSame(table, packed, ToInt32(written.key))) continue;
        complaints.push_back({table.Name(), written.line, "", "the row comes back changed from the binary form"});
    }
}

}  // namespace

TableComplaints Pack(std::span<const BaseConfig* const> tables, const std::filesystem::path& folder) {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    for (const BaseConfig* table : tables) WriteFile(folder / (table->Name() + ".bytes"), EncodeBinaryRows(*table));

    TableComplaints complaints;
    TableSet packed(TableFiles().PutFolder(folder, "ConfigBinary"));
    for (const BaseConfig* table : tables) {
        LocalizationCfg texts;
        const BaseConfig* loaded = packed.Find(table->Name());
        if (!loaded) texts.LoadFile(table->FileName(), packed.Files());
        Compare(*table, loaded ? *loaded : texts, complaints);
    }
    return complaints;
}

}  // namespace tallivar
