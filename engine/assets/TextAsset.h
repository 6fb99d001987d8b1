#pragma once

#include <string>

#include "engine/core/fields/Asset.h"

namespace tallivar {

// Plain text or bytes: any .csv, .txt, .json or .bytes file that belongs to no other kind of asset. Its address is its path without the
// ending, such as "Config/Agent".
class TextAsset : public Asset {
public:
    const std::string& Text() const { return text_; }
    // The ending of the file's name, for example ".csv".
    const std::string& Ending() const { return ending_; }

    void Read(const AssetFile& file, std::string bytes) override;

private:
    std::string text_;
    std::string ending_;
};

}  // namespace tallivar
