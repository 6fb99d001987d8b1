/*
 * Puts damaged player data aside before it is overwritten. Keep secures the folder, chooses a
 * name, and then copies the text or moves the file. TryToKeep turns a failure into a return value
 * and leaves the variable set, so that a later call can try again.
 */
#include "engine/core/files/DamagedFileCopy.h"

#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "engine/core/files/FileWriter.h"
#include "engine/core/text/Checksum.h"

namespace tallivar {
namespace {

Path PlaceFor(const Path& file, std::string_view mark) {
    return DamagedFileCopy::Folder() / Format("{0}-{1}{2}", file.stem().string(), mark, file.extension().string());
}

Path FreePlaceForUnread(Disk& disk, const Path& file) {
    // Unread data has no checksum to name it by, so the first free number is used and earlier
    // files aren't replaced.
    for (int number = 1;; ++number) {
        const Path place = PlaceFor(file, Format("unread-{0}", number));
        if (!disk.Holds(place)) return place;
    }
}

void Copy(Disk& disk, std::string_view text, const Path& place) {
    // The same name means the same checksum, so the text is already there. Its folder is flushed
    // in case an earlier run ended between renaming and flushing.
    if (disk.Holds(place)) return disk.FlushFolder(place.parent_path());
    ReplaceFile(disk, place, text);
}

void Move(Disk& disk, const Path& file, const Path& place) {
    disk.Rename(file, place);
    // The new folder is flushed first, so that the new name is stored before the old one is given
    // up.
    disk.FlushFolder(place.parent_path());
    disk.FlushFolder(file.parent_path());
}

}  // namespace

Path DamagedFileCopy::Folder() { return The<System>().DataFolder() / "GameSave" / "kept"; }

void DamagedFileCopy::Keep(Disk& disk) const {
    if (!text && !disk.Holds(file)) return;
    SecureFolder(disk, Folder().parent_path());
    SecureFolder(disk, Folder());

    const Path place = text ? PlaceFor(file, Checksum(*text)) : FreePlaceForUnread(disk, file);
    if (!text) {
        Move(disk, file, place);
    } else {
        try {
            Copy(disk, *text, place);
        } catch (const DiskError&) {
            // If the disk is full there is no room for a copy, but renaming still works.
            if (!mayMoveFile) throw;
            Move(disk, file, place);
        }
    }
    Log::WarningOnce("{0} {1}. It is kept as {2}.", file.filename().string(), reason,
                     place.lexically_relative(The<System>().DataFolder()).string());
}

std::optional<DiskError> TryToKeep(std::optional<DamagedFileCopy>& copy) {
    try {
        if (copy) copy->Keep(The<FileWriter>().GetDisk());
        copy.reset();
        return std::nullopt;
    } catch (const DiskError& error) {
        Log::WarningOnce("{0} {1}, and can't be put aside: {2}", copy->file.filename().string(), copy->reason, error.what());
        return error;
    }
}

}  // namespace tallivar
