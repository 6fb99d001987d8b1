// The buttons of the inventory, and the marker for the button that was selected last.
#pragma once

#include <functional>

#include "engine/core/fields/Asset.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/config/enums/EnhanceKinds.h"

namespace tallivar {

class Button;
class Label;
class Picture;
class Sprite;

// The marker for the selected button. Needs a Picture on the same object.
class SelectIcon final : public SceneSingleton<SelectIcon> {
public:
    void Focus(SceneObject& target, Vec3 offset, Quat rotation);
    void ChangeIcon(AssetRef<Sprite> sprite);
    void Hide();
    // The object that has the marker, or null while the marker is hidden.
    SceneObject* TargetTransform() const { return target_.Get(); }

private:
    Ref<SceneObject> target_;
};

// A button that moves the marker for the selected button to itself when it is clicked.
class SelectButtonBase : public Component {
public:
    static void Describe(Fields<SelectButtonBase>& f);

    AssetRef<Sprite> selectSprite;  // the sprite that the marker gets on this button; if none is set, it isn't changed
    Vec3 selectOffset;
    Quat selectRotation;

    Button& But() const;
    // Additional action for a click.
    std::function<void()> onClick;
    void ClickButton();
    void Select();
    // Hides the marker for the selected button if it is on this one.
    void DisSelect() const;

    void OnCreated() override;
};

// A button with the icon of an enhancement, and its level if this is above 1.
class ExtraEnhanceButton : public SelectButtonBase {
public:
    static void Describe(Fields<ExtraEnhanceButton>& f);

    Ref<Picture> Icon;
    Ref<Label> txtNum;

    void InitIcon(AssetRef<Sprite> sprite);
    void InitLv(int lv);
};

// A button for an enhancement of the type `enhanceSlotType`. Its picture `targetLineImage` is lit while the hero has such an enhancement.
class SeriesEnhanceButton final : public ExtraEnhanceButton {
public:
    static void Describe(Fields<SeriesEnhanceButton>& f);

    EnhanceSlotType enhanceSlotType = EnhanceSlotType::module;
    Ref<Picture> targetLineImage;
    AssetRef<Sprite> enableSprite, disableSprite;

    void EnableEnhance(AssetRef<Sprite> sprite, int lv);
    void DisableEnhance();
};

}  // namespace tallivar
