/*
 * Keeps the values in a map in memory and moves them to and from one JSON file. The constructor
 * reads the file, the getters and setters touch only the map, and Save hands a copy of the map to
 * the file writer, which turns it into text when it writes. Two counters, changes_ and
 * savedChanges_, tell whether there is anything to write.
 */
#include "engine/core/files/Preferences.h"

#include <cmath>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "engine/core/fields/Json.h"
#include "engine/core/files/FileWriter.h"
#include "engine/core/text/MendUtf8.h"

namespace tallivar {

Path Preferences::File() { return The<System>().DataFolder() / "preferences.json"; }

Preferences::Preferences() {
    Read();
    // A file that couldn't be read counts as a change, so that the next Save writes a new one even
    // if no value is set.
    if (unreadable_) ++changes_;
    TryToKeep(unreadable_);
}

int Preferences::Int(std::string_view key, int otherwise) const {
    const Json& value = Find(key);
    // A whole number beyond the range of int, such as 3000000000, gives the fallback and isn't
    // truncated.
    return value.IsWhole() && std::in_range<int>(value.Whole()) ? value.Int() : otherwise;
}

float Preferences::Float(std::string_view key, float otherwise) const {
    const Json& value = Find(key);
    return value.IsNumber() ? value.Float() : otherwise;
}

std::string Preferences::Text(std::string_view key, std::string_view otherwise) const {
    const Json& value = Find(key);
    return value.IsText() ? value.Text() : std::string(otherwise);
}

void Preferences::Set(std::string_view key, int value) { Store(key, value); }
void Preferences::Set(std::string_view key, std::string value) { Store(key, std::move(value)); }

void Preferences::Set(std::string_view key, float value) {
    if (!std::isfinite(value)) return Log::Error("The preference {0} takes finite numbers only.", key);
    Store(key, value);
}

void Preferences::Delete(std::string_view key) { changes_ += values_.erase(std::string(key)); }

void Preferences::DeleteAll() {
    values_.clear();
    ++changes_;
}

void Preferences::Save(std::function<void(const DiskError*)> answer) {
    if (!answer) answer = [](const DiskError*) {};
    if (changes_ == savedChanges_) return answer(nullptr);
    // This comes before Put, so that the unreadable file isn't replaced while its copy can't be
    // stored.
    if (const std::optional<DiskError> error = TryToKeep(unreadable_)) {
        onSavingFails.Raise();
        return answer(&*error);
    }

    // The copied map shares its values, which are never modified, so a later Set doesn't affect
    // this text. The count is copied too: if Save runs at 5 changes and a Set follows before the
    // callback, savedChanges_ becomes 5 while changes_ is 6, and the next Save writes again.
    The<FileWriter>().Put(
        File(), [values = values_, lastKey = lastKey_] { return TextOf(values, lastKey); },
        [self = Ref(this), changes = changes_, answer = std::move(answer)](const DiskError* error) {
            if (error) Log::WarningOnce("The preferences can't be saved: {0}", error->what());
            if (self && !error) self->savedChanges_ = changes;
            if (self && error) self->onSavingFails.Raise();
            answer(error);
        });
}

std::string Preferences::TextOf(const Values& values, std::string_view lastKey) {
    std::string text = "{";
    const auto addLine = [&text](const Values::value_type& line) {
        // With only the opening brace the size is 1, so the first line gets no comma before it.
        text += text.size() > 1 ? ",\n  " : "\n  ";
        AppendJsonText(text, line.first);
        text.append(": ").append(line.second->Dump());
    };
    for (const auto& line : values) {
        if (line.first != lastKey) addLine(line);
    }
    if (const auto last = values.find(lastKey); last != values.end()) addLine(*last);
    return text + "\n}\n";
}

void Preferences::Read() {
    try {
        const std::string text = The<FileWriter>().GetDisk().Read(File()).value_or("");
        if (text.empty() || Take(text)) return;
        unreadable_ = DamagedFileCopy{File(), text, "is damaged"};
        Take(MendUtf8(text));
    } catch (const DiskError& error) {
        unreadable_ = DamagedFileCopy{File(), std::nullopt, Format("can't be read ({0})", error.what())};
    }
}

bool Preferences::Take(std::string_view text) {
    try {
        // Parsing ends before the first value is stored, so text that can't be parsed leaves the
        // map as it was, and Read can try again with the mended text.
        Json record = Json::Parse(text);
        for (JsonMember& member : record.Members()) values_[member.key] = std::make_shared<const Json>(std::move(member.value));
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

const Json& Preferences::Find(std::string_view key) const {
    static const Json nothing;
    const auto found = values_.find(key);
    return found == values_.end() ? nothing : *found->second;
}

void Preferences::Store(std::string_view key, Json value) {
    const Json& before = Find(key);
    // The kinds are compared as well, so a value of another kind is stored even if the two compare
    // equal.
    if (before.GetKind() == value.GetKind() && before == value) return;
    values_[std::string(key)] = std::make_shared<const Json>(std::move(value));
    ++changes_;
}

}  // namespace tallivar
