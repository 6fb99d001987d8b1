/*
 * Turns what is typed into a normalized keyword and raises an event only when that keyword differs
 * from the last one.
 */
#include "game/ui/hub/handbook/HandbookKeywordField.h"

#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/InputField.h"
#include "game/common/text/Text.h"

namespace tallivar {

REGISTER(HandbookKeywordField);

std::string HandbookKeywordField::Normalize(std::string text) {
    // Zero-width spaces go first, so that ordinary spaces next to them end up at the edge and are
    // trimmed.
    ReplaceAll(text, "\u200b", "");
    return std::string(Trimmed(text));
}

void HandbookKeywordField::OnCreated() {
    Need<InputField>().changed.Add(this, &HandbookKeywordField::Apply);
    Need<InputField>().ended.Add(this, &HandbookKeywordField::Apply);
}

bool HandbookKeywordField::IsEditing() const { return Need<InputField>().Editing(); }

void HandbookKeywordField::Clear() {
    // The keyword is emptied before editing ends, so an empty text reported by the field then
    // counts as unchanged in Apply.
    keyword_.clear();
    Need<InputField>().SetQuietly("");
    if (IsEditing()) Need<InputField>().Deactivate();
}

void HandbookKeywordField::Apply(const std::string& text) {
    const std::string keyword = Normalize(text);
    if (std::exchange(keyword_, keyword) != keyword) onChanged.Raise();
}

}  // namespace tallivar
