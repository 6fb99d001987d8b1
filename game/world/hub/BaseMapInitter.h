#pragma once

#include <string>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {

class CharacterTotalController;
class VirtualCamera;

// The harbour square, where the player is between runs. All heroes are there, and the player controls one of them. This component prepares
// the scene behind the loading view, opens the square's view, and then ticks the heroes.
class BaseMapInitter final : public SceneSingleton<BaseMapInitter>, public ISceneMapInitter {
public:
    static constexpr int order = -1;  // the order of updates: before the heroes' motors, and before the view that shows what they can use
    static constexpr float BaseDummyWarmupCompleteProcess = 0.95f;

    static void Describe(Fields<BaseMapInitter>& f);

    std::string bgmAudioId, waterAudioId;
    Ref<VirtualCamera> vcam;
    Ref<SceneObject> initPos;
    std::vector<Ref<CharacterTotalController>> idToHeroDummy;  // the heroes on the square by their ids, beginning with hero 1
    bool activateInactiveDummiesDuringLoading = true;
    int dummyActivationsPerFrame = 1;

    // The hero that the player controls: the one in the profile, or the first hero if the profile's doesn't exist.
    CharacterTotalController* CurrentRole() const;
    // Changes the hero that the player controls, and saves the choice. The previous hero walks back to its own place on the square.
    void SetCurrentPlayer(int heroId);
    // Like `SetCurrentPlayer`, but nobody walks: the new hero appears where the previous one was, and the previous one at its own place on
    // the square.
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
