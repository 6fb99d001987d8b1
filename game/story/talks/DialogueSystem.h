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

// Runs one dialogue at a time. Meanwhile it blocks the hero's input, and shows the dialogue's lines and choices.
class DialogueSystem final : public SceneSingleton<DialogueSystem> {
public:
    bool IsRunning() const;
    TalkRunner* ActiveController() const { return activeController_.Get(); }

    // Starts a dialogue. Returns false and does nothing while another dialogue is running. The callback can start the next dialogue.
    bool TryStart(TalkRunner* controller, std::function<void()> onFinished = {});
    void ForceStop();

    // Raised with true before a dialogue starts, and with false when it has ended.
    Event<bool> inputBlockers;
    Event<TalkRunner&> OnDialogueStarted;
    Event<bool> OnDialogueFinished;  // passes false if the dialogue was stopped or has failed, otherwise true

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

// The dialogues by their key.
class DialogueTreeConfigManager : public AssetSingleton<DialogueTreeConfigManager> {
public:
    static void Describe(Fields<DialogueTreeConfigManager>& f);

    // Returns the dialogue with this key. For an unknown key it returns null and logs an error.
    AssetRef<Talk> GetDialogueTree(const std::string& key) const;

    std::map<std::string, AssetRef<Talk>> keyToTree;
};

}  // namespace tallivar
