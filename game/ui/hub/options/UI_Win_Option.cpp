#include "game/ui/hub/options/UI_Win_Option.h"

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/WindowManager.h"

namespace tallivar {

std::shared_ptr<UI_Win_Option> UI_Win_Option::Instance() { return Visitor::Logic()->Singleton<UI_Win_Option>("UI_Win_Option"); }

void UI_Win_Option::Open(UIParam param) { Visitor::Window()->Open(Instance(), nullptr, std::move(param)); }

void UI_Win_Option::Close(std::function<void()> closedBack) {
    if (closedBack) closedActions_.push_back(std::move(closedBack));
    Visitor::Window()->Close(this);
}

void UI_Win_Option::OnShowing(const UIParam& param) {
    closedActions_.clear();
    const auto opening = ParamAs<OptionWindowOpenParam>(param);
    if (opening && opening->closedAction) closedActions_.push_back(opening->closedAction);
}

void UI_Win_Option::OnClosed() {
    for (const auto& action : std::exchange(closedActions_, {})) action();
}

}  // namespace tallivar
