#pragma once

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Colour.h"
#include "engine/physics/Touch.h"

namespace tallivar {

// The least that makes a figure a fighter: it walks, strikes and dodges when told, and takes the blows that land.
class Duellist : public Component, public TouchListener {
public:
    // Orders.
    void Approach();
    void FaceFoe();
    void Strike() { Machine().SetInt("Action1", 1); }
    void StrikeSpecial() { Machine().SetInt("Action2", 1); }
    void Dodge();

    // How it stands.
    int blowsToFall = 2;
    bool IsWalking() const { return walking_; }
    bool IsFree() const { return Machine().Main().IsTagged("idle"); }
    bool IsIn(std::string_view state, float normalisedTime = 0) const;
    float X() const;

    void OnEnabled() override;
    void OnStep() override;
    void OnTouch(const ColliderTouch& touch) override;
    static void Describe(Fields<Duellist>& f);

private:
    StateMachine& Machine() const;
    float Ahead() const;
    void Hear(const KeyedEvent& event);
    void Sheathe();
    void TakeBlow(Vec3 place, float direction);

    Ref<Duellist> foe_;
    Ref<SceneObject> model_;
    Ref<Collider> weapon_;
    Colour splinters_;

    int ownLayer_ = 0;
    float slide_ = 0;  // Metres a second that aren't its own doing.
    bool walking_ = false;
};

}  // namespace tallivar
