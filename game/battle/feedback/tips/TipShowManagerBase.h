#pragma once

#include <string>
#include <vector>

#include "game/assets/Loan.h"
#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

// The base class of displays that show a popup next to an anchor. The popup follows the anchor. It closes when the anchor is hidden, or
// when the player taps or clicks anywhere else.
class TipShowManagerBase : public EffectShowManagerBase {
public:
    // The template of the popup.
    std::string prefabKey;

    // Null while no popup is open.
    UIComponent* Popup() const { return popup_.Get(); }
    void Hide();
    void Restart() override { Hide(); }

    // True if the point is on the popup or on its anchor.
    bool IsPointerOnCurrentPopup(Vec2 screenPoint) const;
    static bool IsDrag(Vec2 start, Vec2 end);

    void OnLate() override;
    static void Describe(Fields<TipShowManagerBase>& f);

protected:
    // Closes the open popup and creates a new one below `parent`. Then fill in its data and call `UpdateTipsUIPos`.
    UIComponent* Open(SceneObject& anchor, SceneObject& parent);
    SceneObject* Anchor() const { return Popup() ? anchor_.Get() : nullptr; }
    void UpdateTipsUIPos();

    // Called in each frame while the popup is open.
    virtual void Refresh() {}
    // Adjusts the popup's position, which is that of the anchor at first. `canvas` is the whole screen.
    virtual void AdjustPopupPosition(Rect& popup, const Rect& canvas) = 0;
    static void ShiftInside(Rect& popup, const Rect& canvas);

private:
    struct Press {
        int pointer;
        Vec2 position;
    };

    void TryHideOnPointerRelease();
    bool EndsAsTapElsewhere(int pointer, Vec2 position);

    Loan<UIComponent> popup_;
    Ref<SceneObject> anchor_;
    std::vector<Press> presses_;
};

}  // namespace tallivar
