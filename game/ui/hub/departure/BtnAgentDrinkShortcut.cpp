/*
 * Keeps the drink button in step with DrinkManager by comparing the current state with the last
 * one shown on each frame. Only a change touches the picture, the text and the animation, so a
 * running tween isn't restarted every frame.
 */
#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/tween/Tween.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/text/I18n.h"
#include "game/meta/collection/drinks/DrinkManager.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// Shows on the drink button whether a drink is active for the next run. A full glass pulsates, an empty one swings.
class BtnAgentDrinkShortcut final : public Component {
public:
    static void Describe(Fields<BtnAgentDrinkShortcut>& f) {
        f("iconImage", &BtnAgentDrinkShortcut::iconImage);
        f("tipText", &BtnAgentDrinkShortcut::tipText);
        f("haveDrinkSprite", &BtnAgentDrinkShortcut::haveDrinkSprite);
        f("noDrinkSprite", &BtnAgentDrinkShortcut::noDrinkSprite);
    }

    Ref<Picture> iconImage;
    Ref<LocalizationLabel> tipText;
    AssetRef<Sprite> haveDrinkSprite, noDrinkSprite;

    void OnEnabled() override { OnFrame(); }

    void OnDisabled() override {
        idle_.Kill();
        // Makes the next OnEnabled apply everything again. Otherwise OnFrame would find no change,
        // and the killed tween would not be replaced.
        shown_.reset();
    }

    void OnFrame() override {
        const bool hasDrink = DrinkManager::Instance()->CurrentDrinkId().has_value();
        // While shown_ is empty it differs from both true and false, so the first call always gets
        // past this line.
        if (std::exchange(shown_, hasDrink) == hasDrink) return;

        iconImage->SetSprite(hasDrink ? haveDrinkSprite : noDrinkSprite);
        tipText->SetKey(hasDrink ? "9000_239" : "9000_55");
        Animate(iconImage->GetObject(), hasDrink);
    }

private:
    static constexpr float swayAngle = 20, swayHalfDuration = 1.2f, breathScale = 1.08f, breathDuration = 1.8f;

    void Animate(SceneObject& glass, bool breathes) {
        idle_.Kill();
        // The killed tween may have stopped anywhere, so scale and angle are reset first. An empty
        // glass starts at 20 degrees, and swings to -20 and back in 2.4 seconds.
        glass.SetLocalScale(Vec3(1));
        glass.SetLocalAngles({0, 0, breathes ? 0 : swayAngle});
        idle_ = breathes ? Scale(glass, Vec3(breathScale), breathDuration / 2) : Turn(glass, {0, 0, -swayAngle}, swayHalfDuration);
        idle_.Ease(Ease::SineInOut).Loops(Tween::forEver, LoopKind::BackAndForth).Unscaled();
    }

    std::optional<bool> shown_;
    Tween idle_;
};
REGISTER(BtnAgentDrinkShortcut);

}  // namespace tallivar
