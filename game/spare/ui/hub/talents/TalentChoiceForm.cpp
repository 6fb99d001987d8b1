/*
 * Shows one talent in a row and creates that talent on request. SetTalentInfo has to come first,
 * because it stores the data that GetCurrentTalentEntity builds from. ClearInfo drops only this
 * data, so the icon and texts stay as they were.
 */
#include "game/spare/ui/hub/talents/TalentChoiceForm.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/passives/talents/CharacterTalentManager.h"
#include "game/battle/passives/talents/TalentNode.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void TalentChoiceForm::Describe(Fields<TalentChoiceForm>& f) {
    f("icon", &TalentChoiceForm::icon);
    f("txtName", &TalentChoiceForm::txtName);
    f("txtLv", &TalentChoiceForm::txtLv);
    f("lock", &TalentChoiceForm::lock);
}
REGISTER(TalentChoiceForm);

void TalentChoiceForm::SetTalentInfo(const TalentDataBase& talent) {
    talent_ = talent;
    icon->SetSprite(talent.talentIcon);
    txtName->ChangeLocalization(talent.talentID);
    // A talent with a limit of 5 reads "1/5", as the level is a constant.
    SetText(txtLv, "{0}/{1}", CurrentLevel, talent.levelLimit);
}

std::unique_ptr<TalentEntityBase> TalentChoiceForm::GetCurrentTalentEntity() const {
    std::unique_ptr<TalentEntityBase> talent = talent_ ? talent_->Create() : nullptr;
    if (talent) talent->CurrentLevel = CurrentLevel;
    return talent;
}

void TalentChoiceForm::SetParent(SceneObject& parent) {
    GetObject().SetParent(&parent);
    // Sets the scale again, so that the row doesn't keep one from its former parent.
    GetObject().SetLocalScale(Vec3(1));
    GetObject().SetAsLastSibling();
}

// Compares with the parent at this moment, so call it again after SetParent.
void TalentChoiceForm::SetLock(const SceneObject& parent) const { lock->SetActive(GetObject().Parent() != &parent); }

}  // namespace tallivar
