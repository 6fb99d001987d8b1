#include "game/ui/battle/shop/ShopWidgets.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/battle/controls/Gauges.h"
#include "game/ui/components/motion/UIProgressLerp.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void BtnLock::Describe(Fields<BtnLock>& f) {
    f("lockImage", &BtnLock::lockImage);
    f("unlockImage", &BtnLock::unlockImage);
}
REGISTER(BtnLock);

void BtnLock::SetState(bool isLocked) {
    isLocked_ = isLocked;
    lockImage->SetActive(isLocked);
    unlockImage->SetActive(!isLocked);
}

void ComTokenBar::Describe(Fields<ComTokenBar>& f) {
    f("txtValue", &ComTokenBar::txtValue);
    f("uiProgressLerp", &ComTokenBar::uiProgressLerp);
    f("fillAmountImage", &ComTokenBar::fillAmountImage);
}
REGISTER(ComTokenBar);

void ComTokenBar::Initialize() {
    uiProgressLerp->onValueChanged.RemoveAll();
    uiProgressLerp->onValueChanged.Add(fillAmountImage.Get(), &Picture::SetFill);
    uiProgressLerp->SetProgressInstant(1);
}

void ComTokenBar::Refresh(int current, int maximum) {
    uiProgressLerp->SetProgressSmooth(static_cast<float>(current) / maxTokenValue);
    RefreshByCustomData(txtValue, current, maximum);
}

void ComCharacterHPAndExpState::Describe(Fields<ComCharacterHPAndExpState>& f) {
    f("txtHPValue", &ComCharacterHPAndExpState::txtHPValue);
    f("txtLv", &ComCharacterHPAndExpState::txtLv);
    f("hpBarImage", &ComCharacterHPAndExpState::hpBarImage);
    f("expBarImage", &ComCharacterHPAndExpState::expBarImage);
    f("portrait", &ComCharacterHPAndExpState::portrait);
}
REGISTER(ComCharacterHPAndExpState);

void ComCharacterHPAndExpState::SetFillAmount(float hpRate, float expRate, int level) {
    hpBarImage->SetFill(hpRate);
    expBarImage->SetFill(expRate);
    RefreshByCustomData(txtLv, level);
}

void ComCharacterHPAndExpState::Show(const CharacterTotalController& hero) {
    const CharacterStatus& status = *hero.status;
    SetText(txtHPValue, "{0}/{1}", ShownHealth(status.HP()), ShownHealth(status.MaxHP()));
    SetFillAmount(status.HPRATE(), status.EXPRate(), status.Lv);
    if (portrait)
        portrait->SetSprite(SpriteManager::Instance()->GetSprite(StuffType::Hero, RoleAssetManager::instance()->CurrentDummyRoleID()));
}

}  // namespace tallivar
