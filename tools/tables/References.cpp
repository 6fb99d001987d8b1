#include "tools/tables/References.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>
#include <stdexcept>

#include "engine/core/Folders.h"
#include "engine/core/fields/JsonFields.h"
#include "game/common/text/I18n.h"
#include "game/common/text/Text.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/config/table/CSVLine.h"
#include "game/config/table/cells/CellMarks.h"
#include "game/config/table/cells/CellText.h"
#include "game/config/unlock/UnlockDslParser.h"
#include "tools/tables/TableCheck.h"

namespace tallivar {
namespace {

std::string_view TableOfGoods(StuffType kind) {
    switch (kind) {
        case StuffType::Token: return "token";
        case StuffType::Hero: return "Agent";
        case StuffType::Enhance: return "EnhanceTemplate";
        case StuffType::Fodder: return "Fodder";
        case StuffType::HeroSkill: return "AgentSkill";
        case StuffType::BattlePass: return "BattlePass";
        case StuffType::GiftPackage: return "GiftPackage";
    }
    return "token";
}

// The items of a list or a map, or the single value.
std::vector<std::string> PiecesOf(ValueView value) {
    std::vector<std::string> pieces;
    const auto add = [&](ValueView piece) { pieces.push_back(CellText(piece).value_or("")); };
    if (value.type->kind == TypeKind::List) {
        ForEachItem(value, add);
    } else if (value.type->kind == TypeKind::Map) {
        const auto& map = value.type->As<MapType>();
        map.forEach(value.address, [&](const void*, const void* item) { add({*map.item, item}); });
    } else {
        add(value);
    }
    return pieces;
}

// Goes through a record cell by cell, and asks of each what its marks promise.
class ReferenceCheck {
public:
    explicit ReferenceCheck(TableCheck& check) : check_(check) {}

    void CheckRecord(const std::string& file, int line, ValueView record) {
        const auto& type = record.type->As<ClassType>();
        file_ = file;
        line_ = line;
        for (const Field& field : type.AllFields()) {
            if (field.Has(cell::NoColumn)) continue;
            column_ = CSVLine::ColumnsOf(field).front();
            if (const FieldMark* mark = field.FindMark(cell::AsLongAs)) CheckLength(field, *type.FindField(mark->text), record.address);
            if (const auto* formula = field.In(record.address).If<UnlockFormula>()) CheckFormula(*formula);
            if (field.Has(cell::RowOf) || field.Has(cell::TextId) || field.Has(cell::Icon)) CheckNames(field, record.address);
            if (const FieldMark* mark = field.FindMark(cell::KeyOf)) CheckKey(mark->text, *CellText(field.In(record.address)));
            if (field.Has(cell::Condition)) CheckCondition(*CellText(field.In(record.address)));
            if (field.Has(cell::AboveZero) && ToFloat(*CellText(field.In(record.address))) <= 0) Say("must be above 0");
            if (field.Has(cell::Price)) CheckPrice(field.In(record.address));
            if (field.Has(cell::Goods)) CheckGoods(type.AllFields().subspan(&field - type.AllFields().data(), 3), record.address);
        }
    }

    // Only the marked members are read: the others may name drawings, and are left to the check of all content.
    template <class Settings>
    void CheckSettings(const std::string& text) {
        const std::string file = NameOf<Settings>() + ".json";
        try {
            Settings settings;
            const Json json = Json::Parse(text);
            for (const JsonMember& member : json.Members()) {
                const Field* field = ClassOf<Settings>().FindField(member.key);
                const bool isPlain = field && field->type->kind != TypeKind::Asset && field->type->kind != TypeKind::Map;
                if (!field || isPlain || !field->marks.empty()) ReadJsonMember(ViewOf(settings), member.key, member.value);
            }
            CheckRecord(file, 0, ViewOf(settings));
        } catch (const JsonError& error) {
            check_.Say({file, 0, "", error.what()});
        }
    }

private:
    void Say(std::string what) { check_.Say({file_, line_, column_, std::move(what)}); }

    void CheckLength(const Field& field, const Field& other, const void* record) {
        const std::size_t length = PiecesOf(field.In(record)).size(), wanted = PiecesOf(other.In(record)).size();
        if (length != wanted) Say(Format("has {0} items, but {1} has {2}", length, other.name, wanted));
    }

    void CheckFormula(const UnlockFormula& formula) {
        for (const UnlockGroup& group : formula.groups) {
            for (const UnlockAtom& atom : group.atoms) {
                const bool namesOne = atom.type == UnlockCondType::AchievementComplete || atom.type == UnlockCondType::AchievementClaimed;
                if (namesOne) CheckRow("achievement", std::to_string(atom.a));
            }
        }
    }

    void CheckCondition(std::string_view text) {
        try {
            std::vector<std::string> unknownAtoms;
            CheckFormula(UnlockDslParser::Parse(text, nullptr, &unknownAtoms));
            for (const std::string& atom : unknownAtoms) Say(Format("\"{0}\" is no condition", atom));
        } catch (const std::invalid_argument& error) {
            Say(error.what());
        }
    }

    void CheckKey(std::string_view tableName, const std::string& key) {
        const BaseConfig& table = *check_.Tables().Find(tableName);
        if (!table.HasData(key) && !check_.IsDamaged(table)) Say(Format("{0}.csv has no row with the key \"{1}\"", tableName, key));
    }

    void CheckNames(const Field& field, const void* record) {
        for (const std::string& name : PiecesOf(field.In(record))) {
            if (field.Has(cell::MayLack) && (name.empty() || name == "0")) continue;
            if (name.empty()) return Say("is empty");
            if (const FieldMark* mark = field.FindMark(cell::RowOf)) CheckRow(mark->text, name);
            if (field.Has(cell::TextId)) CheckText(I18n::Parse(name));
            if (field.Has(cell::Icon) && !std::filesystem::exists(ContentFolder() / "art" / "icon" / (name + ".svg"))) {
                Say(Format("there is no art/icon/{0}.svg", name));
            }
        }
    }

    void CheckPrice(ValueView value) {
        if (std::ranges::any_of(PiecesOf(value), [](const std::string& price) { return ToInt32(price) < 0; }))
            Say("a price can't be below 0");
    }

    // The fields are kinds, ids and amounts.
    void CheckGoods(std::span<const Field> fields, const void* record) {
        const auto kinds = PiecesOf(fields[0].In(record)), ids = PiecesOf(fields[1].In(record)), amounts = PiecesOf(fields[2].In(record));
        if (kinds.size() != ids.size() || kinds.size() != amounts.size() || check_.HasSaid(file_, line_, column_)) return;
        for (std::size_t i = 0; i < kinds.size(); ++i) {
            column_ = fields[1].name;
            if (amounts[i] != "0") CheckRow(TableOfGoods(ToEnum<StuffType>(kinds[i])), ids[i]);
            column_ = fields[2].name;
            if (ToInt32(amounts[i]) < 0) Say("an amount can't be below 0");
        }
    }

    void CheckRow(std::string_view target, const std::string& name) {
        const std::vector<std::string_view> parts = SplitText(target, '.');
        const BaseConfig& table = *check_.Tables().Find(parts[0]);
        const Field& field = parts.size() > 1 ? *table.RowType().FindField(parts[1]) : table.RowType().AllFields().front();

        const auto [known, isNew] = namesIn_.try_emplace(std::string(target));
        if (isNew) {
            for (const BaseConfig::StoredRow& stored : table.Rows()) {
                known->second.insert(CellText(field.In(stored.row.get())).value_or(""));
            }
        }
        if (known->second.contains(name) || check_.IsDamaged(table, field.name)) return;
        Say(Format("{0}.csv has no row with {1} \"{2}\"", table.Name(), field.name, name));
    }

    // That one language has it is enough here: whether they all agree is a house rule.
    void CheckText(const I18n& reference) {
        const std::string id = reference.id.value_or("");
        const auto mayHaveIt = [&](const auto& texts) { return texts->HasData(id) || check_.IsDamaged(*texts, "id"); };
        const bool languagesAreKnown = !check_.IsDamaged(check_.Tables().Get<LanguageCfg>());
        if (languagesAreKnown && std::ranges::none_of(check_.Languages(), mayHaveIt)) Say(Format("no language has the text \"{0}\"", id));

        if (!reference.parameters) return;
        for (const I18n::Parameter& parameter : *reference.parameters) {
            if (const auto* nested = std::get_if<I18n>(&parameter)) CheckText(*nested);
        }
    }

    TableCheck& check_;
    std::map<std::string, std::set<std::string>> namesIn_;

    // The cell that is being looked at.
    std::string file_, column_;
    int line_ = 0;
};

}  // namespace

void FollowReferences(TableCheck& check) {
    ReferenceCheck references(check);
    for (const BaseConfig* table : check.AllTables()) {
        for (const BaseConfig::StoredRow& stored : table->Rows()) {
            references.CheckRecord(table->Name(), stored.line, {table->RowType(), stored.row.get()});
        }
    }
    references.CheckSettings<GlobalDefine>(check.Tables().Files().Read("Config/KeyValueDefine/GlobalDefine").value_or(""));
    const TableFiles settings = TableFiles().PutFolder(ContentFolder() / "settings", "settings");
    references.CheckSettings<TallivarGameConfigSetting>(settings.Read("settings/TallivarGameConfigSetting").value_or(""));
}

}  // namespace tallivar
