/*
 * Switches a mask between a single card and a comparison of two. Each refresh method hides the
 * other part before it shows its own, then passes the enhancements on to the cards. Neither of
 * them activates the mask itself, which is left to SetActive.
 */
#include "game/ui/battle/cards/ComSelectedModuleMask.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"

namespace tallivar {

void ComModuleShow::Describe(Fields<ComModuleShow>& f) { f("comEnhanceDes", &ComModuleShow::comEnhanceDes); }
REGISTER(ComModuleShow);

void ComModuleComparer::Describe(Fields<ComModuleComparer>& f) {
    f("leftEnhanceDes", &ComModuleComparer::leftEnhanceDes);
    f("rightEnhanceDes", &ComModuleComparer::rightEnhanceDes);
}
REGISTER(ComModuleComparer);

void ComSelectedModuleMask::Describe(Fields<ComSelectedModuleMask>& f) {
    f("maskButton", &ComSelectedModuleMask::maskButton);
    f("comModuleComparer", &ComSelectedModuleMask::comModuleComparer);
    f("comModuleShow", &ComSelectedModuleMask::comModuleShow);
}
REGISTER(ComSelectedModuleMask);

void ComSelectedModuleMask::Initialize() {
    comModuleComparer->GetObject().SetActive(false);
    comModuleShow->GetObject().SetActive(false);
    // Keeps a repeated call from adding a second handler. It also removes listeners that others
    // have added to this button.
    maskButton->clicked.RemoveAll();
    maskButton->clicked.Add(this, [this] { SetActive(false); });
}

void ComSelectedModuleMask::SetActive(bool active) { GetObject().SetActive(active); }

void ComSelectedModuleMask::RefreshShow(std::shared_ptr<BaseEnhanceTemplate> enhance, bool isOffered) {
    comModuleComparer->GetObject().SetActive(false);
    comModuleShow->GetObject().SetActive(true);
    // The same card serves offers and other enhancements, so the flag is written on each call.
    // Otherwise the value from an earlier offer would remain.
    comModuleShow->comEnhanceDes->showsGain = isOffered;
    comModuleShow->comEnhanceDes->Refresh(std::move(enhance));
}

void ComSelectedModuleMask::RefreshComparer(std::shared_ptr<BaseEnhanceTemplate> left, std::shared_ptr<BaseEnhanceTemplate> right) {
    comModuleShow->GetObject().SetActive(false);
    comModuleComparer->GetObject().SetActive(true);
    comModuleComparer->leftEnhanceDes->Refresh(std::move(left));
    comModuleComparer->rightEnhanceDes->Refresh(std::move(right));
}

}  // namespace tallivar
