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
    // Returns the text that explains an attribute. For defence and attack speed it includes the hero's current values.
    static std::string Description(CharacterStatusType type);

    static void Describe(Fields<MainAttributeInfoPopupComponent>& f);
};

// Shows a tip for an attribute when its slot or its value is tapped. The tip always stays within the screen.
class MainAttributeInfoTipsShowManager : public TipShowManagerBase {
public:
    // Shows the tip at `anchor`, or under it on the screen if `below` is true. Closes the tip if `anchor` is null. The tip becomes a child
    // of `popupRoot`, or of `EffectLayer` if that is null. Repeated calls do nothing.
    void Show(CharacterStatusType type, SceneObject* anchor, SceneObject* popupRoot = nullptr, bool below = false);

private:
    void AdjustPopupPosition(Rect& popup, const Rect& canvas) override;

    CharacterStatusType currentStatusType_{};
    bool placeBelowAnchor_ = false;
};

}  // namespace tallivar
