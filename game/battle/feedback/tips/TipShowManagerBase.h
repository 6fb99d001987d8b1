#pragma once

#include <string>
#include <vector>

#include "game/assets/Loan.h"
#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

// The base class of displays that show a popup next to a UI element, its anchor. The popup follows the anchor. It closes when the anchor is
// hidden, or when the player taps or clicks anywhere else.
class TipShowManagerBase : public EffectShowManagerBase {
public:
    // The key of the popup's template.
    std::string prefabKey;

    // The open popup, or null if none is open.
    UIComponent* Popup() const { return popup_.Get(); }
    void Hide();
    void Restart() override { Hide(); }

    // Returns whether the point is on the popup or on the UI element next to which it is shown.
    bool IsPointerOnCurrentPopup(Vec2 screenPoint) const;
    static bool IsDrag(Vec2 start, Vec2 end);

    void OnLate() override;
    static void Describe(Fields<TipShowManagerBase>& f);

protected:
    // Closes the open popup, and creates a new one below `parent`. After that, the caller fills in the data and calls `UpdateTipsUIPos`.
    UIComponent* Open(SceneObject& anchor, SceneObject& parent);
    SceneObject* Anchor() const { return Popup() ? anchor_.Get() : nullptr; }
    void UpdateTipsUIPos();

    // Called in each frame while the popup is open.
    virtual void Refresh() {}
    // Moves the popup to its place. At first it is at the position of its anchor. `canvas` is the whole screen.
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
