/*
 * Declares the hero's status window together with the set of parts that it works on. The window
 * reaches those parts through Parts(), fills them when it is about to show, and reads them again
 * for each navigation step. The frame check for the closing key sits in the parts class, which
 * looks up the window's instance and asks it to close.
 */
#pragma once

#include "engine/core/Math.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class Button;
class ComAttributeDesList;
class ComExtraEnhanceList;
class ComMainAttribute;
class ListModule;
class ListStatusBuff;
class Picture;
class Selectable;

class KeshCharacterStatusParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshCharacterStatusParam>& f);
    void OnFrame() override;

    Ref<Picture> portrait;
    Ref<ComAttributeDesList> comAttributeDesList;
    Ref<ComMainAttribute> comMainAttributeList;
    Ref<ComExtraEnhanceList> comExtraEnhanceList;
    Ref<ListModule> listModule;
    Ref<ListStatusBuff> listStatusBuff;
    Ref<Button> btnClose, btnHandbook;
};

// Shows the hero's attributes, buffs, modules and other enhancements. The run is paused meanwhile.
class UI_Win_CharacterStatus final : public RunWindow<UI_Win_CharacterStatus, KeshCharacterStatusParam, WindowHolds::ControlsAndTime>,
                                     public UIInputPolicy {
public:
    bool TryHandleNavigation(Vec2 direction) override;
    bool TryHandleCancelAction() override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnClosing() override;
    // Built anew at each call, because it holds plain pointers to items that a refresh may
    // replace. Use it at once and don't store it.
    FocusPage Page() const;
};

}  // namespace tallivar
