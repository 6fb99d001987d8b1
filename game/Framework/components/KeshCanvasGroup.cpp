/*
 * Fades a part of the interface by writing one alpha to the figures found under the object, then
 * to the first group there.
 */
#include "game/Framework/components/KeshCanvasGroup.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/FigureImage.h"
#include "engine/ui/drawing/Group.h"
#include "game/common/SimplePool.h"

namespace tallivar {

void KeshCanvasGroup::Describe(Fields<KeshCanvasGroup>& f) { f.Operation("SetAlpha", &KeshCanvasGroup::SetAlpha); }
REGISTER(KeshCanvasGroup);

void KeshCanvasGroup::SetAlpha(float alpha) {
    currentAlpha_ = alpha;
    Scratch<FigureImage*> figures;
    GetObject().CollectInChildren(*figures);
    for (FigureImage* figure : figures) {
        Group& own = figure->GetObject().GetOrAdd<Group>();
        // Cuts the figure off from the groups above, whose alpha would otherwise act on top of its
        // own.
        own.SetEndsChain(true);
        own.SetInteractable(true);
        figure->SetAlpha(alpha);
    }
    if (Group* group = GetObject().InChildren<Group>()) group->SetAlpha(alpha);
}

}  // namespace tallivar
