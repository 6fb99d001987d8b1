#pragma once

// The interface between the play-time rules and their screens in ui/account/playtime. Windows are opened by these names.

#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

struct PlayTimeWindows {
    static constexpr const char* registration = "AntiAddictionRegister";
    static constexpr const char* warning = "AntiAddictionWarningWindow";  // argument: a WarningType
    // A general warning. The argument is a std::function<void()>, which is called when the window has closed.
    static constexpr const char* kindTips = "AddictionKindTipsWindow";
    static constexpr const char* privacy = "AntiAddictionPrivacyWindow";
    static constexpr const char* privacyDetail = "AntiPrivacyDetailWindow";
    static constexpr const char* ageTip = "AgeTipWindow";
    static constexpr const char* messageBox = "AntiMessageBoxWindow";  // arguments: title and text, as std::string
};

enum class MessageBoardType { Normal, Error };

// Show a short message, or the label with the remaining play time. Each message is a new object, but there is only one label
void ShowPlayTimeToast(std::string_view message, MessageBoardType type);
void ShowPlayTimeLabel();

}  // namespace tallivar
