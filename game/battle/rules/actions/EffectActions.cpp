// Actions that play sounds and effects.
#include <vector>

#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/assets/Loan.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/events/SlotEffectEvents.h"
#include "game/battle/rules/language/Access.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar::rules {
namespace {

// Keeps track of sounds that don't end by themselves, and ends them when the run is reset.
class SoundLoops : public Object {
public:
    // Subscribes once per object, so Keep only has to store the track.
    SoundLoops() { AffixesEffectGameManager::Instance()->onSessionReset.Add(this, &SoundLoops::EndAll); }

    void Keep(SoundTrack loop) {
        // Drops tracks that no longer test as true, so the list doesn't grow with every loop that
        // was ever started.
        std::erase_if(loops_, [](const SoundTrack& earlier) { return !earlier; });
        loops_.push_back(loop);
    }

private:
    void EndAll() {
        // The list is emptied before the first Stop, so a Keep or EndAll that happens during the
        // loop can't disturb the iteration.
        for (const SoundTrack& loop : std::exchange(loops_, {})) loop.Stop();
    }

    std::vector<SoundTrack> loops_;
};

// Takes the loan by value, so that the coroutine holds its own copy after PlayEffect has returned.
// The effect may be gone by the time this runs, hence the test.
Routine EndEffect(Loan<FXBase> effect) {
    if (effect) effect->ReleaseOver();
    // Makes this function a coroutine. The waiting is left to the delay given to
    // StartManagedCoroutine.
    co_return;
}

// With a lifetime of 0 the effect lasts as long as its template says.
void PlayEffect(const std::string& name, Vec3 position, SceneObject* parent, float lifeTime) {
    const Loan<FXBase> effect = FXManager::CreateAssetFX(name, AffixesEffectGameManager::Instance());
    if (!effect) FailForLackOf(Format("effect \"{0}\"", name));
    // Read before SetParent, so that Release gets the scale that the effect had while unattached.
    const Vec3 scale = effect->GetObject().LocalScale();
    if (parent) effect->GetObject().SetParent(parent);
    effect->Release(position, scale);
    // With 2.5, EndEffect is scheduled with a delay of 2.5. With 0 or less, nothing is scheduled.
    if (lifeTime > 0) CoroutineManager::instance()->StartManagedCoroutine(EndEffect(effect), lifeTime, ManagedCoroutineGroup::Battle);
}

}  // namespace

ACTION(PlayAudio, "全局", "播放音效", Constant<SoundName> audioID, Maybe<bool> isLoop) {
    const bool loops = isLoop.Or(false);
    const SoundTrack track = Need(Visitor::Audio()).Sound().Play(audioID(), loops);
    if (loops) The<SoundLoops>().Keep(track);
}

// In the world
ACTION(PlayFXAt, "特效", "播放特效在目标位置", In<EffectName> fxName, In<Position> pos, In<float> lifeTime) {
    // The inputs are read into locals one by one, because C++ doesn't fix the order in which the
    // arguments of a call are evaluated.
    const std::string name = fxName();
    const Vec3 position = pos();
    PlayEffect(name, position, nullptr, lifeTime());
}
ACTION(PlayFXAttach, "特效", "播放特效绑定到点", In<EffectName> fxName, In<Transform> trans, In<float> lifeTime) {
    const std::string name = fxName();
    SceneObject& parent = Need(trans());
    // The effect starts at the parent's current position and is also attached to it. Need has
    // already dealt with a missing parent before the lifetime is read.
    PlayEffect(name, parent.Position(), &parent, lifeTime());
}

// In the battle view, if it shows that module or special attack
ACTION(PlayFXAtUI, "特效", "播放UI特效在强化模块栏上", In<EffectName> fxName, In<Enhance> pos) {
    // The name is read before the module, which is what `pos` holds here. The event carries both,
    // module first.
    const std::string name = fxName();
    Visitor::EventCenter()->PostEvent(ENHANCESLOT_PLAY_FX, pos(), name);
}
ACTION(PlayFXAtHAtk, "特效", "播放UI特效在特技栏上", In<EffectName> fxName, In<HAtk> hatk) {
    const std::string name = fxName();
    Visitor::EventCenter()->PostEvent(HATKBUTTON_PLAY_FX, hatk(), name);
}

}  // namespace tallivar::rules
