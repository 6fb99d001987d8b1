#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/common/text/I18n.h"

namespace tallivar {

// The lines of an enhancement, a special attack or a prop, with the present numbers of its rules. When one changes, this event asks for its
// effect on the subject's slot.
template <class Source, class Key, class Subject>
std::vector<std::string> LiveLinesOf(Source& source, const Key& effectEvent, Subject* subject) {
    if (source.stringFormatDatas.empty()) return {};
    const auto playEffect = [&](const std::string& effectId) {
        if (!effectId.empty()) Visitor::EventCenter()->PostEvent(effectEvent, subject, effectId);
    };
    return source.GetFormattedStrings([](std::string_view id) { return ToLocalizeStr(id); }, playEffect);
}

}  // namespace tallivar
