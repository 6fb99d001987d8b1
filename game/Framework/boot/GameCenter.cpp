#include "game/Framework/boot/GameCenter.h"

#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "engine/core/time/Time.h"
#include "game/Framework/boot/KeshSetting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/pools/GCManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"

namespace tallivar {

GameCenter::GameCenter() {
    const GameSetting& settings = Visitor::Settings()->gameSetting;
    SetRunInBackground(settings.runInBackground);
    SetNeverSleep(settings.neverSleep);

    System& system = The<System>();
    system.onPaused.Add(this, &GameCenter::OnApplicationPause);
    system.onFocus.Add(this, &GameCenter::OnApplicationFocus);
    system.onQuit.Add(this, &GameCenter::OnApplicationQuit);
    system.onLowMemory.Add(this, &GameCenter::OnLowMemory);
}

void GameCenter::PauseGame() {
    if (std::exchange(isGamePause_, true)) return;
    speedBeforePause_ = GameSpeed();
    SetGameSpeed(0);
    DispatchEvent(GAME_PAUSE);
}

void GameCenter::ResumeGame() {
    if (!std::exchange(isGamePause_, false)) return;
    SetGameSpeed(speedBeforePause_);
    DispatchEvent(GAME_RESUME);
}

float GameCenter::GameSpeed() const { return Time::Scale(); }

void GameCenter::SetGameSpeed(float speed) { Time::SetScale(speed); }

bool GameCenter::RunInBackground() const { return The<System>().runsInBackground; }

void GameCenter::SetRunInBackground(bool runs) { The<System>().runsInBackground = runs; }

void GameCenter::SetNeverSleep(bool neverSleep) {
    neverSleep_ = neverSleep;
    The<System>().KeepAwake(neverSleep);
}

void GameCenter::Quit() { The<System>().Quit(); }

void GameCenter::UIBack() {
    KeshScreen* top = Visitor::Window() ? Visitor::Window()->TopWindow() : nullptr;
    if (!top && Visitor::View()) top = Visitor::View()->CurrentView();
    if (!top) return;
    const auto keepAlive = top->shared_from_this();
    top->OnBack();
}

void GameCenter::OnApplicationPause(bool paused) { DispatchEvent(paused ? APPLICATION_PAUSE : APPLICATION_RESUME); }

void GameCenter::OnApplicationFocus(bool hasFocus) { DispatchEvent(hasFocus ? APPLICATION_FOCUS : APPLICATION_LOST_FOCUS); }

void GameCenter::OnApplicationQuit() { DispatchEvent(APPLICATION_Quit); }

void GameCenter::OnLowMemory() {
    Log::Info("内存不足，正在清理内存...");  // memory runs low, and is being freed
    DispatchEvent(LOW_MEMORY);
    GCManager::MemFree();
    Log::Info("清理内存完毕.");  // memory has been freed
}

}  // namespace tallivar
