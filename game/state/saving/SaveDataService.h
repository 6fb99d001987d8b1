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

// How a piece of local work has ended, in the form in which a server would tell it.
struct LocalOutcome {
    static constexpr std::int64_t success = 200, failure = -1;
    bool Ok() const { return code == success; }

    std::int64_t code = success;
    std::string message;
};

// Keeps the text of the save on the device, twice: as a file, and as a mirror among the preferences.
//
// At a start the first of these serves, and then stands in both places: the file if it is whole, the mirror if it is whole, the file if
// at least its root can be read, the mirror likewise, a new game. The mirror goes first if the file couldn't be written last time.
// Whatever is damaged or loses becomes a `DamagedFileCopy` before it is written over.
class SaveDataService : public Object, public Singleton<SaveDataService> {
public:
    static constexpr float retrySeconds = 5;
    static Path LocalSaveFilePath();

    SaveDataService();

    // Loading. The text is the best there is, also if something failed; an empty one is a new game
    std::string LoadGameBlob();
    LocalOutcome TryLoadGameBlob(std::string& blob);
    // The text just loaded holds something that the next save would lose. That save must follow, as the file may have been moved.
    void KeepLoadedText(std::string blob, std::string reason);

    // Sets the mirror, hands the text to the writer and answers its running number, from 1. A write that fails is logged once and is
    // tried again every few seconds, with the newest text.
    std::int64_t SaveGameBlob(std::string blob);
    std::int64_t NewestNumber() const { return newestNumber_; }
    // That text is on the disk, or a newer one.
    Event<std::int64_t> onSaved;
    // For telling the player: at the first failure, and then once a minute while it lasts.
    Event<> onSavingFails;

    // These wait for the disk, and their tasks are done when they return. The last one saves what the mirror holds
    LocalOutcome TrySaveGameBlob(std::string blob);
    Task<LocalOutcome> LoadLocalSaveAsync();
    Task<LocalOutcome> SaveLocalSaveAsync();

private:
    std::string ChooseText(const std::optional<std::string>& file, const std::string& mirror);
    void SetMirror(const std::string& blob);

    std::int64_t HandOver(std::string blob);
    void WriteNewest();
    void OnWritten(std::int64_t number, const DiskError* error);
    LocalOutcome AwaitDisk();
    void RetryIfDue();
    void RetryNow();

    // Each place is left alone for as long as what stands in it couldn't be kept
    std::optional<DamagedFileCopy> fileToKeep_, mirrorToKeep_;
    bool loadedDamage_ = false;  // what serves was kept as it was found

    std::shared_ptr<const std::string> unsaved_;  // the newest text, until it is on the disk
    std::int64_t newestNumber_ = 0;
    std::optional<std::string> failure_;  // of the last write
    std::optional<double> retryTime_, nextComplaintTime_;
};

}  // namespace tallivar
