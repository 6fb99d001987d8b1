#pragma once

// Event names that many folders share and whose arguments are simple types. A name whose arguments include a class is declared next to that
// class. Names that an object posts on its own centre belong to the object's class, such as `KeshScreen::SHOW` and `NodeAction::COMPLETE`.

#include <string>
#include <string_view>

#include "game/Framework/events/EventKey.h"

namespace tallivar {

// Posted by the `LocalizationManager`, the `ViewManager` and the `WindowManager` when the languages, the current view or the windows have
// changed
inline constexpr EventKey<> CHANGED{"CHANGED"};

// Posted on the `GameCenter`: the first two when it stops or restarts the engine's clock, the others on events of the operating system
inline constexpr EventKey<> GAME_PAUSE{"GAME_PAUSE"};
inline constexpr EventKey<> GAME_RESUME{"GAME_RESUME"};
inline constexpr EventKey<> APPLICATION_PAUSE{"APPLICATION_PAUSE"};
inline constexpr EventKey<> APPLICATION_RESUME{"APPLICATION_RESUME"};
inline constexpr EventKey<> APPLICATION_FOCUS{"APPLICATION_FOCUS"};
inline constexpr EventKey<> APPLICATION_LOST_FOCUS{"APPLICATION_LOST_FOCUS"};
inline constexpr EventKey<> APPLICATION_Quit{"APPLICATION_Quit"};
inline constexpr EventKey<> LOW_MEMORY{"LOW_MEMORY"};

// Nothing posts these. `LocalSettings::AddListener` reports when a volume is set
inline constexpr EventKey<> SOUND_VOLUME_CHANGED{"SOUND_VOLUME_CHANGED"};
inline constexpr EventKey<> MUSIC_VOLUME_CHANGED{"MUSIC_VOLUME_CHANGED"};

// All following names are posted on the global event centre, `Visitor::EventCenter()`.

// Events of the hero
inline constexpr EventKey<> ON_ENHANCE_CHANGED{"ON_ENHANCE_CHANGED"};
inline constexpr EventKey<> ON_BUFF_CHANGED{"ON_BUFF_CHANGED"};
inline constexpr EventKey<> CHARACTER_ADD_EXP{"CHARACTER_ADD_EXP"};
inline constexpr EventKey<> CHARACTER_LEVEL_UP{"CHARACTER_LEVEL_UP"};

// Events of the run and its shop
inline constexpr EventKey<> ON_TELEPORT_OUT_END{"ON_TELEPORT_OUT_END"};
inline constexpr EventKey<> ON_TELEPORT_IN_END{"ON_TELEPORT_IN_END"};
inline constexpr EventKey<> ON_DEAD_TELEPORT_OUT_END{"ON_DEAD_TELEPORT_OUT_END"};
inline constexpr EventKey<> ON_ENTER_NEW_ROOM{"ON_ENTER_NEW_ROOM"};
inline constexpr EventKey<> MOLE_SPAWNED{"MOLE_SPAWNED"};
inline constexpr EventKey<> ON_OPEN_SHOPWINDOW{"ON_OPEN_SHOPWINDOW"};
inline constexpr EventKey<> ON_SHOPENERGY_CHANGED{"ON_SHOPENERGY_CHANGED"};
inline constexpr EventKey<> ON_SHOP_PURCHASED{"ON_SHOP_PURCHASED"};
inline constexpr EventKey<> ON_BATTLE_SHOP_CLOSED{"ON_BATTLE_SHOP_CLOSED"};

// The player's possessions; a change is negative when something was spent
inline constexpr EventKey<int, int> ON_TOKEN_CHANGED{"ON_TOKEN_CHANGED"};    // token type, change
inline constexpr EventKey<int, int> ON_FODDER_CHANGED{"ON_FODDER_CHANGED"};  // id of the countable item, change
inline constexpr EventKey<> ON_AGENT_UNLOCK{"ON_AGENT_UNLOCK"};
inline constexpr EventKey<> ON_ENHANCE_UNLOCKED{"ON_ENHANCE_UNLOCKED"};

// Events in the harbour
inline constexpr EventKey<int> ON_CLICK_ACHIEVEMENT_REWARD{"ON_CLICK_ACHIEVEMENT_REWARD"};  // achievement id
inline constexpr EventKey<> ON_CLICK_COMACHIEVEMENTTAG{"ON_CLICK_COMACHIEVEMENTTAG"};
inline constexpr EventKey<> ON_ACHIEVEMENT_REWARDED{"ON_ACHIEVEMENT_REWARDED"};
inline constexpr EventKey<> ON_BATTLEPASSQUEST_PROGRESS_CHANGED{"ON_BATTLEPASSQUEST_PROGRESS_CHANGED"};
inline constexpr EventKey<> ON_BATTLEPASSQUEST_LIST_CHANGED{"ON_BATTLEPASSQUEST_LIST_CHANGED"};
inline constexpr EventKey<> GAMBLING_SHOWRESULT{"GAMBLING_SHOWRESULT"};
inline constexpr EventKey<> RESET_GAMBLINGMECHINE{"RESET_GAMBLINGMECHINE"};

// Posted to end a `TestUIMotion`
inline constexpr EventKey<> ANIMATION_END{"ANIMATION_END"};

// Event names for a single id: the prefix directly followed by the id. Each name is built once, and stays valid until the cache is trimmed
// or cleared.
const std::string& WithId(std::string_view prefix, int id);

class EventNameCache {
public:
    static constexpr int MaxPerPrefix = 2000;

    // Removes all names with this prefix if there are more than `MaxPerPrefix`.
    static void Trim(std::string_view prefix);
    static void ClearAll();
};

}  // namespace tallivar
