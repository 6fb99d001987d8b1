#pragma once

#include <string>
#include <vector>

#include "game/battle/feedback/bars/EffectHPShowManager.h"

namespace tallivar {

class Picture;
class UIController;

// The display of one dodge charge. `ctrlState` selects its look: page 1 if the charge is full, otherwise page 0.
class UI_DodgePoint : public UIComponent {
public:
    Ref<Picture> imageValue;
    Ref<UIController> ctrlState;
    // When the charge becomes full, its picture is enlarged by the factor `popScale`, and shrinks to its normal size within `popTime`
    // seconds.
    float popScale = 1.5f, popTime = 0.12f;

    void Show(float fill, bool isFull, float deltaTime);

    static void Describe(Fields<UI_DodgePoint>& f);

private:
    float popLeft_ = 0;
};

// Shows the hero's dodge charges and health at the hero's feet.
class DodgePointShowForm : public CharacterForm {
public:
    Vec3 offset;
    Ref<SceneObject> ContentObject;
    std::string prefabKey;  // key of the template that displays one dodge charge
    Ref<Picture> ImageDodgeProgress;

    const std::vector<Loan<UI_DodgePoint>>& Pips() const { return pips_; }

    static void Describe(Fields<DodgePointShowForm>& f);

private:
    bool Follow(CharacterTotalController& character, float deltaTime) override;
    void KeepPips(int count);

    std::vector<Loan<UI_DodgePoint>> pips_;
};

class DodgePointShowManager : public EffectHPShowManager {
public:
    // Shows the dodge charges at the character's feet. Store the result as a `Loan` to hide them later.
    DodgePointShowForm* ShowDodgePoint(CharacterTotalController* character) { return dynamic_cast<DodgePointShowForm*>(Show(character)); }
    void HideDodgePoint(DodgePointShowForm* form) { Hide(form); }
};

}  // namespace tallivar
