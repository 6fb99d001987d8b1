/*
 * Fills a title window with the name of the current room and a line of text picked by the room's
 * scene id, then runs a stored callback when the window has closed.
 */
#include "game/ui/battle/flow/UI_Win_SecneEnter.h"

#include <functional>
#include <string>
#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/battle/Needs.h"
#include "game/common/Lists.h"
#include "game/common/text/I18n.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void KeshSceneEnterParam::Describe(Fields<KeshSceneEnterParam>& f) {
    f.Base<KeshWindowParam>();
    f("txtSceneName", &KeshSceneEnterParam::txtSceneName);
    f("txtLine", &KeshSceneEnterParam::txtLine);
    f("lineKeys", &KeshSceneEnterParam::lineKeys);
}
REGISTER(KeshSceneEnterParam);

REGISTER_SCREEN(UI_Win_SecneEnter);

void UI_Win_SecneEnter::OnShowing(const UIParam& param) {
    // A parameter replaces the stored callback, and an opening without one keeps what
    // SetRoomTitleClosedCallback stored.
    if (const auto argument = ParamAs<SceneEnterUIParam>(param)) onClosed = argument->onClosed;
    SetText(Parts().txtSceneName, CurrentRoomName());
    const std::string line = GetValueFromArray(Parts().lineKeys, CurrentRoomSceneId());
    SetText(Parts().txtLine, line.empty() ? line : ToLocalizeStr(line));
}

void UI_Win_SecneEnter::OnClosed() {
    // The member is emptied before the call, so the callback can't run twice, and a new one that
    // it stores isn't wiped.
    if (const std::function<void()> callback = std::exchange(onClosed, nullptr)) callback();
}

void SetRoomTitleClosedCallback(std::function<void()> onClosed) {
    if (Visitor::Logic()) UI_Win_SecneEnter::Instance()->onClosed = std::move(onClosed);
}

}  // namespace tallivar
