/*
 * Reads JSON replies into described records in three steps: parse the text, fit the JSON to the
 * record's type, then copy the values. Failures in any step become a false result and a log line,
 * so callers of Read needn't catch JsonError.
 */
#include "game/services/account/ServiceJson.h"

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/ClassType.h"
#include "engine/core/fields/FieldType.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

// Adapts JSON from a service to the type that it is read into.
void FitToType(const FieldType& type, Json& json) {
    // A reply with "code": 200 thus gives the text "200", which can be compared with the success
    // code.
    if (type.kind == TypeKind::Text && json.IsNumber()) json = json.Dump();
    if (type.kind == TypeKind::Optional) FitToType(*type.As<OptionalType>().item, json);
    if (type.kind == TypeKind::List && json.IsList()) {
        for (Json& item : json.Items()) FitToType(*type.As<ListType>().item, item);
    }
    if (type.kind == TypeKind::Class && json.IsRecord()) {
        const ClassType& record = type.As<ClassType>();
        // Removing null members lets their fields keep their defaults. Removing unknown ones must
        // come before the next loop, which uses the result of FindField without checking it.
        std::erase_if(json.Members(), [&](const JsonMember& member) { return member.value.IsNull() || !record.FindField(member.key); });
        for (JsonMember& member : json.Members()) FitToType(*record.FindField(member.key)->type, member.value);
    }
}

bool ReportUnreadable(std::string_view reason) {
    Log::Error("[Error]解析错误:{0}", reason);  // it couldn't be parsed
    return false;
}

}  // namespace

std::optional<Json> ServiceJson::TryParse(std::string_view text) try { return Json::Parse(text); } catch (const JsonError&) {
    return std::nullopt;
}

// A text is returned directly, because Dump would put it in quotes.
std::string ServiceJson::TextOf(const Json& value) { return value.IsText() ? value.Text() : value.IsNull() ? "" : value.Dump(); }

bool ServiceJson::Read(std::string_view text, ValueView record) try {
    std::optional<Json> json = TryParse(text);
    if (!json || !json->IsRecord()) return ReportUnreadable(Format("{0} bytes that are no JSON record", text.size()));
    FitToType(*record.type, *json);
    // If this throws, the record may be partly filled. FromJson then discards it.
    ReadJson(record, *json);
    return true;
} catch (const JsonError& error) {
    // The invalid value isn't logged, because it may be a secret.
    const std::string_view reason = error.what();
    // Cuts the reason before the part that quotes the value. If ", found" doesn't occur, find
    // returns npos and the whole reason is kept.
    return ReportUnreadable(reason.substr(0, reason.find(", found")));
}

}  // namespace tallivar
