/*
 * Shows forms that follow characters, lent from a pool that the first Show creates. Bind connects
 * a form to its character, and OnLate then updates it each frame until the character is gone or
 * inactive, or Follow returns false. Hide and Restart remove forms through the same `onDespawn`
 * event.
 */
#include "game/battle/feedback/bars/EffectHPShowManager.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/assets/AssetPool.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

CharacterTotalController* CharacterForm::Total() const { return total_ && total_->GetObject().IsActive() ? total_.Get() : nullptr; }

void CharacterForm::Bind(CharacterTotalController& character) {
    total_ = character;
    OnBound(character);
    // Places the form at once, so that it doesn't appear where it was last used. A time of 0
    // leaves animations where they are.
    Follow(character, 0);
}

void CharacterForm::OnLate() {
    CharacterTotalController* character = Total();
    if (!character || !Follow(*character, Time::Delta())) onDespawn.Raise();
}

EffectHPShowManager::EffectHPShowManager() = default;
EffectHPShowManager::~EffectHPShowManager() = default;

void EffectHPShowManager::Describe(Fields<EffectHPShowManager>& f) {
    f.Base<EffectShowManagerBase>();
    f("prefab", &EffectHPShowManager::prefab);
}

CharacterForm* EffectHPShowManager::Show(CharacterTotalController* character) {
    if (!character || !prefab) return nullptr;
    if (!pool_) pool_ = std::make_unique<AssetPool>(prefab, EffectLayer());

    CharacterForm* form = nullptr;
    // Looks for a form that already follows this character, so that a repeated call binds it again
    // and doesn't add a second one.
    for (const Ref<SceneObject>& shown : pool_->ActiveObjects()) {
        if (shown && shown->Need<CharacterForm>().Total() == character) form = shown->Get<CharacterForm>();
    }
    if (!form) form = &pool_->Lend(prefab->Name(), {})->Need<CharacterForm>();
    form->Bind(*character);
    return form;
}

void EffectHPShowManager::Hide(CharacterForm* form) {
    if (form) form->onDespawn.Raise();
}

void EffectHPShowManager::Restart() {
    if (!pool_) return;
    // Loops over a copy, because hiding a form can change the pool's list of active objects.
    for (const Ref<SceneObject>& shown : std::vector(pool_->ActiveObjects())) {
        if (shown) Hide(shown->Get<CharacterForm>());
    }
}

int EffectHPShowManager::ShownCount() const { return pool_ ? pool_->ActiveCount() : 0; }

}  // namespace tallivar
