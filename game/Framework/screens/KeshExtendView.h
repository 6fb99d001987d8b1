#pragma once

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

class Rect;

// The settings of a view in its template. A view can derive its own class to add the parts that its code needs.
class KeshViewParam : public Component {
public:
    static void Describe(Fields<KeshViewParam>& f);

    // Fits `targetRectTransform` into the screen's safe area, now and whenever the screen changes. Both sides get the same margin, so the
    // centre stays in place.
    void KeepInSafeArea();
    void RefreshSafeArea();

    bool useSafeArea = false;
    // The rectangle that is fitted into the safe area. It must be one that fills the screen. If none is set, the view's own is used.
    Ref<Rect> targetRectTransform;
};

// A view whose template contains a `Param` component.
template <class Param = KeshViewParam>
class KeshExtendView : public KeshView {
public:
    const Ref<Param>& ViewParam() const { return viewParam_; }
    void RefreshSafeArea() { viewParam_->RefreshSafeArea(); }

private:
    void BindParam() final {
        viewParam_ = GetComponent<Param>();
        if (viewParam_ && viewParam_->useSafeArea) viewParam_->KeepInSafeArea();
    }

    Ref<Param> viewParam_;
};

}  // namespace tallivar
