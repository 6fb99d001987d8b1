/*
 * Changes levels by loading the next scene beside the current one and swapping the two when both
 * the load and the hero's exit are done. OnLoadHandle starts the load, and CheckToFadeChange makes
 * the swap. LevelFadeOver then removes the old level and starts the new one. `nextLevel_`,
 * `currentLevel_` and `previousLevel_` hold a level in turn as it passes through these stages.
 */
#include "game/spare/world/doors/TallivarLevelManager.h"

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/routines/NodeAction.h"
#include "game/Framework/screens/CameraFade.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/spare/presentation/screen/CameraMaskController.h"
#include "game/spare/world/doors/Doors.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/components/overlays/PlainOverlays.h"
#include "game/ui/components/overlays/TopUIManager.h"

namespace tallivar {
namespace {

void ShowLoadingOverlay(bool shown) {
    TopUIManager& overlays = *TopUILayer::instance()->manager;
    shown ? overlays.OpenTop(UI_Top_Loading::Instance()) : overlays.Close(UI_Top_Loading::Instance());
}

}  // namespace

void TallivarLevelManager::OnLoadHandle(const std::string& sceneName, const std::any& levelParam) {
    // Drops the listeners of an earlier load, so that its end can't be taken for the end of this
    // one.
    if (loader_) {
        loader_->Stop();
        loader_->RemoveAllEvent();
    }
    // The pointer form of any_cast gives null for a parameter of another type instead of throwing.
    // Such a load uses the dark screen.
    const auto* type = std::any_cast<LoadType>(&levelParam);
    currentLoadType_ = type ? *type : LoadType::Dark;

    if (DoorExitBase* door = currentLevel_ ? currentLevel_->ExitDoor() : nullptr)
        door->exitingOver.Add(this, &TallivarLevelManager::CheckToFadeChange);
    if (currentLoadType_ == LoadType::Dark) {
        Visitor::CameraFade()->LightToDark(currentLevel_ ? 0.2f : 0.01f);
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        if (currentLevel_ && hero) CameraMaskController::instance()->OpenMask(hero->Position());
    }

    ShowLoadingOverlay(true);
    // A level that is being left has to stay loaded for its exit walk and fade, so the new scene
    // is added to it. The first load has nothing to keep.
    loader_ = Visitor::Loader()->LoadScene(sceneName, currentLevel_ ? SceneMode::Additive : SceneMode::Single);
    loader_->AddListener(NodeAction::COMPLETE, this, &TallivarLevelManager::OnLoadComplete);
    loader_->AddListener(NodeAction::FAIL, this, &TallivarLevelManager::OnLoadFail);
}

void TallivarLevelManager::OnBackToMenu() { GameManager::instance()->BackToMenu(); }

void TallivarLevelManager::OnLoadComplete() {
    for (LevelInitter* level : Scenes::FindAll<LevelInitter>()) {
        // Two levels can be loaded now, so both the current one and those of other scenes are
        // passed over.
        if (level == currentLevel_.Get() || level->GetObject().SceneName() != SceneName()) continue;
        nextLevel_ = level;
        level->InitForWait();
        level->OnFadeOver.Add(this, &TallivarLevelManager::LevelFadeOver);
        break;
    }
    CheckToFadeChange();
}

void TallivarLevelManager::OnLoadFail(const std::string& reason) {
    Log::Error("关卡加载错误：{0}", reason);  // the level failed to load
    LiftDarkness();
    ShowLoadingOverlay(false);
}

// Changes the level once the next one has loaded and the hero has walked out, whichever is last.
void TallivarLevelManager::CheckToFadeChange() {
    const DoorExitBase* door = currentLevel_ ? currentLevel_->ExitDoor() : nullptr;
    if (!nextLevel_ || (door && door->Exiting)) return;

    // Has to run before the swap, as the key belongs to the level that is being left.
    const Vec3 offset = nextLevel_->InitForStart(currentLevel_ ? currentLevel_->exitDoorKey : "");
    // The inner exchange empties `nextLevel_`, so that a second call returns early. The outer one
    // moves the old level to `previousLevel_`.
    previousLevel_ = std::exchange(currentLevel_, std::exchange(nextLevel_, nullptr));
    if (currentLoadType_ == LoadType::Dark) {
        LiftDarkness();
        // No fade is played in the dark, so there is no event to wait for and the change is
        // finished directly.
        return LevelFadeOver();
    }
    // Moves the old level along with the camera's jump, so that it stays in the same place in the
    // picture while it fades out.
    if (previousLevel_) previousLevel_->GetObject().SetPosition(previousLevel_->GetObject().Position() + offset);
    // The new level waits for as long as the old one fades: if Fade returns 1.5, it begins after
    // 1.5 seconds.
    currentLevel_->FadeIn(previousLevel_ ? previousLevel_->Fade(false) : 0);
}

void TallivarLevelManager::LiftDarkness() const {
    if (currentLoadType_ != LoadType::Dark) return;
    Visitor::CameraFade()->DarkToLight(0.1f);
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (CameraMaskController* mask = CameraMaskController::CurrentInstance()) hero ? mask->CloseMask(hero->Position()) : mask->CloseMask();
}

void TallivarLevelManager::LevelFadeOver() {
    // Runs at the end of either level's fade and goes on only when both are over.
    if (!currentLevel_->IsFadeOver() || (previousLevel_ && !previousLevel_->IsFadeOver())) return;

    ShowLoadingOverlay(false);
    // The first level is part of the main scene, which can't be unloaded.
    const Ref<LevelInitter> left = std::exchange(previousLevel_, nullptr);
    // If the scene can't be unloaded, at least the level's own object is destroyed.
    if (left && !Scenes::Unload(std::string(left->GetObject().SceneName()))) Destroy(left->GetObject());
    currentLevel_->LevelStart();
    if (RoleAssetManager::Hero()) PrepareBattleView();
}

}  // namespace tallivar
