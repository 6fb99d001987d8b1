/*
 * Defines objects whose status decides whether they can be used, along with some simpler ones that
 * have no status. The InteractiveAction methods here don't check the status themselves, so a
 * caller has to ask CanInteractive first. Most overrides run the inherited sound and reactions
 * before they add their own step.
 */
#include "game/world/interaction/reactions/BeInteractiveForOpen.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/Needs.h"
#include "game/world/Needs.h"
#include "game/world/hub/BaseMapInitter.h"

namespace tallivar {

void BeInteractiveForOpen::Describe(Fields<BeInteractiveForOpen>& f) {
    f.Base<BeInteractiveBase>();
    f("status", &BeInteractiveForOpen::status);
    f("onStatusChange", &BeInteractiveForOpen::onStatusChange);
    f.Operation("SetStatusForEmpty", &BeInteractiveForOpen::SetStatusForEmpty);
    f.Operation("SetStatusForReady", &BeInteractiveForOpen::SetStatusForReady);
    f.Operation("SetStatusForClear", &BeInteractiveForOpen::SetStatusForClear);
}
REGISTER(BeInteractiveForOpen);

// The new status is stored before the event is raised, so listeners read the new value. Going from
// Empty to Ready raises the event and returns true; setting Ready again does neither.
bool BeInteractiveForOpen::SetStatus(BeinteractiveOpenStatus newStatus) {
    if (std::exchange(status, newStatus) == newStatus) return false;
    onStatusChange.Raise();
    return true;
}

// Only opens the window: the inherited sound and reactions aren't run, and the status is left as
// it is.
void BeInteractiveForCustomBox::InteractiveAction(RayHandle3DToInteractive&) { OpenBoxChoiceWindow(*this); }
REGISTER(BeInteractiveForCustomBox);

void BeInteractiveForBaseSwitchHero::Describe(Fields<BeInteractiveForBaseSwitchHero>& f) {
    f.Base<BeInteractiveForOpen>();
    f("currentRoleID", &BeInteractiveForBaseSwitchHero::currentRoleID);
}
REGISTER(BeInteractiveForBaseSwitchHero);

// The reactions run before the hero changes, so they still see the previous one. Without a current
// square, only the reactions run.
void BeInteractiveForBaseSwitchHero::InteractiveAction(RayHandle3DToInteractive& handle) {
    BeInteractiveForOpen::InteractiveAction(handle);
    if (BaseMapInitter* square = BaseMapInitter::CurrentInstance()) square->SetCurrentPlayer(currentRoleID);
}

// ---- Objects that only run their reactions, log, or open a window

class BeInteractiveForEventItem final : public BeInteractiveForOpen {};
REGISTER(BeInteractiveForEventItem);

// The override is private, but callers reach it through the public virtual method of the base. The
// window opens after the reactions have run.
class BeInteractiveForOpenTalentView final : public BeInteractiveForOpen {
    void InteractiveAction(RayHandle3DToInteractive& handle) override {
        BeInteractiveForOpen::InteractiveAction(handle);
        Log::Info("打开天赋界面");  // opening the talents
        OpenTalentChoiceWindow();
    }
};
REGISTER(BeInteractiveForOpenTalentView);

class BeInteractiveForSelectNextRoom final : public BeInteractiveForOpen {
    void InteractiveAction(RayHandle3DToInteractive& handle) override {
        BeInteractiveForOpen::InteractiveAction(handle);
        Log::Info("准备打开选择下一个房间类型窗口");  // about to choose the next room's kind
    }
};
REGISTER(BeInteractiveForSelectNextRoom);

class BeInteractiveForStartBattle final : public BeInteractiveForOpen {
    void InteractiveAction(RayHandle3DToInteractive& handle) override {
        BeInteractiveForOpen::InteractiveAction(handle);
        Log::Info("准备从大厅开始战斗");  // about to start a battle from the hub
    }
};
REGISTER(BeInteractiveForStartBattle);

// Ignores being approached and used, but notifies its reactions when a character leaves.
class BeInteractiveEvent final : public BeInteractiveBase {
    // Being empty, this also keeps the inherited sound from playing.
    void InteractiveAction(RayHandle3DToInteractive&) override {}
    void EnterInteractive(RayHandle3DToInteractive&) override {}
};
REGISTER(BeInteractiveEvent);

// Has no status, so CanInteractive always allows its use, which runs the inherited sound and
// reactions. The closing of the window is reported through ShopWindowClose, which passes it on to
// the listeners of `OnShopWindowClose`.
class BeInteractiveForShop final : public BeInteractiveBase {
public:
    static void Describe(Fields<BeInteractiveForShop>& f) {
        f.Base<BeInteractiveBase>();
        f("OnShopWindowClose", &BeInteractiveForShop::OnShopWindowClose);
        f.Operation("ShopWindowClose", &BeInteractiveForShop::ShopWindowClose);
    }

    Event<> OnShopWindowClose;

    void ShopWindowClose() { OnShopWindowClose.Raise(); }
};
REGISTER(BeInteractiveForShop);

}  // namespace tallivar
