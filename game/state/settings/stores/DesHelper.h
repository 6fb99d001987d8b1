#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace tallivar {

// DES in CBC mode with PKCS7 padding, written as Base64. It only hides a file from casual readers and is no protection.
class DesHelper {
public:
    // Creates a cipher with this key and start vector. The result is empty unless both have eight bytes.
    static std::optional<DesHelper> With(std::string key, std::string startVector);

    // Encrypt and decrypt a text. If this fails, an error is logged and the text is returned unchanged
    std::string Encrypt(std::string_view text) const;
    std::string Decrypt(std::string_view text) const;

private:
    DesHelper(std::string key, std::string startVector) : key_(std::move(key)), startVector_(std::move(startVector)) {}
    std::optional<std::string> Run(std::string_view bytes, bool enciphers) const;

    std::string key_, startVector_;
};

}  // namespace tallivar
