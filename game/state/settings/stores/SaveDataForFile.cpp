/*
 * Keeps a store's values as texts in a map and writes them as one JSON record to a file per slot.
 * A load reads the file, copies it if backups are on, checks that it is a record of texts and
 * hands it to the base class, whose `OnDataLoadedHandle` brings it back here to replace the map.
 * With a cipher, each key and value is enciphered on its own, while the JSON around them stays
 * readable. Disk errors in loading, saving and deleting are turned into the base class's fail
 * calls, so that every operation gets its answer.
 */
#include "game/state/settings/stores/SaveDataForFile.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/files/FileWriter.h"
#include "engine/core/time/Calendar.h"
#include "game/common/data/JsonUtil.h"
#include "game/common/text/Text.h"
#include "game/state/settings/stores/SlotSaveParam.h"

namespace tallivar {
namespace {

Disk& PlayersDisk() { return The<FileWriter>().GetDisk(); }

void WriteWhole(const Path& file, std::string_view bytes) {
    SecureFolder(PlayersDisk(), file.parent_path());
    ReplaceFile(PlayersDisk(), file, bytes);
}

// Escapes a name, so that it can't leave its folder and no two names become equal.
std::string FitForFileName(std::string_view name) {
    std::string fit;
    // The byte must be unsigned, so that one above 0x7F gives two hex digits. "%" is escaped too:
    // "a b" becomes "a%20b", but a name that already reads "a%20b" becomes "a%2520b".
    for (const unsigned char byte : name) {
        const bool isLetter = (byte >= 'a' && byte <= 'z') || (byte >= 'A' && byte <= 'Z');
        const bool stays = isLetter || (byte >= '0' && byte <= '9') || byte == '_' || byte == '-';
        fit += stays ? std::string(1, static_cast<char>(byte)) : Format("%{0:X2}", byte);
    }
    return fit;
}

// Only the suffix is escaped. The name may already contain an escaped user id, whose "%" must not
// be escaped again.
std::string WithSuffix(std::string name, std::string_view suffix) { return suffix.empty() ? name : name + "_" + FitForFileName(suffix); }

// Writes the length in groups of seven bits, the lowest first. The eighth bit means that another group follows.
std::string WithLengthBefore(std::string_view text) {
    std::string bytes;
    std::size_t length = text.size();
    // The cast keeps the low eight bits. A length of 300 gives 0xAC and leaves 2, so the bytes are
    // AC 02.
    for (; length >= 0x80; length >>= 7) bytes += static_cast<char>(length | 0x80);
    return bytes.append(1, static_cast<char>(length)).append(text);
}

// Reverses `WithLengthBefore`: AC 02 gives 44 + (2 << 7) = 300. The result is empty if the bytes
// end too early, if a fifth group still announces another, or if the length exceeds what is left.
// Bytes behind the text are ignored. The view points into the input, which must outlive it.
std::optional<std::string_view> BehindLength(std::string_view bytes) {
    std::size_t length = 0;
    for (int shift = 0; shift < 35 && !bytes.empty(); shift += 7) {
        const unsigned char group = bytes.front();
        bytes.remove_prefix(1);
        length |= std::size_t{group & 0x7Fu} << shift;
        if (group < 0x80) return length <= bytes.size() ? std::optional(bytes.substr(0, length)) : std::nullopt;
    }
    return std::nullopt;
}

// The parser's message isn't logged, because it quotes the text, which may contain an account's token.
bool IsRecordOfTexts(std::string_view text) try {
    const Json json = Json::Parse(text);
    // The converted map is dropped, as only a thrown error matters here. A JSON null also passes.
    if (!json.IsNull()) FromJson<std::map<std::string, std::string>>(json);
    return true;
} catch (const JsonError&) {
    return false;
}

}  // namespace

SaveDataForFile::SaveDataForFile(std::string userId, Path savePath, std::string fileName, const SaveSettingForFile& setting)
    : BaseSaveData(std::move(userId), setting),
      savePath_(std::move(savePath)),
      fileName_(std::move(fileName)),
      autoBackup_(setting.autoBackup) {
    // While `cipher_` is empty, keys and values are stored as plain text.
    if (setting.encryptType == EncryptType::None) return;
    cipher_ = DesHelper::With(setting.cipherKey, setting.cipherStartVector);
    if (!cipher_) Log::Error("The store {0} runs without its cipher, which needs a key and a start vector of eight letters.", fileName_);
}

// ---- File locations

std::string SaveDataForFile::FileName() const { return WithSuffix(fileName_, UserId()); }
// With the file name "save", the user "7" and the slot "a b", this is
// "savedatas/save_7_a%20b.sav". The main slot has the empty name and gets "save_7.sav".
Path SaveDataForFile::GetFilePath(std::string_view slotName) const { return FolderPath() / (WithSuffix(FileName(), slotName) + ".sav"); }
Path SaveDataForFile::GetCapturePath(std::string_view slotName) const {
    return FolderPath() / "capture" / (FitForFileName(slotName) + ".png");
}

// ---- Values

void SaveDataForFile::SetData(std::string_view key, float value) { SetData(key, Json(value).Dump()); }

std::string SaveDataForFile::GetData(std::string_view key, std::string_view otherwise) const {
    // The map holds enciphered keys, so the key is enciphered again for the search instead of
    // deciphering the whole map.
    const auto found = cacheData_.find(Enciphered(key));
    if (found == cacheData_.end()) return std::string(otherwise);
    return cipher_ ? cipher_->Decrypt(found->second) : found->second;
}

// Asking `HasData` first keeps `otherwise` for missing keys, since an empty text from `GetData`
// could also be a stored value.
float SaveDataForFile::GetData(std::string_view key, float otherwise) const { return HasData(key) ? ToFloat(GetData(key, "")) : otherwise; }
int SaveDataForFile::GetData(std::string_view key, int otherwise) const { return HasData(key) ? ToInt32(GetData(key, "")) : otherwise; }

void SaveDataForFile::DeleteAllData() {
    cacheData_.clear();
    // Marks the store as dirty, so that the emptied map also reaches the file.
    AutoSave();
}

std::string SaveDataForFile::JsonData() const { return JsonUtil::ToJson(cacheData_); }
std::string SaveDataForFile::JsonBytes() const { return WithLengthBefore(JsonData()); }
void SaveDataForFile::SetJsonData(std::string_view json) { cacheData_ = JsonUtil::FromJson<Values>(json).value_or(Values()); }

// ---- Loading

void SaveDataForFile::OnLoadDataHandle(const std::string& slotName) {
    const Path path = GetFilePath(slotName);
    std::optional<std::string> bytes;
    try {
        bytes = PlayersDisk().Read(path);
    } catch (const DiskError& error) {
        return LoadDataFail(Format("存档读取失败:{0}", error.what()), slotName);  // the save can't be read
    }
    // A missing file is no failure. A new player has none, and the load succeeds with empty data.
    if (!bytes) {
        LogInfo("未找到存档文件：" + path.string());  // no save was found
        return LoadDataSuccess({}, slotName);
    }

    LogInfo(Format("发现存档：{0}===数据量:{1}", path.string(), bytes->size()));  // a save was found, with so many bytes
    // Copies the raw bytes before they are checked, so a file that turns out to be unreadable has
    // a backup too.
    if (autoBackup_) BackUp(*bytes);
    LoadSaveData(*bytes, slotName);
}

void SaveDataForFile::LoadSaveData(std::string_view jsonOrBytes, const std::string& slotName) {
    // Plain JSON is tried first, as `OnSaveDataHandle` writes it without a length. Read as a
    // length, its "{" would mean 123 bytes.
    if (IsRecordOfTexts(jsonOrBytes)) return LoadDataSuccess(jsonOrBytes, slotName);
    const std::optional<std::string_view> framed = BehindLength(jsonOrBytes);
    if (framed && IsRecordOfTexts(*framed)) return LoadDataSuccess(*framed, slotName);
    LogInfo("存档读取失败:");  // the save can't be read
    LoadDataFail("存档读取失败:", slotName);
}

void SaveDataForFile::BackUp(std::string_view bytes) const {
    const DateTime now = The<Calendar>().Now();
    const std::string name = Format("{0}_{1}{2}{3}{4}{5}.sav", FileName(), now.year, now.month, now.day, now.hour, now.minute);
    Guarded("the backup of a store", [&] { WriteWhole(savePath_ / "savedatas_backup" / name, bytes); });
}

// ---- Saving

void SaveDataForFile::OnSaveDataHandle(const std::string& slotName, const SlotSaveParam* saveParam) {
    const std::string text = JsonData();
    try {
        WriteWhole(GetFilePath(slotName), text);
    } catch (const DiskError& error) {
        LogInfo(Format("存档保存失败：{0}", error.what()));  // the save can't be written
        return SaveFail(error.what(), slotName);
    }
    // The picture follows once the data is written. `SaveCapture` handles its own errors, so a
    // failed picture doesn't turn the save into a failure.
    if (saveParam) SaveCapture(slotName, *saveParam);
    LogInfo(Format("存档保存成功：length={0}", text.size()));  // saved
    SaveSuccess(slotName);
}

void SaveDataForFile::SaveToFile(const Path& file) const try {
    // Reports nothing to the base class, so the store stays dirty if it was. Unlike `WriteWhole`,
    // it doesn't call `SecureFolder` for the target.
    ReplaceFile(PlayersDisk(), file, JsonData());
} catch (const DiskError& error) {
    Log::Error("存档保存失败：{0}", error.what());  // the save can't be written
}

// ---- Slots

bool SaveDataForFile::HasSlot(const std::string& slotName) const try {
    return PlayersDisk().Holds(GetFilePath(slotName));
} catch (const DiskError&) {
    return false;
}

void SaveDataForFile::OnDeleteSlotHandle(const std::string& slotName) {
    try {
        // An empty name leads to the main file, which is how `OnDeleteSaveFileHandle` removes it.
        // The values in memory stay.
        PlayersDisk().Remove(GetFilePath(slotName));
    } catch (const DiskError& error) {
        return DeleteFail(error.what(), slotName);
    }
    DeleteSuccess(slotName);
}

void SaveDataForFile::SaveCapture(const std::string& slotName, const SlotSaveParam& saveParam) const try {
    WriteWhole(GetCapturePath(slotName), saveParam.icon.ToPng());
} catch (const std::runtime_error& error) {
    Log::Error("文件写入失败{0}:{1}", GetCapturePath(slotName).string(), error.what());  // the picture can't be written
}

bool SaveDataForFile::Internal_LoadSlotSaveParam(const std::string& slotName, SlotSaveParam& into) const try {
    const std::string png = PlayersDisk().Read(GetCapturePath(slotName)).value_or("");
    // If decoding throws, the assignment doesn't happen and `into` keeps its old picture. A
    // missing and an empty file both return false.
    if (!png.empty()) into.icon = Snapshot::FromPng(png);
    return !png.empty();
} catch (const std::runtime_error& error) {
    Log::Error("截图读取失败：{0}===={1}", slotName, error.what());  // the picture can't be read
    return false;
}

}  // namespace tallivar
