#pragma once

#include <filesystem>
#include <string_view>

#include "engine/core/Folders.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {

// A copy of one of the data folders in tests/saves, which goes when the test does:
//
//     const SaveCopy save("regular");
//     App app({.dataFolder = save.Path()});
class SaveCopy {
public:
    explicit SaveCopy(std::string_view name) {
        std::filesystem::copy(ProgramFolder() / "tests" / "saves" / name, Path(), std::filesystem::copy_options::recursive);
    }

    const std::filesystem::path& Path() const { return folder_.Path(); }

private:
    ContentRoot folder_{};
};

}  // namespace tallivar
