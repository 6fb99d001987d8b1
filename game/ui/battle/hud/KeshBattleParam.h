#pragma once

#include "game/ui/battle/controls/KeshControllerParam.h"

namespace tallivar {

class Button;
class ComMainAttribute;
class DamageDetailUI;
class HAtkButton;
class ImportentTargetUI;
class ListBattleBuff;
class ListBattleModule;
class RoleInfoShow;
class SceneObject;
class UIActivePropList;
class UITargetingInstructions;

// The parts of a battle view that the run, cutscenes and the view itself reach. All others follow the hero by themselves.
class KeshBattleParam : public KeshControllerParam {
public:
    static void Describe(Fields<KeshBattleParam>& f);

    Ref<RoleInfoShow> roleInfo;
    Ref<ImportentTargetUI> timeUI;
    Ref<UITargetingInstructions> targetInstruUI;
    Ref<SceneObject> switchTrans;  // covers the change of rooms
    Ref<DamageDetailUI> damageDetailUI;
    Ref<HAtkButton> hatkBtn;
    Ref<UIActivePropList> activeProps;
    Ref<ListBattleModule> listBattleModule;
    Ref<ListBattleBuff> listBattleBuff;
    Ref<ComMainAttribute> comMainAttribute;
    Ref<SceneObject> expBar;
    Ref<Button> pauseButton, roleInfoButton;
    bool offersStatus = true;  // also at the stall
};

// A view under which the hero fights: that of a run, or that of the tutorial.
class IBattleView {
public:
    // Null while its template loads.
    virtual KeshBattleParam* BattleViewParam() const = 0;

protected:
    ~IBattleView() = default;
};

// Null unless the current view is a battle view.
KeshBattleParam* CurrentBattleViewParam();

}  // namespace tallivar
