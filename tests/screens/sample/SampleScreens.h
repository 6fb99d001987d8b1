#pragma once

// A small application of its own, which shows how screens, their managers and the sound are used together. It starts with the scene
// "SampleScene"; the game never opens any of it.

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

class ExampleMenuView : public KeshView {
public:
    static auto Instance() { return Visitor::Logic()->Singleton<ExampleMenuView>("TestMenuView"); }

private:
    void OnInitialize() override;
};

// One piece of music on a track of its own, with four buttons. A part of a page can be a logic object too.
class ExampleBgmLogic : public KeshComponent {
public:
    std::string audioId;
    const SoundTrack& Track() const { return track_; }

private:
    void OnInitialize() override;

    SoundTrack track_;
};

class ExampleAudioView : public KeshView {
public:
    static auto Instance() { return Visitor::Logic()->Singleton<ExampleAudioView>("TestAudioView"); }

    const ExampleBgmLogic& Piece(int index) const { return *pieces_.at(index); }

private:
    void OnInitialize() override;
    void BindPieces();
    void BindVolumes();
    void SwitchBgm();

    std::vector<std::shared_ptr<ExampleBgmLogic>> pieces_;
    int index_ = 0;
};

class ExampleLoadingView : public KeshView {
public:
    static auto Instance() { return Visitor::Logic()->Singleton<ExampleLoadingView>("TestLoadingView"); }
};

class ExampleGameView : public KeshView {
public:
    static auto Instance() { return Visitor::Logic()->Singleton<ExampleGameView>("TestGameView"); }

private:
    void OnInitialize() override;
};

class ExampleOptionWindow : public KeshWindow {
public:
    static auto Instance() { return Visitor::Logic()->Singleton<ExampleOptionWindow>("TestOptionWindow"); }

private:
    void OnInitialize() override;
};

// A window that is made anew each time it is asked for, takes a parameter, and is gone once it has closed.
class ExampleTestWindow : public KeshWindow {
public:
    struct TestParam : IUIParam {
        explicit TestParam(std::string content) : content(std::move(content)) {}
        std::string content;
    };

    static auto Instance() { return Visitor::Logic()->Instance<ExampleTestWindow>("TestWindow"); }
    bool IsCache() const override { return false; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
};

}  // namespace tallivar
