/*
 * Enciphers and deciphers texts with OpenSSL's EVP functions. `With` checks the sizes of key and
 * start vector, so `Run` can rely on them. `Encrypt` runs the cipher and then writes Base64,
 * `Decrypt` goes the other way, and a failed step ends in `Unchanged`. Each call begins with the
 * same start vector, so equal texts give equal results, which the file store needs to find its
 * enciphered keys.
 */
#include "game/state/settings/stores/DesHelper.h"

#include <openssl/evp.h>

#include <memory>

#include "engine/core/Log.h"

namespace tallivar {
namespace {

constexpr std::size_t blockSize = 8;

const unsigned char* BytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* RoomIn(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string ToBase64(std::string_view bytes) {
    // Leaves room for the zero byte that EVP_EncodeBlock adds. Eight bytes need 12 characters and
    // that zero, and 8 / 3 * 4 + 5 is 13.
    std::string text(bytes.size() / 3 * 4 + 5, '\0');
    text.resize(EVP_EncodeBlock(RoomIn(text), BytesOf(bytes), static_cast<int>(bytes.size())));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string bytes(text.size(), '\0');
    const int count = EVP_DecodeBlock(RoomIn(bytes), BytesOf(text), static_cast<int>(text.size()));
    const int padding = text.ends_with("==") ? 2 : text.ends_with('=');
    // EVP_DecodeBlock returns -1 for invalid text and counts padding as bytes. Twelve characters
    // with one "=" give 9, of which 8 are real.
    if (count < padding) return std::nullopt;
    bytes.resize(count - padding);
    return bytes;
}

std::string Unchanged(std::string_view text) {
    Log::Error("The cipher can't work on a text of {0} bytes.", text.size());
    return std::string(text);
}

}  // namespace

std::optional<DesHelper> DesHelper::With(std::string key, std::string startVector) {
    if (key.size() != blockSize || startVector.size() != blockSize) return std::nullopt;
    return DesHelper(std::move(key), std::move(startVector));
}

std::string DesHelper::Encrypt(std::string_view text) const {
    const std::optional<std::string> bytes = Run(text, true);
    return bytes ? ToBase64(*bytes) : Unchanged(text);
}

std::string DesHelper::Decrypt(std::string_view text) const {
    const std::optional<std::string> bytes = FromBase64(text);
    const std::optional<std::string> plain = bytes ? Run(*bytes, false) : std::nullopt;
    return plain ? *plain : Unchanged(text);
}

std::optional<std::string> DesHelper::Run(std::string_view bytes, bool enciphers) const {
    // The library no longer supports single DES. Triple DES with three equal keys gives the same result.
    const std::string tripleKey = key_ + key_ + key_;
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds one to eight bytes, so a text of 8 bytes grows to 16.
    std::string result(bytes.size() + blockSize, '\0');
    int body = 0, tail = 0;
    const bool worked =
        context && EVP_CipherInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, BytesOf(tripleKey), BytesOf(startVector_), enciphers) &&
        EVP_CipherUpdate(context.get(), RoomIn(result), &body, BytesOf(bytes), static_cast<int>(bytes.size())) &&
        EVP_CipherFinal_ex(context.get(), RoomIn(result) + body, &tail);
    if (!worked) return std::nullopt;
    result.resize(body + tail);
    return result;
}

}  // namespace tallivar
