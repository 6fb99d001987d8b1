#pragma once

#include <string>

#include "game/battle/feedback/tips/TipShowManagerBase.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

class Label;

class MainAttributeInfoPopupComponent : public UIComponent {
public:
    Ref<Label> nameText, desText;

    void Fill(CharacterStatusType type);
    // With the hero's own numbers for defence and attack speed.
    static std::string Description(CharacterStatusType type);

    static void Describe(Fields<MainAttributeInfoPopupComponent>& f);
};

// Explains an attribute when its slot or its value is tapped. The popup stays on the screen.
class MainAttributeInfoTipsShowManager : public TipShowManagerBase {
public:
    // Without an anchor it closes; without a root it lies on the display's layer. The same call again does nothing.
    void Show(CharacterStatusType type, SceneObject* anchor, SceneObject* popupRoot = nullptr, bool below = false);

private:
    void AdjustPopupPosition(Rect& popup, const Rect& canvas) override;

    CharacterStatusType currentStatusType_{};
    bool placeBelowAnchor_ = false;
};

}  // namespace tallivar
