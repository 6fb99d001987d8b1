#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/common/text/I18n.h"

namespace tallivar {

// Returns the texts of an enhancement, a special attack or a prop, with the current values of its rules. If a value has changed, posts
// `effectEvent` with `subject`, so that the slot that shows the subject plays an effect.
template <class Source, class Key, class Subject>
std::vector<std::string> LiveLinesOf(Source& source, const Key& effectEvent, Subject* subject) {
    if (source.stringFormatDatas.empty()) return {};
    const auto playEffect = [&](const std::string& effectId) {
        if (!effectId.empty()) Visitor::EventCenter()->PostEvent(effectEvent, subject, effectId);
    };
    return source.GetFormattedStrings([](std::string_view id) { return ToLocalizeStr(id); }, playEffect);
}

}  // namespace tallivar
