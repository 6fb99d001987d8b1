/*
 * Shows a character's dodge charges as a row of pips, together with a picture filled by the
 * character's health. Follow runs once when the form is bound and then each frame: it adjusts the
 * number of pips, passes each its fill, and moves the form. The pips are held as loans, so one
 * that has disappeared is dropped and replaced.
 */
#include "game/battle/feedback/bars/DodgePointShowManager.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Picture.h"
#include "game/assets/UILoadManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/timeline/TimelineManager.h"
#include "game/ui/components/pages/UIController.h"

namespace tallivar {

void UI_DodgePoint::Describe(Fields<UI_DodgePoint>& f) {
    f.Base<UIComponent>();
    f("imageValue", &UI_DodgePoint::imageValue);
    f("ctrlState", &UI_DodgePoint::ctrlState);
    f("popScale", &UI_DodgePoint::popScale);
    f("popTime", &UI_DodgePoint::popTime);
}
REGISTER(UI_DodgePoint);

void UI_DodgePoint::Show(float fill, bool isFull, float deltaTime) {
    // Must run before the page is set below, because a full charge that still has page 0 has only
    // just become full. This starts the enlargement once for each refill.
    popLeft_ = isFull && ctrlState->SelectedIndex() == 0 ? popTime : std::max(popLeft_ - deltaTime, 0.f);
    imageValue->SetFill(fill);
    ctrlState->SetSelectedIndex(isFull ? 1 : 0);
    // With the default values, 0.06 of 0.12 seconds left gives a scale of 1.25.
    GetObject().SetLocalScale(Vec3(Lerp(1.f, popScale, InverseLerp(0, popTime, popLeft_))));
}

void DodgePointShowForm::Describe(Fields<DodgePointShowForm>& f) {
    f.Base<UIComponent>();
    f("offset", &DodgePointShowForm::offset);
    f("ContentObject", &DodgePointShowForm::ContentObject);
    f("prefabKey", &DodgePointShowForm::prefabKey);
    f("ImageDodgeProgress", &DodgePointShowForm::ImageDodgeProgress);
}
REGISTER(DodgePointShowForm);
REGISTER(DodgePointShowManager);

bool DodgePointShowForm::Follow(CharacterTotalController& character, float deltaTime) {
    // The form only becomes transparent here and continues to follow, so it can reappear when the
    // timeline ends.
    const bool isAway = character.IsDead() || (character.timelineManager && character.timelineManager->HasActiveTimeline());
    GetObject().GetOrAdd<Group>().SetAlpha(isAway ? 0 : 1);
    if (character.status) ImageDodgeProgress->SetFill(character.status->HPRATE());

    const DodgeValueManager* charges = character.dodgeManager ? &character.dodgeManager->ValueManager : nullptr;
    KeepPips(charges ? charges->MaxChargeCount() : 0);
    for (int i = 0; i < std::ssize(pips_); ++i) {
        // `charges` can't be null here, because KeepPips(0) has then emptied the list.
        const int full = charges->CurrentCharges();
        // With 2 of 4 charges and a progress of 0.4, the fills are 1, 1, 0.4 and 0.
        pips_[i]->Show(i < full ? 1 : i == full ? charges->LayerProgress01() : 0, i < full, deltaTime);
    }
    PlaceOverWorldPoint(GetObject(), character.Position() + offset);
    return true;
}

void DodgePointShowForm::KeepPips(int count) {
    // Empty loans go first, so that the size counts existing pips and the next line can use the
    // last one.
    std::erase_if(pips_, [](const Loan<UI_DodgePoint>& pip) { return !pip; });
    // The lower limit of 0 stops a negative count from reading the end of an empty list.
    for (; std::ssize(pips_) > std::max(count, 0); pips_.pop_back()) pips_.back()->onDespawn.Raise();

    while (std::ssize(pips_) < count) {
        SceneObject* pip = UILoadManager::instance()->CreateAsset(prefabKey, this);
        // Leaving the loop prevents it from running forever without a template. The next Follow
        // tries again.
        if (!pip) return;
        pip->SetParent(ContentObject.Get(), Keep::LocalValues);
        pips_.push_back(pip->Need<UI_DodgePoint>());
    }
}

}  // namespace tallivar
