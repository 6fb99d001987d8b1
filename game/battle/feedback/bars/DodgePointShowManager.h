#pragma once

#include <string>
#include <vector>

#include "game/battle/feedback/bars/EffectHPShowManager.h"

namespace tallivar {

class Picture;
class UIController;

// One dodge charge. Page 1 of its controller is a full one.
class UI_DodgePoint : public UIComponent {
public:
    Ref<Picture> imageValue;
    Ref<UIController> ctrlState;
    // How large it is in the moment when it has become full, and for how long it shrinks back
    float popScale = 1.5f, popTime = 0.12f;

    void Show(float fill, bool isFull, float deltaTime);

    static void Describe(Fields<UI_DodgePoint>& f);

private:
    float popLeft_ = 0;
};

// The hero's dodge charges and health, shown at the hero's feet.
class DodgePointShowForm : public CharacterForm {
public:
    Vec3 offset;
    Ref<SceneObject> ContentObject;
    std::string prefabKey;  // the template of one pip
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
    // Keep the answer as a `Loan`, to hide it by.
    DodgePointShowForm* ShowDodgePoint(CharacterTotalController* character) { return dynamic_cast<DodgePointShowForm*>(Show(character)); }
    void HideDodgePoint(DodgePointShowForm* form) { Hide(form); }
};

}  // namespace tallivar
