#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/The.h"
#include "engine/core/files/DamagedFileCopy.h"

namespace tallivar {

class Json;

// Small named values that are kept between sessions: The<Preferences>(). They are one text file in the data folder with a value on each
// line, so that people can read and correct it. It is read on first use and written only by Save.
class Preferences : public Object {
public:
    static Path File();
    Preferences();

    // Return the value, or "otherwise" if it is missing or of another type. A whole number also counts as a float
    int Int(std::string_view key, int otherwise = 0) const;
    float Float(std::string_view key, float otherwise = 0) const;
    std::string Text(std::string_view key, std::string_view otherwise = {}) const;
    bool Has(std::string_view key) const { return values_.contains(key); }

    // Change values in memory only. A float that isn't finite is ignored with a log line
    void Set(std::string_view key, int value);
    void Set(std::string_view key, float value);
    void Set(std::string_view key, std::string value);
    void Delete(std::string_view key);
    void DeleteAll();

    // Moves the line with this key to the end of the file, which is otherwise sorted by key. Use it for a very long value, so that the file
    // stays readable.
    void WriteLast(std::string key) { lastKey_ = std::move(key); }
    // Hands the values to the file writer and returns. The callback is called when the file is written, or at once if nothing has changed.
    void Save(std::function<void(const DiskError*)> answer = nullptr);
    // Raised each time the values can't be written.
    Event<> onSavingFails;

private:
    // The stored values by key. They are never modified, only replaced, so the writer's thread can share them.
    using Values = std::map<std::string, std::shared_ptr<const Json>, std::less<>>;

    static std::string TextOf(const Values& values, std::string_view lastKey);
    void Read();
    bool Take(std::string_view text);
    const Json& Find(std::string_view key) const;
    void Store(std::string_view key, Json value);

    Values values_;
    std::string lastKey_;
    std::uint64_t changes_ = 0, savedChanges_ = 0;
    std::optional<DamagedFileCopy> unreadable_;  // what couldn't be read; the file isn't overwritten until this copy is stored
};

}  // namespace tallivar
