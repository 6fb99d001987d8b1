/*
 * Moves the owner to another entry of its shape list while a piece of music plays. `PrepareSkill`
 * checks the owner and the entry and starts the music, then `ReleaseEnter` changes the shape and
 * restarts the animation there. Several exits stop the music, and they share one flag so that it
 * is stopped once per start.
 */
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/common/Lists.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/BackgroundMusicManager.h"

namespace tallivar {
namespace {

// Changes the owner's emotion shape and plays music for that. The change stops the old shape's state machine. The release continues in the
// state "EmotionEnter" of the new shape, which has the same tag and a SkillReleaseKeepStateBehaviour.
class StageSwitchSkillAbility final : public ReleaseSkillAbility {
public:
    static void Describe(Fields<StageSwitchSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("shapeIndex", &StageSwitchSkillAbility::shapeIndex);
        f("audioID", &StageSwitchSkillAbility::audioID).Mark(AudioId);
    }

    int shapeIndex = 0;
    std::string audioID;

    bool PrepareSkill(const SkillArgs& args) override {
        // Refusing here, before the music starts, is what lets `ReleaseEnter` use the owner and
        // index the list without checks of its own.
        if (!Owner() || !GetValueFromArray(Owner()->switchShapeList, shapeIndex)) return false;
        PrepareOwnerAndEnemies(args);
        SetMusic(true);
        return true;
    }

    void ReleaseEnter(const SkillArgs&) override {
        EmotionCharacterTotalController& owner = *Owner();
        owner.switchShape = owner.switchShapeList[shapeIndex];
        owner.SetSwitchState(true, true);
        owner.CheckToEmotionShape();
        // Has to come after the shape change, because the state to play is the one in the new
        // shape's animator.
        owner.Animator()->Play("EmotionEnter");
    }

    void ReleaseExit(const SkillArgs&) override {
        Owner()->onShapeChangeOver.Raise(*Owner());
        SetMusic(false);
    }

    void AnimExit(const SkillArgs& args) override {
        SetMusic(false);
        SkillAbility::AnimExit(args);
    }

    void Remove() override {
        SetMusic(false);
        SkillAbility::Remove();
    }

private:
    EmotionCharacterTotalController* Owner() const { return total.As<EmotionCharacterTotalController>().Get(); }

    void SetMusic(bool on) {
        // `std::exchange` stores the new state and returns the old one, so a repeated call does
        // nothing. When `ReleaseExit`, `AnimExit` and `Remove` follow each other, only the first
        // reaches the music manager, and a removal before any start doesn't stop music that
        // something else is playing.
        if (audioID.empty() || std::exchange(isMusicOn_, on) == on) return;
        on ? BackgroundMusicManager::Instance()->Play(audioID) : BackgroundMusicManager::Instance()->Stop(audioID);
    }

    bool isMusicOn_ = false;
};
REGISTER(StageSwitchSkillAbility);

}  // namespace
}  // namespace tallivar
