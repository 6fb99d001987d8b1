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

// Small named values that are kept between sessions: The<Preferences>(). They are one text file in the data folder with a value on each
// line, so that people can read and correct it. It is read on first use and written only by Save.
class Preferences : public Object {
public:
    static Path File();
    Preferences();

    // Returns "otherwise" if the value is missing or of another type. A whole number also counts as a float
    int Int(std::string_view key, int otherwise = 0) const;
    float Float(std::string_view key, float otherwise = 0) const;
    std::string Text(std::string_view key, std::string_view otherwise = {}) const;
    bool Has(std::string_view key) const { return values_.contains(key); }

    // A float that isn't finite is rejected with a log line
    void Set(std::string_view key, int value);
    void Set(std::string_view key, float value);
    void Set(std::string_view key, std::string value);
    void Delete(std::string_view key);
    void DeleteAll();

    // Lines are sorted by key. This puts a very long one at the end, so that the file stays readable.
    void WriteLast(std::string key) { lastKey_ = std::move(key); }
    // Passes the file to the writer and returns. If nothing has changed, the callback is called at once.
    void Save(std::function<void(const DiskError*)> answer = nullptr);

private:
    // Values are never modified, so the writer's thread can share them.
    using Values = std::map<std::string, std::shared_ptr<const Json>, std::less<>>;

    static std::string TextOf(const Values& values, std::string_view lastKey);
    void Read();
    bool Take(std::string_view text);
    const Json& Find(std::string_view key) const;
    void Store(std::string_view key, Json value);

    Values values_;
    std::string lastKey_;
    std::uint64_t changes_ = 0, savedChanges_ = 0;
    std::optional<DamagedFileCopy> unreadable_;  // the file isn't written until this copy is kept
};

}  // namespace tallivar
