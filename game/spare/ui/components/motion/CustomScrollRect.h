#pragma once

#include "engine/ui/controls/ScrollView.h"

namespace tallivar {

// A scroll view that passes drags across its own direction to the scroll view that contains it, such as for a list on a page that can be
// swiped away.
class CustomScrollRect : public ScrollView {
public:
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

private:
    bool HandOn(Signal signal, const PointerEvent& event) const;

    Ref<CustomScrollRect> takenBy_;
};

}  // namespace tallivar
