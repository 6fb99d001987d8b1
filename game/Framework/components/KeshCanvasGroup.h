#pragma once

#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Sets the alpha of a part of the interface that contains figures. Each figure gets the alpha directly and ignores the groups above it. The
// first group at or below the object applies it to everything else.
class KeshCanvasGroup : public BaseObject {
public:
    float Alpha() const { return currentAlpha_; }
    void SetAlpha(float alpha);

    static void Describe(Fields<KeshCanvasGroup>& f);

private:
    float currentAlpha_ = 1;
};

}  // namespace tallivar
