/*
 * Searches and cuts UTF-8 texts without copying, so the text must outlive the result.
 * `SubstringByLength` is the one place that knows where characters begin, and the searches by
 * letter rely on it. The cuts look for a mark or slash, and those that keep the rest share
 * `Behind`.
 */
#include "game/common/text/Substrings.h"

#include <stdexcept>
#include <string>

namespace tallivar {
namespace {

constexpr size_t nowhere = std::string_view::npos;
constexpr std::string_view slashes = "/\\";

std::string_view Behind(std::string_view text, size_t markAt, size_t markLength) {
    return markAt == nowhere ? text : text.substr(markAt + markLength);
}

// Returns the match inside `text` instead of the piece itself, so the result doesn't depend on the
// memory of the piece.
std::string_view Where(std::string_view text, std::string_view piece) {
    const size_t at = text.find(piece);
    return at == nowhere ? std::string_view() : text.substr(at, piece.size());
}

}  // namespace

std::string_view ContainsString(std::string_view text, std::span<const std::string_view> candidates) {
    for (const std::string_view candidate : candidates) {
        if (text.find(candidate) != nowhere) return Where(text, candidate);
    }
    return {};
}

std::string_view ContainsString(std::string_view text, std::string_view letters) {
    while (!letters.empty()) {
        const std::string_view letter = SubstringByLength(letters, 1);
        if (text.find(letter) != nowhere) return Where(text, letter);
        letters.remove_prefix(letter.size());
    }
    return {};
}

// "ab" isn't found in "aab", because the comparison starts at the first a and isn't repeated at
// the second.
bool ContainsStringLength(std::string_view text, std::string_view data) {
    const size_t at = text.find(SubstringByLength(data, 1));
    return !text.empty() && at != nowhere && text.substr(at).starts_with(data);
}

std::string_view SubstringByLength(std::string_view text, int letters) {
    for (size_t at = 0; at < text.size(); ++at) {
        // Bytes of the form 10xxxxxx continue a character. For two letters of "aéb" the count
        // reaches 0 at é, the second byte of é is skipped, and the cut comes before b, after three
        // bytes.
        const bool beginsLetter = (text[at] & 0xc0) != 0x80;
        if (beginsLetter && letters-- <= 0) return text.substr(0, at);
    }
    return text;
}

std::string_view GetRemoveLastIndexOf(std::string_view text, char mark) { return text.substr(0, text.rfind(mark)); }

std::string_view GetRemoveLastPreIndexOf(std::string_view text, std::string_view mark) {
    return Behind(text, text.find(mark), mark.size());
}

std::string_view GetRemoveLastPreLastIndexOf(std::string_view text, std::string_view mark) {
    return Behind(text, text.rfind(mark), mark.size());
}

std::string_view GetFileLastPath(std::string_view path) {
    const size_t slash = path.find_last_of(slashes);
    if (slash == nowhere) throw std::invalid_argument("\"" + std::string(path) + "\" names no folder");
    return path.substr(0, slash);
}

// A path that ends in a slash gives an empty name.
std::string_view GetFileName(std::string_view path) { return Behind(path, path.find_last_of(slashes), 1); }

}  // namespace tallivar
