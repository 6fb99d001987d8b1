// The buttons of the inventory, and the one marker that shows which of them was picked last.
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

// The marker. It needs a Picture on its object.
class SelectIcon final : public SceneSingleton<SelectIcon> {
public:
    void Focus(SceneObject& target, Vec3 offset, Quat rotation);
    void ChangeIcon(AssetRef<Sprite> sprite);
    void Hide();
    // Null while it is hidden.
    SceneObject* TargetTransform() const { return target_.Get(); }

private:
    Ref<SceneObject> target_;
};

// A button that takes the marker when it is clicked.
class SelectButtonBase : public Component {
public:
    static void Describe(Fields<SelectButtonBase>& f);

    AssetRef<Sprite> selectSprite;  // without one the marker keeps its picture
    Vec3 selectOffset;
    Quat selectRotation;

    Button& But() const;
    // What a click does besides taking the marker.
    std::function<void()> onClick;
    void ClickButton();
    void Select();
    // Hides the marker if it is on this button.
    void DisSelect() const;

    void OnCreated() override;
};

// Shows an enhancement's icon, and its level if that is above 1.
class ExtraEnhanceButton : public SelectButtonBase {
public:
    static void Describe(Fields<ExtraEnhanceButton>& f);

    Ref<Picture> Icon;
    Ref<Label> txtNum;

    void InitIcon(AssetRef<Sprite> sprite);
    void InitLv(int lv);
};

// The same for a slot type, with a line that is lit while the slot is filled.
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
