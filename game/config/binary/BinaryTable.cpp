#include "game/config/binary/BinaryTable.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/ClassType.h"
#include "game/common/text/Text.h"
#include "game/config/table/BaseConfig.h"
#include "game/config/table/TableFiles.h"

namespace tallivar {
namespace {

constexpr std::string_view csvRoot = "Config/", binaryRoot = "ConfigBinary/", assetRoot = "Assets/Game/Resources/";

std::string NormalizedPath(std::string_view path) {
    std::string normal(path);
    std::ranges::replace(normal, '\\', '/');
    normal.erase(normal.find_last_not_of('/') + 1);
    return normal.erase(0, normal.find_first_not_of('/'));
}

bool IsBelow(std::string_view path, std::string_view root) { return EqualsIgnoringCase(path.substr(0, root.size()), root); }

std::string AssetPath(const std::string& path, std::string_view root, std::string_view ending) {
    return path.empty() ? path : Format("{0}{1}{2}{3}", assetRoot, root, path.substr(IsBelow(path, root) ? root.size() : 0), ending);
}

std::optional<std::vector<BinaryRow>> WithoutNilRows(std::optional<std::vector<BinaryRow>> rows, std::string_view path) {
    const std::size_t missing = rows ? std::erase_if(*rows, [](const BinaryRow& row) { return !row.row; }) : 0;
    if (missing > 0) Log::Warning("{0}: {1} rows are nil and are left out", path, missing);
    return rows;
}

}  // namespace

std::optional<std::vector<BinaryRow>> TryLoadBinaryTable(TableFiles& files, const BaseConfig& table) {
    const std::string path = ToBinaryResourcePath(table.FileName());
    const ClassType& rowType = table.RowType();
    const std::optional<std::string> bytes = files.HasFailed(path, rowType.QualifiedName()) ? std::nullopt : files.Read(path);
    if (!bytes) return std::nullopt;

    std::vector<std::string> failures;
    for (const BinaryTableForm form : {BinaryTableForm::RowList, BinaryTableForm::KeyedList}) {
        try {
            return WithoutNilRows(DecodeBinaryRows(*bytes, table, form), path);
        } catch (const BinaryFormatError& error) {
            failures.push_back(Format("{0}: {1}", NameOf<BinaryFormatError>(), error.what()));
        }
    }
    files.RememberFailure(path, rowType.QualifiedName());
    // The binary table can't be read: its CSV is read instead, for the rest of the session.
    Log::Warning(
        "读取配置 MessagePack 失败：{0} -> {1}，已回退读取 CSV，本次会话后续会跳过该 binary/type 组合。List<{1}>: {2}；LegacyEntries: {3}",
        path, rowType.Name(), failures[0], failures[1]);
    return std::nullopt;
}

std::string ToBinaryResourcePath(std::string_view csvResourcePath) {
    std::string path = NormalizedPath(csvResourcePath);
    return IsBelow(path, csvRoot) ? path.replace(0, csvRoot.size(), binaryRoot) : path;
}

std::string ToCsvAssetPath(std::string_view csvResourcePath) { return AssetPath(NormalizedPath(csvResourcePath), csvRoot, ".csv"); }

std::string ToBinaryAssetPathFromResourcePath(std::string_view csvResourcePath) {
    return AssetPath(ToBinaryResourcePath(csvResourcePath), binaryRoot, ".bytes");
}

}  // namespace tallivar
