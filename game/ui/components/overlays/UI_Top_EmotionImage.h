#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Random.h"
#include "engine/tween/Tween.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class Label;
class Picture;
class Sprite;

struct EmotionTextInfo {
    AssetRef<Sprite> sprite;  // the speech bubble
    std::string id;           // a text id; other text is shown as it is

    static void Describe(Fields<EmotionTextInfo>& f);
};

struct EmotionImageInfo {
    std::string key;
    AssetRef<Sprite> emotionSprite;
    Vec2 emotionTextImagePosition;
    std::vector<EmotionTextInfo> emotionTextInfos;

    static void Describe(Fields<EmotionImageInfo>& f);
};

class UI_Top_EmotionImageConfig : public AssetSingleton<UI_Top_EmotionImageConfig> {
public:
    std::vector<EmotionImageInfo> emotionImageInfos;

    // Returns the emotion with this key, or null if there is none.
    const EmotionImageInfo* GetEmotionImageInfo(std::string_view key) const;

    static void Describe(Fields<UI_Top_EmotionImageConfig>& f);
};

struct KeshEmotionImageUIParam : IUIParam {
    std::string key;

    static void Describe(Fields<KeshEmotionImageUIParam>& f);
};

class KeshEmotionImageParam : public KeshViewParam {
public:
    Ref<Picture> emotionSpriteImage, emotionTextImage;
    Ref<Label> emotionTextText;

    static void Describe(Fields<KeshEmotionImageParam>& f);
};

// Shows an emotion as a trembling full-screen picture with one of its captions, chosen at random. The run is paused meanwhile.
class UI_Top_EmotionImage : public Overlay<UI_Top_EmotionImage, KeshEmotionImageParam>, public IUIInputControl {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

private:
    void OnShowing(const UIParam& param) override;
    void OnClosed() override { StopTrembling(); }
    void StopTrembling();

    Random dice_;
    Tween spriteShake_, textShake_;
};

}  // namespace tallivar
