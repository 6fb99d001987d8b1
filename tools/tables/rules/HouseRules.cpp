#include "tools/tables/rules/HouseRules.h"

#include "engine/core/Folders.h"
#include "engine/core/text/Format.h"
#include "game/common/data/Files.h"

namespace tallivar {

Json FileOfTheGame(std::string_view path) { return Json::Parse(ReadFile(ContentFolder() / Format("{0}.json", path)).value_or("{}")); }

}  // namespace tallivar
