/*
 * Keeps a file's bytes unchanged, together with its ending including the dot, and leaves parsing
 * to whoever asks for the text.
 */
#include "engine/assets/TextAsset.h"

#include <utility>

#include "engine/assets/AssetKind.h"
#include "engine/assets/Catalogue.h"

namespace tallivar {

REGISTER_ASSET(TextAsset, .endings = {".csv", ".txt", ".json", ".bytes"}, .addressing = Addressing::ByPath);

void TextAsset::Read(const AssetFile& file, std::string bytes) {
    text_ = std::move(bytes);
    ending_ = file.path.extension().string();
}

}  // namespace tallivar
