#include "engine/core/fields/Fields.h"
#include "engine/input/Devices.h"
#include "engine/ui/pointers/Hits.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/common/text/I18n.h"
#include "game/input/bindings/InputCenter.h"
#include "game/state/settings/UserData.h"
#include "game/story/talks/DialogueSystem.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"

namespace tallivar {

// For the views of the tutorial and the square. If the player clicks on the ground and hasn't walked yet, tells him how to walk with the
// mouse.
class MouseWalkTip : public Component {
public:
    void OnEnabled() override { hasWalked_ = false; }

    void OnFrame() override {
        hasWalked_ |= InputCenter::GetMoveVector(0) != Vec2(0);
        if (hasWalked_ || !The<Devices>().AnyMouseButtonWentDown() || Visitor::UserData()->GetUseMouseMove()) return;
        if (IsDialogueRunning() || Visitor::Window()->WindowInCharge() || TopHitAt(The<Devices>().MousePosition()).object) return;
        UI_Win_MessageTip::ShowTip(ToLocalizeStr("11_28"));
    }

private:
    bool hasWalked_ = false;
};
REGISTER(MouseWalkTip);

}  // namespace tallivar
