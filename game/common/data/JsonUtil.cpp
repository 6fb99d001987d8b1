/*
 * Parses and writes JSON with one shared set of options. JSON errors pass through LoggingFailure,
 * which logs them and throws them on.
 */
#include "game/common/data/JsonUtil.h"

#include "engine/core/Log.h"
#include "game/common/text/Text.h"

namespace tallivar {
namespace {

constexpr JsonOptions habits{.resetAbsent = true, .addToLists = true, .ignoreUnknown = true, .enumsAsNumbers = true, .nameClasses = false};

template <class Work>
auto LoggingFailure(Work work) {
    try {
        return work();
    } catch (const JsonError& error) {
        Log::Error("[Error]{0}", error.what());
        throw;
    }
}

}  // namespace

Json JsonUtil::FromJson(std::string_view json) {
    // Blank text would be a parse error, so it becomes null beforehand.
    return Trimmed(json).empty() ? Json() : LoggingFailure([&] { return Json::Parse(json); });
}

std::string JsonUtil::Write(ValueView value) {
    return LoggingFailure([&] { return WriteJson(value, habits).Dump(); });
}

bool JsonUtil::Read(std::string_view json, ValueView value) {
    // Stays outside LoggingFailure because FromJson logs its own errors; wrapped again, they would
    // be logged twice.
    const Json document = FromJson(json);
    if (document.IsNull()) return false;
    LoggingFailure([&] { ReadJson(value, document, habits); });
    return true;
}

}  // namespace tallivar
