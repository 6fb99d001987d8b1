#include "tests/support/TrialDisk.h"

#include <algorithm>

#include "engine/core/Random.h"

namespace tallivar {
namespace {

[[noreturn]] void Refuse(const Path& path) { throw DiskError(path.string() + ": the trial disk refuses"); }

}  // namespace

TrialDisk::TrialDisk(const Path& root) { Plant(root, {}); }

void TrialDisk::Restart() {
    mishap = {};
    calls_.clear();
}

void TrialDisk::CutPower(std::uint64_t seed) {
    Random dice(seed);
    for (const NameChange& change : std::exchange(unflushedNames_, {})) {
        if (dice.Chance(0.5f)) change.ApplyTo(safeNames_);
    }

    // Folders sort before what they hold, and what lay in a lost folder is lost with it.
    names_.clear();
    for (const auto& [path, contents] : safeNames_) {
        if (path.has_relative_path() && !names_.contains(path.parent_path())) continue;
        const std::string left = Torn(*contents, dice);
        names_[path] = std::make_shared<Contents>(Contents{left, left});
    }
    safeNames_ = names_;
    Restart();
}

std::string TrialDisk::Torn(const Contents& contents, Random& dice) {
    constexpr std::size_t piece = 64;
    if (contents.bytes == contents.flushed) return contents.bytes;
    std::string left = contents.flushed;
    if (dice.Chance(0.7f)) left.resize(contents.bytes.size());
    for (std::size_t first = 0; first < std::min(left.size(), contents.bytes.size()); first += piece) {
        if (dice.Chance(0.5f)) left.replace(first, piece, contents.bytes, first, piece);
    }
    return left;
}

std::optional<std::string> TrialDisk::Peek(const Path& file) const {
    return names_.contains(file) ? std::optional(names_.at(file)->bytes) : std::nullopt;
}

std::vector<std::string> TrialDisk::TextsIn(const Path& folder) const {
    std::vector<std::string> texts;
    for (const auto& [path, contents] : names_) {
        if (path.parent_path() == folder) texts.push_back(contents->bytes);
    }
    return texts;
}

std::size_t TrialDisk::BytesInUse() const {
    std::size_t sum = 0;
    for (const auto& [path, contents] : names_) sum += contents->bytes.size();
    return sum;
}

void TrialDisk::Plant(const Path& file, std::string bytes) {
    if (file.has_relative_path() && !names_.contains(file.parent_path())) Plant(file.parent_path(), {});
    names_[file] = safeNames_[file] = std::make_shared<Contents>(Contents{bytes, bytes});
}

std::optional<std::string> TrialDisk::Read(const Path& file) {
    Call(file, unreadable.contains(file) && names_.contains(file));
    return Peek(file);
}

void TrialDisk::Write(const Path& file, std::string_view bytes) {
    const bool fails = NextCallFails(bytes.size());
    const bool isOver = fails && std::ssize(calls_) > mishap.call;
    if (isOver || !names_.contains(file.parent_path()) || unwritable.contains(file.parent_path())) Refuse(file);

    if (!names_.contains(file)) ChangeName({{}, file, std::make_shared<Contents>()});
    names_[file]->bytes.clear();
    const std::size_t left = Room(file);
    names_[file]->bytes = bytes.substr(0, fails ? mishap.bytes : left);
    names_[file]->flushIsLost = false;
    if (fails || bytes.size() > left) Refuse(file);
}

void TrialDisk::Flush(const Path& file) {
    const bool fails = NextCallFails();
    if (!names_.contains(file)) Refuse(file);
    Contents& contents = *names_[file];
    contents.flushIsLost |= fails;
    if (!contents.flushIsLost) contents.flushed = contents.bytes;
    if (fails) Refuse(file);
}

void TrialDisk::Rename(const Path& from, const Path& to) {
    Call(to, !names_.contains(from) || !names_.contains(to.parent_path()));
    ChangeName({from, to, names_[from]});
}

void TrialDisk::Remove(const Path& file) {
    Call(file);
    ChangeName({file, {}, nullptr});
}

void TrialDisk::MakeFolder(const Path& folder) {
    Call(folder);
    Path path;
    for (const Path& step : folder) {
        if (!names_.contains(path /= step)) ChangeName({{}, path, std::make_shared<Contents>()});
    }
}

void TrialDisk::FlushFolder(const Path& folder) {
    Call(folder);
    std::erase_if(unflushedNames_, [&](const NameChange& change) {
        const bool isHere = (change.contents ? change.made : change.gone).parent_path() == folder;
        if (isHere) change.ApplyTo(safeNames_);
        return isHere;
    });
}

std::vector<std::string> TrialDisk::List(const Path& folder) {
    Call(folder);
    std::vector<std::string> names;
    for (const auto& [path, contents] : names_) {
        if (path.parent_path() == folder) names.push_back(path.filename());
    }
    return names;
}

bool TrialDisk::NextCallFails(std::size_t bytes) {
    calls_.push_back(bytes);
    return std::ssize(calls_) == mishap.call || (mishap.isLast && std::ssize(calls_) > mishap.call);
}

void TrialDisk::Call(const Path& path, bool isRefused) {
    if (NextCallFails() || isRefused) Refuse(path);
}

void TrialDisk::ChangeName(NameChange change) {
    change.ApplyTo(names_);
    unflushedNames_.push_back(std::move(change));
}

void TrialDisk::NameChange::ApplyTo(Names& names) const {
    names.erase(gone);
    if (contents) names[made] = contents;
}

}  // namespace tallivar
