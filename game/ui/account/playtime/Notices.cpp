// The short messages of the play-time rules, and the label with the time played.

#include <algorithm>
#include <string>
#include <string_view>

#include "engine/assets/Template.h"
#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Routine.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/presentation/tweens/LookTweeners.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSetting.h"
#include "game/services/playtime/PlayTimeScreens.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

class AntiMessageBoard : public Component {
public:
    static void Describe(Fields<AntiMessageBoard>& f);

    Routine Show(std::string message, MessageBoardType type) {
        constexpr float fade = 0.5f, stay = 2;
        SetText(contentText, message);
        bgImg->SetColour(type == MessageBoardType::Error ? errorColor : normalColor);
        Need<Group>().SetAlpha(0);
        TweenAlpha::Begin(GetObject(), fade, 1)->stepsAtOnce = true;
        co_await RealSeconds(fade + stay);
        TweenAlpha::Begin(GetObject(), fade, 0);
        co_await RealSeconds(fade);
        Destroy(GetObject());
    }

    Ref<Label> contentText;
    Ref<Picture> bgImg;
    Colour normalColor, errorColor;
};

void AntiMessageBoard::Describe(Fields<AntiMessageBoard>& f) {
    f("contentText", &AntiMessageBoard::contentText);
    f("bgImg", &AntiMessageBoard::bgImg);
    f("normalColor", &AntiMessageBoard::normalColor);
    f("errorColor", &AntiMessageBoard::errorColor);
}
REGISTER(AntiMessageBoard);

class AntiTimeUI : public Component {
public:
    static void Describe(Fields<AntiTimeUI>& f);

    void OnCreated() override {
        AntiAddictionSystem::Instance()->OnPlayTimeChanged.Add(this, &AntiTimeUI::UpdateText);
        AntiAddictionSystem::Instance()->OnTimeUIStateChanged.Add(this, [this] { Refresh(0.3f); });
    }

    void Refresh(float fadeSeconds) {
        const bool shows = AntiAddictionSystem::Instance()->IsCanShowTimeUI();
        Need<Group>().SetBlocks(shows);
        TweenAlpha::Begin(GetObject(), fadeSeconds, shows ? 1 : 0)->stepsAtOnce = true;
        UpdateText();
    }

    Ref<Label> contentText;

private:
    void UpdateText() {
        const AntiAddictionSystem& rules = *AntiAddictionSystem::Instance();
        SetText(contentText, AntiSetting::Received().generalSettingData.playTimeText,
                std::min(rules.PlayedMinutes(), rules.AllowPlayMinutes()), rules.AllowPlayMinutes());
    }
};

void AntiTimeUI::Describe(Fields<AntiTimeUI>& f) { f("contentText", &AntiTimeUI::contentText); }
REGISTER(AntiTimeUI);

}  // namespace

void ShowPlayTimeToast(std::string_view message, MessageBoardType type) {
    SceneObject* layer = AntiAddictionSystem::Instance()->AntiUILayer();
    SceneObject* toast = layer && !message.empty() ? CopyTemplate("AntiMessageBoard", layer) : nullptr;
    if (!toast) return;
    AntiMessageBoard& board = toast->Need<AntiMessageBoard>();
    board.Start(board.Show(std::string(message), type));
}

void ShowPlayTimeLabel() {
    SceneObject* layer = AntiAddictionSystem::Instance()->AntiUILayer();
    if (!layer) return;
    if (!layer->InChildren<AntiTimeUI>()) CopyTemplate("AntiTimeUI", layer);
    if (AntiTimeUI* label = layer->InChildren<AntiTimeUI>()) label->Refresh(0);
}

}  // namespace tallivar
