#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/files/DamagedFileCopy.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/Singleton.h"

namespace tallivar {

// The result of a local operation, in the form of a server's reply.
struct LocalOutcome {
    static constexpr std::int64_t success = 200, failure = -1;
    bool Ok() const { return code == success; }

    std::int64_t code = success;
    std::string message;
};

// Stores the text of the save on the device, in two places: as a file, and as a mirror in the preferences.
//
// At the start, the first of these texts is used and written to both places: the file if it is whole, the mirror if it is whole, the file
// if at least its root can be read, the mirror likewise, a new game. If the file couldn't be written last time, the mirror comes first. A
// text that is damaged or not used is kept as a `DamagedFileCopy` before it is overwritten.
class SaveDataService : public Object, public Singleton<SaveDataService> {
public:
    static constexpr float retrySeconds = 5;
    static Path LocalSaveFilePath();

    SaveDataService();

    // Load the save. They return the best text that is available, even after an error. An empty text means a new game
    std::string LoadGameBlob();
    LocalOutcome TryLoadGameBlob(std::string& blob);
    // Keeps a copy of the loaded text, because the next save would lose a part of it. The game must then be saved soon, as the file may
    // have been moved.
    void KeepLoadedText(std::string blob, std::string reason);

    // Stores the text in the preferences, passes it to the thread that writes the file, and returns its running number, from 1. A failed
    // write is logged once and repeated every few seconds, with the newest text.
    std::int64_t SaveGameBlob(std::string blob);
    std::int64_t NewestNumber() const { return newestNumber_; }
    // Raised when a text is on the disk. The argument is the number that `SaveGameBlob` returned for it. Texts with lower numbers are
    // outdated then.
    Event<std::int64_t> onSaved;
    // Raised when the player should be told that the game or the settings can't be saved: at the first failure, and then once a minute
    // until it works again.
    Event<> onSavingFails;

    // Save and load, and wait for the disk, so that the tasks are already complete when the functions return. `SaveLocalSaveAsync` writes
    // the copy of the save that is in the preferences to the save's file
    LocalOutcome TrySaveGameBlob(std::string blob);
    Task<LocalOutcome> LoadLocalSaveAsync();
    Task<LocalOutcome> SaveLocalSaveAsync();

private:
    std::string ChooseText(const std::optional<std::string>& file, const std::string& mirror);
    void SetMirror(const std::string& blob);

    std::int64_t HandOver(std::string blob);
    void WriteNewest();
    void OnWritten(std::int64_t number, const DiskError* error);
    void Complain();
    LocalOutcome AwaitDisk();
    void RetryIfDue();
    void RetryNow();

    // Damaged or unused texts from the file and from the preferences. Neither place is overwritten until a copy of its text has been kept
    std::optional<DamagedFileCopy> fileToKeep_, mirrorToKeep_;
    bool loadedDamage_ = false;  // parts of the loaded text can't be read; a copy of the original was kept

    std::shared_ptr<const std::string> unsaved_;  // the newest text, until it is on the disk
    std::int64_t newestNumber_ = 0;
    std::optional<std::string> failure_;  // the error of the last write
    std::optional<double> retryTime_, nextComplaintTime_;
};

}  // namespace tallivar
