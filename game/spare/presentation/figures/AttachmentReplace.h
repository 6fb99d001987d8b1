#pragma once

#include <string>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class Sprite;

// Replaces a drawing of the figure on this object by any sprite. The sprite's pivot is placed at the point around which the drawing turns.
class AttachmentReplace : public Component {
public:
    AssetRef<Sprite> tempSprite;
    // The bone, the figure's normal skin, and the replaced drawing if it isn't the bone's own
    std::string slot, templateSkin = "default", templateAttachment;

    void Apply();

    // Figures with the same replacement share a skin. This deletes the skins that no figure uses
    static void ClearAttachmentCacha();
    static int CachedSkinCount();

    void OnStarted() override { Apply(); }
    static void Describe(Fields<AttachmentReplace>& f);
};

}  // namespace tallivar
