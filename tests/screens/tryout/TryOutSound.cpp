/*
 * Builds a board of buttons that play sounds, grouped by family, and ties two sliders to the
 * stored volumes. On start each sound's recipe is read for its family, which decides the row that
 * its button goes into. Two operations can be called by name: one plays a sound in quick
 * succession and counts how often it sounded, and the other exchanges the music on top of the
 * stack.
 */
#include <fstream>

#include "engine/core/Folders.h"
#include "engine/core/scene/Copy.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/Label.h"
#include "game/common/text/I18n.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/AudioSystemSetting.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/state/settings/UserData.h"
#include "game/ui/components/motion/PlayAudioOnClick.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

// As its recipe says. Music has none.
std::string FamilyOf(const std::string& audioId) {
    constexpr std::string_view mark = "; family ";
    std::ifstream recipe(ContentFolder() / "sounds" / (audioId + ".sco"));
    // The first line with the mark wins: "; family Wood" gives "Wood". If the file can't be
    // opened, the loop ends at once and the result is empty, just as for a recipe without such a
    // line.
    for (std::string line; std::getline(recipe, line);) {
        if (line.starts_with(mark)) return line.substr(mark.size());
    }
    return "";
}

}  // namespace

// A button for each sound, and the desk beside them.
class TryOutSound final : public Component {
public:
    Ref<SceneObject> family, knock;
    Ref<Label> heard, sounding;
    Ref<Slider> music, sounds;

    void OnStarted() override {
        for (const AudioParam& row : AudioSystemSetting::instance()->audioParams) AddKnock(row.audioId);

        UserData* preferences = Visitor::UserData();
        // The slider takes the stored value before its listener is added, so showing the value
        // doesn't write it back to the preferences.
        music->SetQuietly(preferences->GetBGMValue());
        music->changed.Add(preferences, &UserData::SetBGMValue);
        sounds->SetQuietly(preferences->GetSEValue());
        sounds->changed.Add(preferences, &UserData::SetSEValue);
    }

    void OnFrame() override { sounding->SetText(BackgroundMusicManager::Instance()->Sounding()); }

    void KnockTenTimes() { Start(Knocking()); }

    // In the place of the one on top, so that the stack doesn't grow.
    void PlayMusic(const std::string& audioId) {
        constexpr float fade = 0.6f;
        BackgroundMusicManager& stack = *BackgroundMusicManager::Instance();
        const std::string before(stack.Top());
        // Without this return, Stop would end the very music that was asked for.
        if (before == audioId) return;
        // Play comes before Stop, so that the music further down the stack doesn't come to the top
        // in between.
        stack.Play(audioId, fade, fade);
        stack.Stop(before);
    }

    static void Describe(Fields<TryOutSound>& f) {
        f("family", &TryOutSound::family);
        f("knock", &TryOutSound::knock);
        f("heard", &TryOutSound::heard);
        f("sounding", &TryOutSound::sounding);
        f("music", &TryOutSound::music);
        f("sounds", &TryOutSound::sounds);
        f.Operation("KnockTenTimes", &TryOutSound::KnockTenTimes);
        f.Operation("PlayMusic", &TryOutSound::PlayMusic);
    }

private:
    void AddKnock(const std::string& audioId) {
        const std::string familyName = FamilyOf(audioId);
        // Sounds without a family get no button.
        if (familyName.empty()) return;
        SceneObject* row = family->Parent()->Child(familyName);
        if (!row) {
            row = &Copy(*family, family->Parent());
            // Later sounds of the family find the row by this name. Without it each of them would
            // make a row of its own.
            row->SetName(familyName);
            row->SetActive(true);
            row->InChildren<Label>()->SetText(familyName);
        }
        SceneObject& button = Copy(*knock, row->Child("Knocks"));
        button.SetActive(true);
        button.Get<PlayAudioOnClick>()->clickAudioId = audioId;
        button.InChildren<Label>()->SetText(audioId);
    }

    // Faster than the limiter lets through.
    Routine Knocking() {
        int sounded = 0;
        for (int knocks = 1; knocks <= 10; ++knocks) {
            // A bool counts as 0 or 1, so the sum is the number of knocks that were playing right
            // after their start.
            sounded += PlaySound("UIClick").IsPlaying();
            SetText(heard, Format(ToLocalizeStr("8000_124"), sounded, knocks));
            // Ten knocks take about half a second. The count is local, so a second run started
            // meanwhile counts for itself, though both write to the same label.
            co_await RealSeconds(0.05f);
        }
    }
};
REGISTER(TryOutSound);

}  // namespace tallivar
