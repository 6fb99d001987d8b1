#pragma once

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

class Rect;

// The settings of a view, in its template. A view's own parameter class adds the parts that its code needs.
class KeshViewParam : public Component {
public:
    static void Describe(Fields<KeshViewParam>& f);

    // Fits the target into the safe area, now and whenever the screen changes. Both sides give way alike, so the middle stays the middle.
    void KeepInSafeArea();
    void RefreshSafeArea();

    bool useSafeArea = false;
    // A rectangle that is stretched over the screen; the view's own if none is named.
    Ref<Rect> targetRectTransform;
};

// A view with a `Param` in its template.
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
