#pragma once

#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// One alpha for a piece of the interface that has figures in it. Each figure takes it as its own, and is cut loose from the groups above;
// the first group at or below the object takes it for the rest.
class KeshCanvasGroup : public BaseObject {
public:
    float Alpha() const { return currentAlpha_; }
    void SetAlpha(float alpha);

    static void Describe(Fields<KeshCanvasGroup>& f);

private:
    float currentAlpha_ = 1;
};

}  // namespace tallivar
