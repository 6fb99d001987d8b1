#include "tools/tables/rules/HouseRules.h"

#include "engine/core/Folders.h"
#include "engine/core/text/Format.h"
#include "game/config/table/TableFiles.h"

namespace tallivar {

Json SettingsOfTheGame(std::string_view name) {
    const TableFiles settings = TableFiles().PutFolder(ContentFolder() / "settings", "settings");
    return Json::Parse(settings.Read(Format("settings/{0}", name)).value_or("{}"));
}

}  // namespace tallivar
