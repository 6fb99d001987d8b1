/*
 * Shows a picture for an emotion with a randomly chosen caption, and lets both tremble. The key in
 * the argument selects an entry of the shared settings, which supplies the sprites, the caption's
 * position and its text. `OnShowing` stops the old tweens, fills in the parts and then starts new
 * tweens, an order that keeps the pictures from drifting away.
 */
#include "game/ui/components/overlays/UI_Top_EmotionImage.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/text/I18n.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

constexpr float shakeStrength = 10;

// Shakes a rectangle endlessly at constant strength. Each jolt crosses the middle, with a direction that differs from the last by up to
// `randomness` degrees.
Tween Tremble(Rect& rect, int joltsASecond, float randomness, Random& dice) {
    // The first and last stops remain zero, so that the loop starts and ends in the middle and
    // repeats without a jump.
    std::vector<Vec3> stops(joltsASecond + 1);
    float direction = dice.Range(0.f, 360.f);
    for (int jolt = 1; jolt < joltsASecond; ++jolt) {
        // Half a turn leads to the opposite side. From 30 degrees with a randomness of 90, the
        // next direction lies between 120 and 300.
        direction += 180 + dice.Range(-randomness, randomness);
        stops[jolt] = Vec3(std::cos(Radians(direction)), std::sin(Radians(direction)), 0) * shakeStrength;
    }
    const auto sway = [stops, joltsASecond](float share) {
        // With 20 jolts, a share of 0.26 gives 5.2, a fifth of the way from stop 5 to stop 6. At a
        // share of 1, the clamp keeps the index at 19, so that `jolt + 1` is still the last stop.
        const int jolt = Clamp(FloorToInt(share * joltsASecond), 0, joltsASecond - 1);
        return Lerp(stops[jolt], stops[jolt + 1], share * joltsASecond - jolt);
    };
    return TweenAround(rect, AccessTo(rect, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition), sway, 1).Loops(Tween::forEver);
}

}  // namespace

// ---- Settings

void EmotionTextInfo::Describe(Fields<EmotionTextInfo>& f) {
    f("sprite", &EmotionTextInfo::sprite);
    f("id", &EmotionTextInfo::id);
}

void EmotionImageInfo::Describe(Fields<EmotionImageInfo>& f) {
    f("key", &EmotionImageInfo::key);
    f("emotionSprite", &EmotionImageInfo::emotionSprite);
    f("emotionTextImagePosition", &EmotionImageInfo::emotionTextImagePosition);
    f("emotionTextInfos", &EmotionImageInfo::emotionTextInfos);
}

void UI_Top_EmotionImageConfig::Describe(Fields<UI_Top_EmotionImageConfig>& f) {
    f("emotionImageInfos", &UI_Top_EmotionImageConfig::emotionImageInfos);
}
REGISTER(UI_Top_EmotionImageConfig);

const EmotionImageInfo* UI_Top_EmotionImageConfig::GetEmotionImageInfo(std::string_view key) const {
    // If a key occurs twice, the first entry wins. The result points into the list and is valid
    // only while that doesn't change.
    const auto found = std::ranges::find(emotionImageInfos, key, &EmotionImageInfo::key);
    return found == emotionImageInfos.end() ? nullptr : &*found;
}

void KeshEmotionImageUIParam::Describe(Fields<KeshEmotionImageUIParam>& f) { f("key", &KeshEmotionImageUIParam::key); }
REGISTER(KeshEmotionImageUIParam);

void KeshEmotionImageParam::Describe(Fields<KeshEmotionImageParam>& f) {
    f.Base<KeshViewParam>();
    f("emotionSpriteImage", &KeshEmotionImageParam::emotionSpriteImage);
    f("emotionTextImage", &KeshEmotionImageParam::emotionTextImage);
    f("emotionTextText", &KeshEmotionImageParam::emotionTextText);
}
REGISTER(KeshEmotionImageParam);

// ---- Showing and hiding

REGISTER_SCREEN(UI_Top_EmotionImage);

void UI_Top_EmotionImage::OnShowing(const UIParam& param) {
    const auto wanted = ParamAs<KeshEmotionImageUIParam>(param);
    if (!wanted) return;
    const EmotionImageInfo* emotion = UI_Top_EmotionImageConfig::instance()->GetEmotionImageInfo(wanted->key);
    // Checked before anything is touched, so an unknown key leaves the previous picture trembling.
    // The random choice below also needs at least one caption.
    if (!emotion || emotion->emotionTextInfos.empty()) {
        return Log::Warning("UI_Top_EmotionImageConfig has no emotion \"{0}\" with a caption.", wanted->key);
    }

    StopTrembling();
    const KeshEmotionImageParam& parts = *ViewParam();
    const EmotionTextInfo& caption = emotion->emotionTextInfos[dice_.Range(0, static_cast<int>(emotion->emotionTextInfos.size()))];
    parts.emotionSpriteImage->SetSprite(emotion->emotionSprite);
    parts.emotionTextImage->SetSprite(caption.sprite);
    // Must follow `SetSprite`, because the size comes from the new sprite.
    parts.emotionTextImage->SetNativeSize();
    parts.emotionTextImage->GetObject().SetLocalPosition(Vec3(emotion->emotionTextImagePosition, 0));
    // Without a localized text, the ID itself is shown.
    SetText(parts.emotionTextText, FindLocalizedText(caption.id).value_or(caption.id));

    spriteShake_ = Tremble(parts.emotionSpriteImage->GetRect(), 25, 100, dice_);
    textShake_ = Tremble(parts.emotionTextImage->GetRect(), 20, 90, dice_);
}

// Rewinds first, so that the pictures return to their original positions.
void UI_Top_EmotionImage::StopTrembling() {
    for (const Tween& shake : {spriteShake_, textShake_}) {
        shake.Rewind();
        // The tweens loop forever, so they don't end by themselves.
        shake.Kill();
    }
}

}  // namespace tallivar
