/*
 * Fills a form with the picture and text of one configured emotion and lets a click run the
 * caller's function. The form can be filled again and again, since SetInfo clears it first.
 */
#include "game/ui/battle/flow/ReviveEmotionForm.h"

#include <functional>
#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "game/ui/components/words/LocalizationLabel.h"

namespace tallivar {

void ReviveEmotionData::Describe(Fields<ReviveEmotionData>& f) {
    f("emotionShow", &ReviveEmotionData::emotionShow);
    f("emotionId", &ReviveEmotionData::emotionId);
}

void ReviveConfigSetting::Describe(Fields<ReviveConfigSetting>& f) { f("reviveEmotionDatas", &ReviveConfigSetting::reviveEmotionDatas); }
REGISTER(ReviveConfigSetting);

void ReviveEmotionForm::Describe(Fields<ReviveEmotionForm>& f) {
    f("image_Show", &ReviveEmotionForm::image_Show);
    f("local_Text", &ReviveEmotionForm::local_Text);
    f("button", &ReviveEmotionForm::button);
}
REGISTER(ReviveEmotionForm);

void ReviveEmotionForm::SetInfo(int emotionIndex, std::function<void()> onClick) {
    // Without this, the handler of an earlier call would stay and one click would run both.
    ClearInfo();
    // `at` throws for an index outside the list, and by then the form has already been cleared.
    const ReviveEmotionData& emotion = ReviveConfigSetting::instance()->reviveEmotionDatas.at(emotionIndex);
    image_Show->SetSprite(emotion.emotionShow);
    local_Text->ChangeLocalization(emotion.emotionId);
    // An empty function isn't added, because calling it on a click would throw.
    if (onClick) button->clicked.Add(this, std::move(onClick));
}

void ReviveEmotionForm::ClearInfo() {
    image_Show->SetSprite(nullptr);
    button->clicked.RemoveAllOf(this);
}

}  // namespace tallivar
