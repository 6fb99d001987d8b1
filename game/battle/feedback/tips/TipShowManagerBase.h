#pragma once

#include <string>
#include <vector>

#include "game/assets/Loan.h"
#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

// A display that shows one popup at an anchor. The popup follows the anchor. It closes when the anchor is hidden, and on a tap or a
// click anywhere else.
class TipShowManagerBase : public EffectShowManagerBase {
public:
    // The popup's template.
    std::string prefabKey;

    // Null while it is closed.
    UIComponent* Popup() const { return popup_.Get(); }
    void Hide();
    void Restart() override { Hide(); }

    // On the popup or on its anchor.
    bool IsPointerOnCurrentPopup(Vec2 screenPoint) const;
    static bool IsDrag(Vec2 start, Vec2 end);

    void OnLate() override;
    static void Describe(Fields<TipShowManagerBase>& f);

protected:
    // Closes the open popup and makes another below the parent. Fill it, then call `UpdateTipsUIPos`.
    UIComponent* Open(SceneObject& anchor, SceneObject& parent);
    SceneObject* Anchor() const { return Popup() ? anchor_.Get() : nullptr; }
    void UpdateTipsUIPos();

    // Called in every frame while it is open.
    virtual void Refresh() {}
    // The popup stands on its anchor; `canvas` is the whole screen.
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
