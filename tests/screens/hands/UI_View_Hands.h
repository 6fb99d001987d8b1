#pragma once

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/LogicManager.h"

namespace tallivar {

// A page for trying out one's hands: all actions with their keys, lit while they are held, and a paper boat that is steered like a hero.
// Like the harbour square it leaves the controls to the hero. Interact opens the lost property office.
class UI_View_Hands : public KeshView {
public:
    static auto Instance() { return Visitor::Logic()->Singleton<UI_View_Hands>("UI_View_Hands"); }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override { OnResume(); }
    void OnResume() override;
    void ListActions();
    void OpenLostProperty();
};

}  // namespace tallivar
