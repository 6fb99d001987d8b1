/*
 * Helps the windows of a run to set the focus according to the input device used last, and to name
 * the room the hero is in. The name is looked up through the scene id of the room.
 */
#include "game/ui/battle/flow/RunWindow.h"

#include <string>

#include "engine/ui/controls/Selectable.h"
#include "game/common/text/I18n.h"
#include "game/common/text/Text.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/rows/NoticeTables.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/run/VSBattleManager.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

void FocusUnlessPointing(Selectable* element) {
    if (element && !InputPromptService::LastHandPointed()) SelectFormsManager::SetCurrentSelect(element);
}

void FocusUnlessTouched(Selectable* element) {
    if (!InputPromptService::LastHandWasFinger()) SelectFormsManager::SetCurrentSelect(element);
}

int CurrentRoomSceneId() {
    const RoomCreateForm* room = VSBattleManager::currentRoom();
    return room ? room->sceneId : 0;
}

std::string CurrentRoomName() {
    const SceneVO* scene = SceneCfg::Instance().GetData(CurrentRoomSceneId());
    // Only the first part of the translated scene name is used. An id without a row gives an empty
    // name.
    return scene ? GetNamePart(ToLocalizeStr(scene->sceneName), 0) : "";
}

}  // namespace tallivar
