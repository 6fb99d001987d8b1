#include "engine/animation/machines/StateTime.h"

#include <cctype>

#include "engine/core/NameHash.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"

namespace tallivar {

StateTime StateTime::OfEvent(std::string_view name, float secondsLater) {
    StateTime moment;
    moment.event = name;
    moment.eventHash = NameHash(name);
    moment.seconds = secondsLater;
    return moment;
}

void StateTime::ReadJson(const Json& json) {
    if (!json.IsText()) {
        *this = json.Float();
        return;
    }
    std::string_view text = json.Text();
    const bool beginsWithName = !text.empty() && std::isalpha(static_cast<unsigned char>(text.front()));
    *this = OfEvent(beginsWithName ? text.substr(0, text.find_first_of("+-")) : "");
    text.remove_prefix(event.size());
    if (beginsWithName && text.empty()) return;

    if (text.starts_with('+')) text.remove_prefix(1);
    const std::optional<float> number = text.ends_with('s') ? ParseNumber<float>(text.substr(0, text.size() - 1)) : std::nullopt;
    if (!number) json.Expected("a time like 0.8, \"0.4s\", \"hit\" or \"hit+0.1s\"");
    seconds = *number;
}

Json StateTime::WriteJson() const {
    if (seconds == 0) return event.empty() ? Json(normalised) : Json(event);
    return Format("{0}{1}{2}s", event, !event.empty() && seconds > 0 ? "+" : "", seconds);
}

}  // namespace tallivar
