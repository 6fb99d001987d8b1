#pragma once

// Encodings of text files from other tools. Inside the game all text is UTF-8.
//   guessing     GuessEncoding, GuessFileEncoding, IsGBKOrUTF8, IsUTF8BytesWithBom, IsUtf8WithoutBom, IsPlainASCII
//   converting   DecodeText, EncodeText, ByteOrderMark

#include <filesystem>
#include <string>
#include <string_view>

namespace tallivar {

// `Unicode` is little-endian UTF-16. `Unknown` and `ASCII` are read and written as UTF-8.
enum class EncodingType { Unknown, UTF8, BigEndianUnicode, Unicode, ASCII, GBK };

// Returns the encoding of a text, judged by its bytes. Plain ASCII is reported as UTF-8. If there are too few bytes to decide, such as half
// a byte order mark, the result is `Unknown`.
EncodingType GuessEncoding(std::string_view bytes);

// Returns the encoding of a file, judged by its first hundred bytes. Throws if the file doesn't exist.
EncodingType GuessFileEncoding(const std::filesystem::path& file);

// Returns GBK or UTF-8: the one in which the file has fewer characters, or UTF-8 if both give the same number.
EncodingType IsGBKOrUTF8(const std::filesystem::path& file);

bool IsUTF8BytesWithBom(std::string_view bytes);
bool IsUtf8WithoutBom(std::string_view bytes);  // a sample may end in the middle of a character
bool IsPlainASCII(std::string_view bytes);

// A byte order mark overrides `encoding` and is removed. Characters that can't be converted become U+FFFD when read and '?' when written.
std::string DecodeText(std::string_view bytes, EncodingType encoding);
std::string EncodeText(std::string_view text, EncodingType encoding);

// Returns the bytes that mark a file as having this encoding. Empty for encodings without such a mark.
std::string_view ByteOrderMark(EncodingType encoding);

}  // namespace tallivar
