/*
 * Prepares the text of a dialogue line. A text that was set directly takes precedence over the
 * localised text of `textID`. `BlackboardReplace` uses this to return a copy with the variables
 * filled in, while the original keeps its placeholders for the next time.
 */
#include "game/story/talks/TalkData.h"

#include "engine/core/fields/Fields.h"
#include "engine/graph/talks/TalkValue.h"
#include "game/common/text/I18n.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

void TalkData::Describe(Fields<TalkData>& f) {
    f("textID", &TalkData::textID).Mark(cell::TextId);
    f("audio", &TalkData::audio);
    f("canInteractBBKey", &TalkData::canInteractBBKey);
    f("canInteract", &TalkData::canInteract);
    f("meta", &TalkData::meta);
}

std::string TalkData::Text() const { return text_ ? *text_ : ToLocalizeStr(textID); }

std::shared_ptr<TalkData> TalkData::BlackboardReplace(const Blackboard& variables) const {
    std::string text = Text();
    // Replaces each name in brackets by the variable's value. If `gold` is "ten", "You have [gold]
    // coins" has its bracket at 9, becomes "You have ten coins", and the search goes on at 12. A
    // name without a value stays, without its brackets. A bracket that is never closed ends the
    // loop and stays as it is.
    for (size_t open = 0, close = 0; (open = text.find('[', open)) != text.npos && (close = text.find(']', open)) != text.npos;) {
        const std::string name = text.substr(open + 1, close - open - 1);
        const GraphValue& value = TalkVariable(variables, name);
        const std::string replacement = value.IsNone() ? name : value.ToText();
        text.replace(open, close - open + 1, replacement);
        // Skipping the inserted text keeps brackets within a value from being replaced too, which
        // might never end if a value contained its own name.
        open += replacement.size();
    }

    const auto copy = std::make_shared<TalkData>(*this);
    copy->SetText(std::move(text));
    // Without a key the result is true. With one the variable decides, and the field counts only
    // if the variable yields no bool.
    copy->canInteract = canInteractBBKey.empty() || variables.Get(canInteractBBKey).As<bool>().value_or(canInteract);
    return copy;
}

}  // namespace tallivar
