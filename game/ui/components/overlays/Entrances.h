// Overlays that present a character.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/time/Routine.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class AnimationController;
class FigureImage;
class Label;

struct EliteEnterShowUIParam : IUIParam {
    std::string targetName;          // the enemy's name, which may contain markup
    std::function<void()> onPlayed;  // called at the end, when the enemy's name has disappeared

    static void Describe(Fields<EliteEnterShowUIParam>& f);
};

class KeshEliteEnterShowParam : public KeshViewParam {
public:
    Ref<Label> txtName;
    Ref<AnimationController> controller;  // clip 0 shows the enemy's name, clip 1 hides it

    // Hides the name while a window has the input, such as the options.
    void OnLate() override;
    static void Describe(Fields<KeshEliteEnterShowParam>& f);
};

// Shows the name of a boss when it enters.
class UI_Top_EliteEnterShow : public Overlay<UI_Top_EliteEnterShow, KeshEliteEnterShowParam> {
private:
    void OnShowing(const UIParam& param) override;
    Routine StartPlay(AnimationController& clips, std::function<void()> onPlayed);

    RoutineHandle playing_;
};

struct EXSkillShowUIParam : IUIParam {
    int heroID = 0;

    static void Describe(Fields<EXSkillShowUIParam>& f);
};

class KeshEXSkillShowParam : public KeshViewParam {
public:
    Ref<FigureImage> anim;
    std::vector<std::string> heroIdToAnimName;

    static void Describe(Fields<KeshEXSkillShowParam>& f);
};

// A full-screen animation for a hero's special attack, played once.
class UI_Top_EXSkillShow : public Overlay<UI_Top_EXSkillShow, KeshEXSkillShowParam> {
private:
    void OnShowing(const UIParam& param) override;
    void StartShow(int heroID);
};

}  // namespace tallivar
