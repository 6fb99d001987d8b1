/*
 * Takes one level through its life: hidden after loading, given a hero and camera, faded in,
 * started, and left through an exit. The level manager makes the calls and waits for OnFadeOver
 * between them. Fades and the opening of the exits are delayed calls, so their results come later
 * than the methods return.
 */
#include "game/spare/world/doors/LevelInitter.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Lens.h"
#include "engine/render/camera/CameraBrain.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/presentation/camera/CameraController.h"
#include "game/spare/world/doors/Doors.h"
#include "game/spare/world/rooms/SceneFade.h"

namespace tallivar {

void LevelInitter::Describe(Fields<LevelInitter>& f) {
    f("virtualCamera", &LevelInitter::virtualCamera);
    f("sceneObj", &LevelInitter::sceneObj);
    f("characterObj", &LevelInitter::characterObj);
    f("initialEnter", &LevelInitter::initialEnter);
    f("enterList", &LevelInitter::enterList);
    f("exitList", &LevelInitter::exitList);
    f("fades", &LevelInitter::fades);
}
REGISTER(LevelInitter);

void LevelInitter::InitForWait() const {
    // Scale 0 hides the scenery while its objects stay active. Fade and LevelStart set it back to
    // 1.
    sceneObj->SetLocalScale(Vec3(0));
    characterObj->SetActive(false);
}

Vec3 LevelInitter::InitForStart(std::string_view doorKey) {
    const auto door = std::ranges::find_if(enterList, [&](const Ref<DoorEnterBase>& entry) { return entry->doorKey == doorKey; });
    // An empty key, as for the first level, or one that no entrance has, leads to `initialEnter`.
    currentEnter_ = doorKey.empty() || door == enterList.end() ? initialEnter : *door;

    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero) return {};
    hero->GetObject().SetPosition(currentEnter_->enterPoint->Position());

    CameraBrain* brain = CameraController::MainCameraBrain();
    if (!brain || !virtualCamera) return {};
    // The hero is already at the entrance, so Snap moves the camera there at once. From x = 10 to
    // x = 110 the result is 100, by which the old level is shifted.
    const Vec3 before = brain->GetObject().Position();
    virtualCamera->follow = hero->GetObject();
    virtualCamera->lens.projection = Projection::Perspective;
    brain->Snap();
    return brain->GetObject().Position() - before;
}

void LevelInitter::LevelStart() {
    characterObj->SetActive(true);
    sceneObj->SetLocalScale(Vec3(1));
    CharacterTotalController* hero = RoleAssetManager::Hero();
    hero ? Call(&LevelInitter::LevelStartInit, currentEnter_->EnterAction(*hero)) : LevelStartInit();
}

void LevelInitter::LevelStartInit() {
    // Until now the exits have no level, and SetExitDoorKeyKey refuses them. This keeps a hero who
    // is just arriving from leaving again.
    for (const Ref<DoorExitBase>& door : exitList) door->LevelIniter = this;
}

float LevelInitter::Fade(bool in) {
    sceneObj->SetLocalScale(Vec3(1));
    fadeOver_ = false;
    float seconds = 0;
    // The longest fade counts, and a missing one counts as 0: 0.5, none and 1.2 give 1.2.
    for (const Ref<SceneFadeBase>& fade : fades) seconds = std::max(seconds, fade ? fade->Play(in) : 0);
    Call(&LevelInitter::OverFade, seconds);
    return seconds;
}

// The delay counts as fading. Otherwise the end of the old level's fade would start this level too early.
void LevelInitter::FadeIn(float delay) {
    fadeOver_ = false;
    Call(&LevelInitter::FadeInNow, delay);
}

void LevelInitter::FadeInNow() {
    characterObj->SetActive(true);
    Fade(true);
}

void LevelInitter::OverFade() {
    // Set before the event, since LevelFadeOver asks IsFadeOver.
    fadeOver_ = true;
    OnFadeOver.Raise();
}

void LevelInitter::GotoNextLevel(DoorExitBase& door, LoadType type) {
    if (exitDoor_) return;
    // The exit and its flag must be set before the load starts. The level manager reads ExitDoor
    // when loading begins and waits while the door is `Exiting`.
    exitDoor_ = door;
    door.Exiting = true;
    Visitor::Level()->LoadScene(door.level, type);
}

}  // namespace tallivar
