#include "game/story/tutorial/UI_View_TutorialBattle.h"

#include <set>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"

namespace tallivar {

// The parts of the battle view that are hidden at first, in groups. They are hidden by a scale of 0, so that they continue to follow the
// hero, and so that no cutscene shows them.
class KeshTutorialBattleParam final : public Component {
public:
    static void Describe(Fields<KeshTutorialBattleParam>& f) { f("uiShowStage", &KeshTutorialBattleParam::uiShowStage); }

    std::vector<std::vector<Ref<SceneObject>>> uiShowStage;

    void ShowStage(int stage, bool show) {
        if (show)
            hiddenStages_.erase(stage);
        else
            hiddenStages_.insert(stage);
        Scale(stage, show ? 1.f : 0.f);
    }

    void OnEnabled() override {
        for (int stage = 1; stage < std::ssize(uiShowStage); ++stage) ShowStage(stage, false);
    }
    // Repeats the scale of 0, because a part's own clips may have changed it. Those of the special attack do this when the attack is ready.
    void OnLate() override {
        for (const int stage : hiddenStages_) Scale(stage, 0);
    }

private:
    void Scale(int stage, float scale) const {
        for (const Ref<SceneObject>& block : uiShowStage.at(stage)) {
            if (block) block->SetLocalScale(Vec3(scale));
        }
    }

    std::set<int> hiddenStages_;
};
REGISTER(KeshTutorialBattleParam);

std::shared_ptr<UI_View_TutorialBattle> UI_View_TutorialBattle::Instance() {
    return Visitor::Logic()->Singleton<UI_View_TutorialBattle>("UI_View_TutorialBattle");
}
REGISTER_SCREEN(UI_View_TutorialBattle);

void UI_View_TutorialBattle::SetButtonShowStageState(int stage, bool active) {
    NeedComponent<KeshTutorialBattleParam>().ShowStage(stage, active);
}

}  // namespace tallivar
