/*
 * Presents a boss by name and a hero by animation, each started from `OnShowing` with the argument
 * of the overlay. The boss's name runs through two clips in a routine, which reports the end
 * through `onPlayed`. The hero's animation is started once and reports nothing. Neither overlay
 * closes itself here.
 */
#include "game/ui/components/overlays/Entrances.h"

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/FigureImage.h"
#include "engine/ui/drawing/Group.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// ---- Elite enemy

REGISTER_SCREEN(UI_Top_EliteEnterShow);

void EliteEnterShowUIParam::Describe(Fields<EliteEnterShowUIParam>& f) { f("targetName", &EliteEnterShowUIParam::targetName); }
REGISTER(EliteEnterShowUIParam);

void KeshEliteEnterShowParam::Describe(Fields<KeshEliteEnterShowParam>& f) {
    f.Base<KeshViewParam>();
    f("txtName", &KeshEliteEnterShowParam::txtName);
    f("controller", &KeshEliteEnterShowParam::controller);
}
REGISTER(KeshEliteEnterShowParam);

// The flag becomes an alpha of 0 or 1. The object stays active, so the clips and the routine go on
// while the name is hidden.
void KeshEliteEnterShowParam::OnLate() { Need<Group>().SetAlpha(!Visitor::Window()->HasInputBlocker()); }

void UI_Top_EliteEnterShow::OnShowing(const UIParam& param) {
    const auto elite = ParamAs<EliteEnterShowUIParam>(param);
    if (!elite) return;
    KeshEliteEnterShowParam& parts = *ViewParam();
    parts.txtName->SetMarkup(true);
    SetText(parts.txtName, elite->targetName);
    // A routine from an earlier showing would otherwise go on switching the clips of the new one.
    // Its `onPlayed` is not called once it is stopped.
    playing_.Stop();
    playing_ = parts.Start(StartPlay(*parts.controller, elite->onPlayed));
}

// `onPlayed` is taken by value because the routine outlives the call that starts it.
Routine UI_Top_EliteEnterShow::StartPlay(AnimationController& clips, std::function<void()> onPlayed) {
    for (const int clip : {0, 1}) {
        clips.Play(clip);
        const ClipState* playing = clips.CurrentState();
        // Waits for the length of the clip, or not at all without a state. With clips of 1.5 and
        // 0.5 seconds, `onPlayed` follows after about 2 seconds.
        co_await Seconds(playing ? playing->Length() : 0);
    }
    if (onPlayed) onPlayed();
}

// ---- Hero

REGISTER_SCREEN(UI_Top_EXSkillShow);

void EXSkillShowUIParam::Describe(Fields<EXSkillShowUIParam>& f) { f("heroID", &EXSkillShowUIParam::heroID); }
REGISTER(EXSkillShowUIParam);

void KeshEXSkillShowParam::Describe(Fields<KeshEXSkillShowParam>& f) {
    f.Base<KeshViewParam>();
    f("anim", &KeshEXSkillShowParam::anim);
    f("heroIdToAnimName", &KeshEXSkillShowParam::heroIdToAnimName);
}
REGISTER(KeshEXSkillShowParam);

void UI_Top_EXSkillShow::OnShowing(const UIParam& param) {
    if (const auto hero = ParamAs<EXSkillShowUIParam>(param)) StartShow(hero->heroID);
}

void UI_Top_EXSkillShow::StartShow(int heroID) {
    const KeshEXSkillShowParam& parts = *ViewParam();
    // The ID is used directly as an index: with three names, 0 to 2 are valid.
    if (heroID < 0 || heroID >= std::ssize(parts.heroIdToAnimName)) {
        return Log::Warning("UI_Top_EXSkillShow has no animation for hero {0}.", heroID);
    }
    parts.anim->GetTracks().Play(0, parts.heroIdToAnimName[heroID], false);
}

}  // namespace tallivar
