/*
 * Holds one temporary value for each parameter of an operation, fills them from JSON or plain
 * texts, and provides their addresses for NamedOperation::Call.
 */
#include "engine/core/fields/Arguments.h"

#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"

namespace tallivar {

Arguments::Arguments(const NamedOperation& operation) {
    // A deque doesn't move its elements when it grows at the end, so the addresses collected here
    // stay valid.
    for (const FieldType* parameter : operation.parameters) addresses_.push_back(values_.emplace_back(*parameter).View().address);
}

void Arguments::Read(const Json& json) {
    // A single parameter gets the whole JSON value, so a list meant for it isn't taken apart.
    const bool several = values_.size() > 1;
    if (several && json.Items().size() != values_.size()) json.Expected(Format("{0} arguments", values_.size()));
    for (std::size_t i = 0; i < values_.size(); ++i) ReadJson(values_[i].View(), several ? json[i] : json);
}

void Arguments::ReadTexts(std::span<const std::string> texts) {
    if (texts.size() != values_.size()) throw JsonError(Format("expected {0} arguments, found {1}", values_.size(), texts.size()));
    for (std::size_t i = 0; i < texts.size(); ++i) ReadText(values_[i].View(), texts[i]);
}

}  // namespace tallivar
