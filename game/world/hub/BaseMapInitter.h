#pragma once

#include <string>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {

class CharacterTotalController;
class VirtualCamera;

// The harbour square, the one fixed place between runs. All heroes are there, and the player leads one of them. It sets the scene
// behind the loading view, opens the square's own view, and from then on ticks the heroes.
class BaseMapInitter final : public SceneSingleton<BaseMapInitter>, public ISceneMapInitter {
public:
    static constexpr int order = -1;  // the heroes decide before their motors step, and search before the view shows what they found
    static constexpr float BaseDummyWarmupCompleteProcess = 0.95f;

    static void Describe(Fields<BaseMapInitter>& f);

    std::string bgmAudioId, waterAudioId;
    Ref<VirtualCamera> vcam;
    Ref<SceneObject> initPos;
    std::vector<Ref<CharacterTotalController>> idToHeroDummy;  // hero 1 first
    bool activateInactiveDummiesDuringLoading = true;
    int dummyActivationsPerFrame = 1;

    // The hero whom the player leads: the one in the profile, or the first if that names none of them.
    CharacterTotalController* CurrentRole() const;
    // Leads another, and lets the one that is left walk home. The choice is saved.
    Task<> SetCurrentPlayer(int heroId);
    // The same at a stroke: the new hero takes the place of the old one, which is at home.
    void SwapCurrentPlayer(int heroId);
    bool HasEnteredBase() const { return hasEnteredBase_; }

    Task<bool> AsyncInit() override;
    void InitForStart() override;
    void Clear() override { hasEnteredBase_ = false; }

    // The square has no rooms and no fights
    RoomCreateForm* CurrentRoom() const override { return nullptr; }
    int CurrentPos() const override { return 0; }
    void EnterRoom(RoomCreateForm* room) override;
    void SwitchNextRoom(int index) override {}
    void BattleStartPreparer() override {}

    void OnStep() override;
    void OnFrame() override;

private:
    void StartMusic() const;
    void LeadCurrentRole();
    void RefreshLocks() const;
    Task<> ActivateInactiveDummiesAsync();
    void OnEntered();
    void TickHeroes(void (CharacterTotalController::*tick)()) const;

    bool hasEnteredBase_ = false;
};

}  // namespace tallivar
