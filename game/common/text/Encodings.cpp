/*
 * Guesses how text is encoded and converts it to and from UTF-8. DecodeText and EncodeText both
 * run through Convert, which opens its own iconv converter for each call and replaces what can't
 * be converted instead of failing. Byte order marks take precedence over other evidence when
 * guessing and over the caller's choice when decoding. The functions that take a path load the
 * whole file first and throw if ReadFile returns nothing.
 */
#include "game/common/text/Encodings.h"

#include "game/common/data/Files.h"

#include <iconv.h>
#include <algorithm>
#include <bit>
#include <cerrno>
#include <memory>
#include <stdexcept>

namespace tallivar {
namespace {

// Only encodings that have a mark may be listed. ByteOrderMark returns an empty text for others,
// and all bytes start with that.
constexpr EncodingType markedEncodings[] = {EncodingType::BigEndianUnicode, EncodingType::Unicode, EncodingType::UTF8};
constexpr size_t sampleSize = 100;

const char* SystemName(EncodingType encoding) {
    switch (encoding) {
        case EncodingType::BigEndianUnicode: return "UTF-16BE";
        case EncodingType::Unicode: return "UTF-16LE";
        case EncodingType::GBK: return "GBK";
        // Unknown ends up here too and is treated as UTF-8.
        default: return "UTF-8";
    }
}

// In UTF-8, the bytes after the first of a character have the form 10xxxxxx.
bool ContinuesCharacter(char byte) { return (byte & 0xC0) == 0x80; }

// The number of bytes to skip if the first character can't be converted.
size_t SizeOfBadCharacter(std::string_view bytes, EncodingType encoding) {
    if (encoding == EncodingType::Unicode || encoding == EncodingType::BigEndianUnicode) return std::min<size_t>(bytes.size(), 2);
    if (encoding == EncodingType::GBK) return 1;
    // The leading ones of the first byte announce the character's length, but only continuing
    // bytes that are really there are skipped. E4 announces three, yet in E4 B8 41 two are
    // skipped, and the letter 41 is kept. The size is at least 1, so Convert moves on each time.
    const size_t announced = std::countl_one(static_cast<unsigned char>(bytes[0]));
    size_t size = 1;
    while (size < announced && size < bytes.size() && ContinuesCharacter(bytes[size])) ++size;
    return size;
}

// Replaces characters that can't be converted with `substitute`.
std::string Convert(std::string_view bytes, EncodingType from, EncodingType to, std::string_view substitute) {
    // iconv_open takes the target first and the source second.
    const iconv_t opened = iconv_open(SystemName(to), SystemName(from));
    if (opened == reinterpret_cast<iconv_t>(-1))
        throw std::runtime_error(std::string("This system cannot convert ") + SystemName(from) + " to " + SystemName(to));
    const std::unique_ptr<void, int (*)(iconv_t)> converter(opened, iconv_close);

    std::string converted;
    char* in = const_cast<char*>(bytes.data());
    size_t inLeft = bytes.size();
    while (inLeft > 0) {
        char buffer[4096];
        char* out = buffer;
        size_t outLeft = sizeof buffer;
        // iconv advances both pointers and both counts. E2BIG only means that the buffer is full,
        // and the next pass continues from there. Other errors leave `in` at the character that
        // failed.
        const bool stuck = iconv(converter.get(), &in, &inLeft, &out, &outLeft) == static_cast<size_t>(-1) && errno != E2BIG;
        // Whatever was converted before the error must be added before the substitute to keep the
        // order.
        converted.append(buffer, out);
        if (stuck) {
            // Added as raw bytes, so the substitute must already be in the target encoding.
            converted += substitute;
            const size_t passed = SizeOfBadCharacter({in, inLeft}, from);
            in += passed;
            inLeft -= passed;
        }
    }
    return converted;
}

std::string ReadExistingFile(const std::filesystem::path& file) {
    std::optional<std::string> bytes = ReadFile(file);
    if (!bytes) throw std::runtime_error("文件 " + file.string() + " 不存在!");  // the file doesn't exist
    return std::move(*bytes);
}

auto CountCharacters(std::string_view text) {
    // Counts the bytes that begin a character, so the text must be UTF-8.
    return std::ranges::count_if(text, [](char byte) { return !ContinuesCharacter(byte); });
}

}  // namespace

EncodingType GuessEncoding(std::string_view bytes) {
    for (const EncodingType encoding : markedEncodings) {
        if (bytes.starts_with(ByteOrderMark(encoding))) return encoding;
        // Bytes that end within a mark could still become one, so they are left undecided. Empty
        // input ends here as well.
        if (ByteOrderMark(encoding).starts_with(bytes)) return EncodingType::Unknown;
    }
    return IsUtf8WithoutBom(bytes) ? EncodingType::UTF8 : EncodingType::Unknown;
}

// The sample may end in the middle of a character, which IsUtf8WithoutBom accepts.
EncodingType GuessFileEncoding(const std::filesystem::path& file) { return GuessEncoding(ReadExistingFile(file).substr(0, sampleSize)); }

EncodingType IsGBKOrUTF8(const std::filesystem::path& file) {
    const std::string bytes = ReadExistingFile(file);
    // The wrong encoding tends to give more characters. D6 D0 is one character in GBK, but two
    // replacement characters when read as UTF-8. A tie gives UTF8, as for plain ASCII or a file
    // with a byte order mark, which overrides both decodings.
    const bool gbkIsShorter =
        CountCharacters(DecodeText(bytes, EncodingType::GBK)) < CountCharacters(DecodeText(bytes, EncodingType::UTF8));
    return gbkIsShorter ? EncodingType::GBK : EncodingType::UTF8;
}

bool IsUTF8BytesWithBom(std::string_view bytes) { return bytes.starts_with(ByteOrderMark(EncodingType::UTF8)); }

bool IsUtf8WithoutBom(std::string_view bytes) {
    int bytesOwed = 0;
    for (const char byte : bytes) {
        if (bytesOwed > 0) {
            if (!ContinuesCharacter(byte)) return false;
            --bytesOwed;
            continue;
        }
        const int length = std::countl_one(static_cast<unsigned char>(byte));
        // One leading one marks a continuing byte without a beginning. Lengths up to 6 are
        // accepted, and only this bit pattern is checked, not the character's value.
        if (length == 1 || length > 6) return false;
        bytesOwed = std::max(length - 1, 0);
    }
    // A character that is still incomplete at the end doesn't count against the text.
    return true;
}

bool IsPlainASCII(std::string_view bytes) {
    return std::ranges::none_of(bytes, [](char byte) { return byte & 0x80; });
}

std::string DecodeText(std::string_view bytes, EncodingType encoding) {
    for (const EncodingType marked : markedEncodings) {
        if (!bytes.starts_with(ByteOrderMark(marked))) continue;
        // The mark is removed so that it doesn't become part of the text. The loop then stops, so
        // only one mark is taken off.
        bytes.remove_prefix(ByteOrderMark(marked).size());
        encoding = marked;
        break;
    }
    return Convert(bytes, encoding, EncodingType::UTF8, "\uFFFD");
}

std::string EncodeText(std::string_view text, EncodingType encoding) {
    // The question mark is converted first because Convert inserts its substitute unchanged. In
    // UTF-16 it needs two bytes, and a single one would shift everything after it. No byte order
    // mark is written.
    return Convert(text, EncodingType::UTF8, encoding, Convert("?", EncodingType::UTF8, encoding, ""));
}

std::string_view ByteOrderMark(EncodingType encoding) {
    switch (encoding) {
        // None of the marks contains a zero byte, so each literal gives its full length.
        case EncodingType::UTF8: return "\xEF\xBB\xBF";
        case EncodingType::BigEndianUnicode: return "\xFE\xFF";
        case EncodingType::Unicode: return "\xFF\xFE";
        default: return {};
    }
}

}  // namespace tallivar
