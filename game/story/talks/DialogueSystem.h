#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/time/Routine.h"
#include "engine/graph/talks/Talk.h"
#include "engine/graph/talks/TalkRequests.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class TalkRunner;

// Runs one talk at a time for the player: it takes the hero's input away meanwhile, and shows the talk's lines and choices.
class DialogueSystem final : public SceneSingleton<DialogueSystem> {
public:
    bool IsRunning() const;
    TalkRunner* ActiveController() const { return activeController_.Get(); }

    // False, and nothing happens, while another talk runs. The callback may start the next one.
    bool TryStart(TalkRunner* controller, std::function<void()> onFinished = {});
    void ForceStop();

    // With true before a talk starts, and with false when it has ended.
    Event<bool> inputBlockers;
    Event<TalkRunner&> OnDialogueStarted;
    Event<bool> OnDialogueFinished;  // whether it succeeded

    void Init() override;

private:
    void HandleControllerFinish(bool success);
    void BlockInput(bool blocked);
    void OpenTalkBox(const TalkLine& line);
    void OpenChoiceBox(const TalkChoice& choice);
    Routine ShowLine(TalkLine line);

    Ref<TalkRunner> activeController_;
    std::function<void()> onFinished_;
    RoutineHandle line_;
};

bool IsDialogueRunning();

// Talks by key.
class DialogueTreeConfigManager : public AssetSingleton<DialogueTreeConfigManager> {
public:
    static void Describe(Fields<DialogueTreeConfigManager>& f);

    // None, and an error, for an unknown key.
    AssetRef<Talk> GetDialogueTree(const std::string& key) const;

    std::map<std::string, AssetRef<Talk>> keyToTree;
};

}  // namespace tallivar
