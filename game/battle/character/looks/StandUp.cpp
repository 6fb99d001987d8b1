#include <string>

#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/CharacterFXManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/common/Marks.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {
namespace {

// Raises a character's model from the ground at each revive, like a page of a pop-up book. The component is on the character's root.
class StandUp final : public Component {
public:
    static void Describe(Fields<StandUp>& f) {
        f("seconds", &StandUp::seconds);
        f("onlyAfterDeath", &StandUp::onlyAfterDeath);
        f("fxID", &StandUp::fxID).Mark(EffectId);
        f("fxKey", &StandUp::fxKey);
    }

    float seconds = 0.3f;
    bool onlyAfterDeath = false;  // skips the first appearance
    // Effects at the start: a shared one at the character's feet, and one of the character's own
    std::string fxID, fxKey;

    void OnCreated() override {
        total_ = Need<CharacterTotalController>();
        total_->onDeadAction1.Always(this, [this] { hasDied_ = true; });
        total_->onReviveAction1.Always(this, &StandUp::Begin);
        total_->onUpdateAction.Add(this, &StandUp::Rise);
    }

private:
    void Begin() {
        if (!std::exchange(hasDied_, false) && onlyAfterDeath) return;
        if (!total_->customAnimator) return;
        if (model_) model_->SetLocalScale(fullScale_);
        model_ = total_->customAnimator->MeshTrans();
        fullScale_ = model_->LocalScale();
        elapsed_ = 0;
        isAnnounced_ = false;
        ShowHeight();
    }

    void Rise(float deltaTime) {
        if (!model_) return;
        // Plays the effects in the first update. Only then is the character at its place, and surely not in a warm-up.
        if (!std::exchange(isAnnounced_, true)) PlayEffects();
        elapsed_ += deltaTime;
        ShowHeight();
        if (elapsed_ >= seconds) model_ = nullptr;
    }

    void ShowHeight() {
        constexpr float flat = 0.05f;
        const float share = Eased(Ease::BackOut, seconds > 0 ? elapsed_ / seconds : 1);
        model_->SetLocalScale(fullScale_ * Vec3(1, share == 1 ? 1 : LerpUnclamped(flat, 1.f, share), 1));
    }

    void PlayEffects() {
        if (FXBase* effect = FXManager::CreateAssetFX(fxID, nullptr)) effect->Release(total_->Position());
        if (total_->fxManager) total_->fxManager->ReleaseFX(fxKey, false);
    }

    Ref<CharacterTotalController> total_;
    Ref<SceneObject> model_;  // null while there is no movement
    Vec3 fullScale_{1};
    float elapsed_ = 0;
    bool hasDied_ = false, isAnnounced_ = false;
};
REGISTER(StandUp);

}  // namespace

}  // namespace tallivar
