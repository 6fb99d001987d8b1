#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class Button;
class LocalizationLabel;
class Picture;
class Sprite;

struct ReviveEmotionData {
    static void Describe(Fields<ReviveEmotionData>& f);

    AssetRef<Sprite> emotionShow;
    std::string emotionId;  // the id of the text that is shown with the picture
};

// The emotions that the player can choose for a revival. No current window uses them.
class ReviveConfigSetting : public AssetSingleton<ReviveConfigSetting> {
public:
    static void Describe(Fields<ReviveConfigSetting>& f);

    std::vector<ReviveEmotionData> reviveEmotionDatas;
};

// Shows one of the emotions that the player can choose for a revival.
class ReviveEmotionForm final : public Component {
public:
    static void Describe(Fields<ReviveEmotionForm>& f);

    Ref<Picture> image_Show;
    Ref<LocalizationLabel> local_Text;
    Ref<Button> button;

    void SetInfo(int emotionIndex, std::function<void()> onClick);
    void ClearInfo();
};

}  // namespace tallivar
