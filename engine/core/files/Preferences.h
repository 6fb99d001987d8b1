#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "engine/core/The.h"
#include "engine/core/files/DamagedFileCopy.h"

namespace tallivar {

class Json;

// Small values by name that outlive the program: The<Preferences>(). They are one file in the data folder, a value a line, for people to
// read and mend. It is read at first use and written only by Save.
class Preferences : public Object {
public:
    static Path File();
    Preferences();

    // A value of another type counts as absent, but a whole number also serves as a float
    int Int(std::string_view key, int otherwise = 0) const;
    float Float(std::string_view key, float otherwise = 0) const;
    std::string Text(std::string_view key, std::string_view otherwise = {}) const;
    bool Has(std::string_view key) const { return values_.contains(key); }

    // A float that isn't finite is refused with a log line
    void Set(std::string_view key, int value);
    void Set(std::string_view key, float value);
    void Set(std::string_view key, std::string value);
    void Delete(std::string_view key);
    void DeleteAll();

    // Lines are sorted by key, but one very long one may go to the end, out of the reader's way.
    void WriteLast(std::string key) { lastKey_ = std::move(key); }
    // Hands the file to the writer and returns. If there is nothing to hand over, the answer comes inside the call.
    void Save(std::function<void(const DiskError*)> answer = nullptr);

private:
    // Values never change, so the writer's thread can share them.
    using Values = std::map<std::string, std::shared_ptr<const Json>, std::less<>>;

    static std::string TextOf(const Values& values, std::string_view lastKey);
    void Read();
    bool Take(std::string_view text);
    const Json& Find(std::string_view key) const;
    void Store(std::string_view key, Json value);

    Values values_;
    std::string lastKey_;
    std::uint64_t changes_ = 0, savedChanges_ = 0;
    std::optional<DamagedFileCopy> unreadable_;  // until it is kept, the file isn't written
};

}  // namespace tallivar
