/*
 * Fills a record of KeyValueData from the JSON file named after its class, such as
 * "Config/KeyValueDefine/GlobalDefine". The files come from the current TableSet, so one must be
 * available before the first read.
 */
#include "game/config/settings/KeyValueData.h"

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/JsonFields.h"
#include "game/config/table/TableSet.h"

namespace tallivar {

bool ReadKeyValueData(ValueView record) {
    const std::string path = "Config/KeyValueDefine/" + NameOf(*record.type->id);
    const std::optional<std::string> text = TableSet::Current().Files().Read(path);
    if (!text) {
        Log::Error("KeyValueData: Cannot find config file at path: {0}", path);
        return false;
    }
    return Guarded(path, [&] { ReadJson(record, Json::Parse(*text), {.ignoreUnknown = true}); });
}

}  // namespace tallivar
