// What the screens of a run ask of parts that are still to come. Their stand-ins are in app/NotYetHud.cpp.
// Whoever brings the real thing deletes both and joins the callers.
#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

class SceneObject;

// The quest of the battle pass that was chosen for this run.
struct QuestProgress {
    bool operator==(const QuestProgress&) const = default;

    std::string_view descriptionKey;
    int progress = 0, target = 0;
    bool isCompleted = false;
};
std::optional<QuestProgress> ChosenQuest();

// The passes that can level up and aren't at their limit, and their window. `onNext` is called each time the player is done with one
std::vector<int> PassesToLevelUp();
void OpenBattlePassWindow(int passId, bool isSuccess, std::function<void()> onNext);
void RefreshBattlePassWindow(int passId);
void CloseBattlePassWindow();

// The handbook
bool HasHandbook();
void OpenHandbookWindow();

}  // namespace tallivar
