#pragma once

// What the play-time rules ask of their screens, which are in ui/account/playtime. Windows are opened by these names.

#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

struct PlayTimeWindows {
    static constexpr const char* registration = "AntiAddictionRegister";
    static constexpr const char* warning = "AntiAddictionWarningWindow";  // takes a WarningType
    static constexpr const char* kindTips = "AddictionKindTipsWindow";    // takes a std::function<void()> for its closing
    static constexpr const char* privacy = "AntiAddictionPrivacyWindow";
    static constexpr const char* privacyDetail = "AntiPrivacyDetailWindow";
    static constexpr const char* ageTip = "AgeTipWindow";
    static constexpr const char* messageBox = "AntiMessageBoxWindow";  // takes title and text, as std::string
};

enum class MessageBoardType { Normal, Error };

// Each call makes a new toast. There is only ever one time label
void ShowPlayTimeToast(std::string_view message, MessageBoardType type);
void ShowPlayTimeLabel();

}  // namespace tallivar
