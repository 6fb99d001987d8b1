// Clips for any object that is bound to their track: they place, move, rotate and hide it, or play effects at its position.
#include "engine/core/curves/Curve.h"
#include "engine/core/fields/Fields.h"
#include "engine/timeline/Director.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/assets/Loan.h"
#include "game/common/Marks.h"
#include "game/common/Transforms.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/story/timeline/SpanClip.h"

namespace tallivar {

class GameObjectBehaviour : public SpanClip {
public:
    static void Describe(Fields<GameObjectBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("OnEndPostEvent", &GameObjectBehaviour::OnEndPostEvent);
    }

    // Posted on the global event centre at the clip's end, but not on a skip.
    std::string OnEndPostEvent;

    void OnEnd(const Playhead& playhead) override {
        SpanClip::OnEnd(playhead);
        if (!OnEndPostEvent.empty()) Visitor::EventCenter()->PostEvent(OnEndPostEvent);
    }

protected:
    float ProgressAt(const Playhead& playhead) const {
        return timelineClip.duration > 0 ? Clamp01(static_cast<float>(timelineClip.ProgressAt(playhead.time))) : 0;
    }
};

class SetPositionBehaviour final : public GameObjectBehaviour {
public:
    static void Describe(Fields<SetPositionBehaviour>& f) {
        f.Base<GameObjectBehaviour>();
        f("position", &SetPositionBehaviour::position);
    }

    Vec3 position{};

private:
    void Begin() override {
        if (BoundObject()) SetPosition(*BoundObject(), position);
    }
};
REGISTER(SetPositionBehaviour);

// Moves the object by offsets from its first position, and returns it there at the end. The curves run from 0 to 1 over the clip.
class SetPositionCurveBehaviour final : public GameObjectBehaviour {
public:
    static void Describe(Fields<SetPositionCurveBehaviour>& f) {
        f.Base<GameObjectBehaviour>();
        f("curveX", &SetPositionCurveBehaviour::curveX);
        f("curveY", &SetPositionCurveBehaviour::curveY);
        f("curveZ", &SetPositionCurveBehaviour::curveZ);
    }

    Curve curveX, curveY, curveZ;

    void OnUpdate(const Playhead& playhead) override { PlaceAt(ProgressAt(playhead)); }
    void OnSkip() override {}
    void OnDestroyed() override {}

private:
    void Begin() override {
        if (BoundObject()) startPos_ = BoundObject()->Position();
        PlaceAt(0);
    }
    void Finish() override {
        if (BoundObject()) SetPosition(*BoundObject(), startPos_);
    }
    void PlaceAt(float t) const {
        if (BoundObject()) SetPosition(*BoundObject(), startPos_ + Vec3(curveX.Evaluate(t), curveY.Evaluate(t), curveZ.Evaluate(t)));
    }

    Vec3 startPos_{};
};
REGISTER(SetPositionCurveBehaviour);

// Rotates the object by whole turns about the z axis.
class TransformRotationTweenBehaviour final : public GameObjectBehaviour {
public:
    static void Describe(Fields<TransformRotationTweenBehaviour>& f) {
        f.Base<GameObjectBehaviour>();
        f("rotations", &TransformRotationTweenBehaviour::rotations);
    }

    int rotations = 1;

    void OnUpdate(const Playhead& playhead) override { TurnTo(360.f * static_cast<float>(rotations) * ProgressAt(playhead)); }

private:
    void Finish() override { TurnTo(0); }
    void TurnTo(float degrees) const {
        if (BoundObject()) BoundObject()->SetAngles({0, 0, degrees});
    }
};
REGISTER(TransformRotationTweenBehaviour);

enum class SetActiveEndType { Revert, Apply, Hide, Show };
ENUM_NAMES(SetActiveEndType, Revert, Apply, Hide, Show);

class SetObjectActiveBehaviour final : public GameObjectBehaviour {
public:
    static void Describe(Fields<SetObjectActiveBehaviour>& f) {
        f.Base<GameObjectBehaviour>();
        f("active", &SetObjectActiveBehaviour::active);
        f("endType", &SetObjectActiveBehaviour::endType);
    }

    bool active = false;
    SetActiveEndType endType = SetActiveEndType::Revert;

    void OnDestroyed() override {}

private:
    void Begin() override {
        if (!BoundObject()) return;
        wasActive_ = BoundObject()->IsActiveSelf();
        BoundObject()->SetActive(active);
    }
    void Finish() override {
        if (!BoundObject() || endType == SetActiveEndType::Apply) return;
        BoundObject()->SetActive(endType == SetActiveEndType::Revert ? wasActive_ : endType == SetActiveEndType::Show);
    }

    bool wasActive_ = false;
};
REGISTER(SetObjectActiveBehaviour);

// Plays effects at the object's position, where they stay. A skip doesn't end them. The clip's end does, if `endDispose` is set.
class PlayFxAtGameObjectPosBehaviour : public GameObjectBehaviour {
public:
    static void Describe(Fields<PlayFxAtGameObjectPosBehaviour>& f) {
        f.Base<GameObjectBehaviour>();
        f("fxKeys", &PlayFxAtGameObjectPosBehaviour::fxKeys).Mark(EffectId);
        f("endDispose", &PlayFxAtGameObjectPosBehaviour::endDispose);
    }

    std::vector<std::string> fxKeys;
    bool endDispose = true;

    void OnEnd(const Playhead& playhead) override {
        if (!hasPlayed_) OnStart(playhead);
        GameObjectBehaviour::OnEnd(playhead);
    }
    void OnSkip() override {}

protected:
    virtual SceneObject* Place() const { return BoundObject(); }

    bool followsObject_ = false;

private:
    void Begin() override {
        hasPlayed_ = true;
        SceneObject* place = Place();
        for (const std::string& id : fxKeys) {
            FXBase* effect = place ? FXManager::CreateAssetFX(id, place) : nullptr;
            if (!effect) continue;
            if (followsObject_) effect->GetObject().SetParent(place);
            effect->Release(place->Position(), place->Scale());
            playedFX_.emplace_back(effect);
        }
    }
    void Finish() override {
        for (const Loan<FXBase>& effect : std::exchange(playedFX_, {})) {
            if (effect && endDispose) effect->ReleaseOver();
        }
    }

    std::vector<Loan<FXBase>> playedFX_;
    bool hasPlayed_ = false;
};
REGISTER(PlayFxAtGameObjectPosBehaviour);

class PlayFXBindGameObjectBehaviour final : public PlayFxAtGameObjectPosBehaviour {
public:
    PlayFXBindGameObjectBehaviour() {
        endDispose = false;
        followsObject_ = true;
    }
};
REGISTER(PlayFXBindGameObjectBehaviour);

// Plays effects at a reference of the director instead of the track's object.
class PlayFXBehaviour final : public PlayFxAtGameObjectPosBehaviour {
public:
    PlayFXBehaviour() { endDispose = false; }

    static void Describe(Fields<PlayFXBehaviour>& f) {
        f.Base<PlayFxAtGameObjectPosBehaviour>();
        f("playAtTransform", &PlayFXBehaviour::playAtTransform);
    }

    std::string playAtTransform;

private:
    SceneObject* Place() const override { return director->Reference(playAtTransform); }
};
REGISTER(PlayFXBehaviour);

}  // namespace tallivar
