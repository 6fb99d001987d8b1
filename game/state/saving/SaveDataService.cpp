/*
 * Keeps the save in two places, so that if one fails, the other can be loaded. Saving updates the
 * mirror first and then hands the text to the file writer, whose callback `OnWritten` either
 * releases the text or schedules a retry. Loading waits for writes that are under way, picks the
 * better text and brings both places into line with it. The running number tells the callback
 * whether a newer text has come since.
 */
#include "game/state/saving/SaveDataService.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "engine/core/files/FileWriter.h"
#include "engine/core/files/Preferences.h"
#include "engine/core/text/Checksum.h"
#include "engine/core/text/MendUtf8.h"
#include "engine/core/time/Time.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/DriverManager.h"
#include "game/state/saving/SaveCondition.h"
#include "game/state/settings/SaveDataManager.h"
#include "game/state/settings/UserData.h"

namespace tallivar {
namespace {

constexpr double secondsBetweenComplaints = 60;
constexpr std::string_view outdatedFileKey = "OutdatedSaveFile", unreadFile = "unread";

// The checksum of the file's text, once that is older than the mirror. Both are stored together. If later only the file can be written, its
// checksum is another one, and it counts as the newer text again. If the file couldn't be read, this is `unreadFile`.
std::string OutdatedFile() { return Visitor::SaveData()->Default().GetString(outdatedFileKey); }

void SetOutdatedFile(const std::string& checksum) {
    Guarded("the mirror of the save", [&] {
        if (Visitor::SaveData() && OutdatedFile() != checksum) Visitor::SaveData()->Default().SetString(outdatedFileKey, checksum);
    });
}

// A missing file counts as an empty text, while a read error gives `unreadFile`, with which
// `IsOutdated` prefers the mirror to whatever file turns up later.
std::string ChecksumOfFile() try {
    return Checksum(The<FileWriter>().GetDisk().Read(SaveDataService::LocalSaveFilePath()).value_or(""));
} catch (const DiskError&) {
    return std::string(unreadFile);
}

bool IsOutdated(const std::string& file) { return OutdatedFile() == unreadFile || OutdatedFile() == Checksum(file); }

bool IsDamage(SaveCondition condition) { return condition == SaveCondition::Unreadable || condition == SaveCondition::Damaged; }

}  // namespace

Path SaveDataService::LocalSaveFilePath() { return The<System>().DataFolder() / "GameSave" / "game_manager_save.json"; }

SaveDataService::SaveDataService() {
    // Without a driver, a failed write is repeated just by `RetryNow` or by the next save.
    if (DriverManager* driver = Visitor::Driver()) driver->updateHandle.Add(this, &SaveDataService::RetryIfDue);
    The<FileWriter>().onLastChance.Add(this, &SaveDataService::RetryNow);
    The<Preferences>().onSavingFails.Add(this, &SaveDataService::Complain);
}

// ---- Loading

std::string SaveDataService::LoadGameBlob() {
    std::string blob;
    if (const LocalOutcome outcome = TryLoadGameBlob(blob); !outcome.Ok()) Log::Warning("Load local save failed: {0}", outcome.message);
    return blob;
}

LocalOutcome SaveDataService::TryLoadGameBlob(std::string& blob) {
    // Pending writes are finished first, so that the file isn't read while a newer text is on its
    // way. What `unsaved_` still holds then couldn't be written and is newer than the file.
    The<FileWriter>().Finish();
    if (unsaved_) {
        blob = *unsaved_;
        return {};
    }

    LocalOutcome outcome;
    std::optional<std::string> file;
    try {
        file = The<FileWriter>().GetDisk().Read(LocalSaveFilePath());
    } catch (const DiskError& error) {
        outcome = {LocalOutcome::failure, error.what()};
        fileToKeep_ = DamagedFileCopy{LocalSaveFilePath(), std::nullopt, "can't be read"};
    }
    blob = ChooseText(file, Visitor::UserData()->GetGameManagerSave());

    // Keeping a copy of the file may move the file. It is then written again, even if its text is the one in use.
    const bool fileStays = blob == file && !fileToKeep_;
    TryToKeep(fileToKeep_);
    SetMirror(blob);
    // Nothing is written for a new game, or if the file already holds the chosen text and needn't
    // be kept.
    if (blob.empty() || fileStays) return outcome;
    HandOver(blob);
    const LocalOutcome written = AwaitDisk();
    return outcome.Ok() ? written : outcome;
}

std::string SaveDataService::ChooseText(const std::optional<std::string>& file, const std::string& mirror) {
    const SaveCondition ofFile = file ? ConditionOfSave(*file) : SaveCondition::Empty;
    const SaveCondition ofMirror = mirror == file ? ofFile : ConditionOfSave(mirror);
    if (IsDamage(ofFile)) fileToKeep_ = DamagedFileCopy{LocalSaveFilePath(), file, "is damaged"};
    if (IsDamage(ofMirror))
        mirrorToKeep_ = DamagedFileCopy{LocalSaveFilePath(), mirror, mirror == file ? "is damaged" : "has a damaged mirror", false};

    const SaveCondition best = std::max(ofFile, ofMirror);
    loadedDamage_ = best == SaveCondition::Damaged;
    if (best == SaveCondition::Unreadable) Log::Warning("GameManager.LoadAllModules: save blob is invalid, fallback to empty save data.");
    if (best <= SaveCondition::Unreadable) return {};
    // The file wins a tie, unless it is the text marked as outdated. If both are whole but the
    // last write failed, the mirror wins; a damaged mirror still loses to a whole outdated file.
    // `*file` is reached only with a file, since `best` is at least Damaged here.
    const bool fileWins = ofFile == best && !(ofMirror == best && mirror != file && IsOutdated(*file));
    if (ofFile == SaveCondition::Whole && !fileWins) fileToKeep_ = DamagedFileCopy{LocalSaveFilePath(), file, "is older than its mirror"};
    if (ofMirror == SaveCondition::Whole && fileWins && mirror != file)
        mirrorToKeep_ = DamagedFileCopy{LocalSaveFilePath(), mirror, "has a mirror that differs", false};

    const std::string& chosen = fileWins ? *file : mirror;
    return best == SaveCondition::Whole ? chosen : MendUtf8(chosen);
}

void SaveDataService::KeepLoadedText(std::string blob, std::string reason) {
    // `ChooseText` has already set the damaged original aside, and the mended text would be a
    // poorer copy of it.
    if (loadedDamage_) return;
    // If the file couldn't be written, this text came from the mirror and exists only there.
    const bool standsInFile = !unsaved_;
    std::optional<DamagedFileCopy>& place = standsInFile ? fileToKeep_ : mirrorToKeep_;
    place = DamagedFileCopy{LocalSaveFilePath(), std::move(blob), std::move(reason), standsInFile};
    TryToKeep(place);
}

void SaveDataService::SetMirror(const std::string& blob) {
    // A copy of the old mirror must not take the room that the save itself needs. Until there is enough for both, the old mirror stays.
    const std::uintmax_t room = mirrorToKeep_ ? The<FileWriter>().GetDisk().Room(LocalSaveFilePath().parent_path()) : 0;
    // With an old mirror of 300 KB and a new text of 400 KB, 800 KB must be free.
    if (mirrorToKeep_ && room < 2 * std::max(mirrorToKeep_->text->size(), blob.size())) return;
    if (TryToKeep(mirrorToKeep_)) return;
    Guarded("the mirror of the save", [&] { Visitor::UserData()->SetGameManager(blob); });
}

Task<LocalOutcome> SaveDataService::LoadLocalSaveAsync() {
    std::string blob;
    co_return TryLoadGameBlob(blob);
}

// ---- Saving

std::int64_t SaveDataService::SaveGameBlob(std::string blob) {
    // The mirror comes first, so that it can stand in with the newest text if writing the file
    // fails.
    SetMirror(blob);
    return HandOver(std::move(blob));
}

LocalOutcome SaveDataService::TrySaveGameBlob(std::string blob) {
    SaveGameBlob(std::move(blob));
    return AwaitDisk();
}

Task<LocalOutcome> SaveDataService::SaveLocalSaveAsync() { co_return TrySaveGameBlob(Visitor::UserData()->GetGameManagerSave()); }

std::int64_t SaveDataService::HandOver(std::string blob) {
    unsaved_ = std::make_shared<const std::string>(std::move(blob));
    ++newestNumber_;
    WriteNewest();
    return newestNumber_;
}

void SaveDataService::WriteNewest() {
    // Cleared so that `RetryIfDue` doesn't start the same write again in the next frame. A failure
    // sets a new time.
    retryTime_.reset();
    // If the old file can't be copied, it isn't overwritten, and the attempt counts as a failed
    // write with its own retry.
    if (const std::optional<DiskError> error = TryToKeep(fileToKeep_)) return OnWritten(newestNumber_, &*error);
    // The writer shares ownership of the text, so a later `HandOver` can replace `unsaved_` while
    // this one is being written.
    The<FileWriter>().Put(
        LocalSaveFilePath(), [text = unsaved_] { return *text; },
        [self = Ref(this), number = newestNumber_](const DiskError* error) {
            if (self) self->OnWritten(number, error);
        },
        FileWriter::Urgent::Yes);
}

// If text 7 is written while 8 waits, 7 is reported as saved, but `unsaved_` stays, as it holds 8.
// If 7 fails, it sets no retry, because that is left to 8.
void SaveDataService::OnWritten(std::int64_t number, const DiskError* error) {
    const bool isNewest = number == newestNumber_;
    if (error) {
        if (!failure_) Log::Warning("Save local save failed: {0}", error->what());
        failure_ = error->what();
        if (isNewest) retryTime_ = Time::UnscaledNow() + retrySeconds;
        // While an old mirror waits to be kept, the mirror isn't the newer one.
        if (!mirrorToKeep_) SetOutdatedFile(ChecksumOfFile());
        Complain();
        return;
    }
    failure_.reset();
    if (isNewest) {
        unsaved_.reset();
        SetOutdatedFile({});
    }
    onSaved.Raise(number);
}

void SaveDataService::Complain() {
    // After a complaint at 100 seconds the next can follow at 160, whether the game or the
    // preferences failed.
    if (Time::UnscaledNow() < nextComplaintTime_.value_or(0)) return;
    nextComplaintTime_ = Time::UnscaledNow() + secondsBetweenComplaints;
    onSavingFails.Raise();
}

LocalOutcome SaveDataService::AwaitDisk() {
    The<FileWriter>().Finish();
    return failure_ ? LocalOutcome{LocalOutcome::failure, *failure_} : LocalOutcome{};
}

void SaveDataService::RetryIfDue() {
    if (retryTime_ && Time::UnscaledNow() + Time::tolerance >= *retryTime_) WriteNewest();
}

void SaveDataService::RetryNow() {
    // The due time is ignored, as there may be no later frame to wait for.
    if (retryTime_) WriteNewest();
}

}  // namespace tallivar
