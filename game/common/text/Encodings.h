#pragma once

// Text files from other people's tools. Inside the game every text is UTF-8.
//   guessing     GuessEncoding, GuessFileEncoding, IsGBKOrUTF8, IsUTF8BytesWithBom, IsUtf8WithoutBom, IsPlainASCII
//   converting   DecodeText, EncodeText, ByteOrderMark

#include <filesystem>
#include <string>
#include <string_view>

namespace tallivar {

// `Unicode` is UTF-16 with the low byte first. `Unknown` and `ASCII` are read and written as UTF-8.
enum class EncodingType { Unknown, UTF8, BigEndianUnicode, Unicode, ASCII, GBK };

// Plain ASCII is good UTF-8 and is called that. Too few bytes to tell, such as half a byte order mark, give `Unknown`.
EncodingType GuessEncoding(std::string_view bytes);

// Looks at the first hundred bytes. Throws if there is no such file.
EncodingType GuessFileEncoding(const std::filesystem::path& file);

// Whichever of the two reads the file as fewer characters; UTF-8 if they agree.
EncodingType IsGBKOrUTF8(const std::filesystem::path& file);

bool IsUTF8BytesWithBom(std::string_view bytes);
bool IsUtf8WithoutBom(std::string_view bytes);  // a sample may end in the middle of a character
bool IsPlainASCII(std::string_view bytes);

// A byte order mark overrules `encoding` and is dropped. What cannot be converted becomes U+FFFD when read and '?' when written.
std::string DecodeText(std::string_view bytes, EncodingType encoding);
std::string EncodeText(std::string_view text, EncodingType encoding);

// Empty for an encoding that has none.
std::string_view ByteOrderMark(EncodingType encoding);

}  // namespace tallivar
