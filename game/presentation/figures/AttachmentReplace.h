#pragma once

#include <string>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class Sprite;

// Shows any sprite in place of one drawing of the figure beside it, with the sprite's pivot on the joint.
class AttachmentReplace : public Component {
public:
    AssetRef<Sprite> tempSprite;
    // The bone; the skin that the figure wears otherwise; and the drawing that is replaced, if it isn't the bone's own
    std::string slot, templateSkin = "default", templateAttachment;

    void Apply();

    // Figures that ask for the same replacement share one skin. This drops the skins that no figure uses
    static void ClearAttachmentCacha();
    static int CachedSkinCount();

    void OnStarted() override { Apply(); }
    static void Describe(Fields<AttachmentReplace>& f);
};

}  // namespace tallivar
