#pragma once

#include <any>
#include <vector>

#include "game/Framework/events/EventKey.h"
#include "game/common/Lists.h"

namespace tallivar {

enum class UICMD {
    OnClickAgent,
    OnClickAgentSkill,
    OnClickEnhance,
    RefreshHandBook,
    OnClickSelectedModuleMaskBG,
    OnVSBattlePassQuestRefresh,
    RefreshBattlePassWin,
    RefreshOutsideFunctionEntries,
    RefreshShopWindow,
};

// A command that is sent to all open screens that accept commands, for instance to refresh what they show.
struct UIEvent {
    // Reads the event's argument with this index. If there is none or it isn't a T, returns false and sets `result` to T's default.
    template <class T>
    bool TryGetParam(int index, T& result) const {
        return tallivar::TryGetParam(param, index, result);
    }

    UICMD cmd{};
    std::vector<std::any> param;
};

inline constexpr EventKey<UIEvent> ON_UI_CMD_SEND{"ON_UI_CMD_SEND"};

}  // namespace tallivar
