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

// A command for all open screens that accept commands.
struct UIEvent {
    // Returns false, and the default value in `result`, if there is no such argument or it isn't a T.
    template <class T>
    bool TryGetParam(int index, T& result) const {
        return tallivar::TryGetParam(param, index, result);
    }

    UICMD cmd{};
    std::vector<std::any> param;
};

inline constexpr EventKey<UIEvent> ON_UI_CMD_SEND{"ON_UI_CMD_SEND"};

}  // namespace tallivar
