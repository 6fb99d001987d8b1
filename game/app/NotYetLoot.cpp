// Stand-ins for what LootNeeds.h declares.
#include "engine/graph/talks/TalkRunner.h"
#include "game/battle/run/loot/LootNeeds.h"
#include "game/world/interaction/reactions/SelectData.h"

namespace tallivar {

void OpenTalentChoiceWindow() {}
void OpenLevelChoiceWindow() {}
bool IsBattleDepartureInProgress() { return false; }

// The tree runs, but nobody shows its lines yet.
void StartDialogue(TalkRunner& tree, std::function<void()> onFinished) {
    tree.finished.RemoveAllOf(&tree);
    tree.finished.Add(&tree, std::move(onFinished));
    tree.Start();
}
void OpenTalkBoxForTips(ITalkPoint&, const std::string&, bool) {}
void CloseTalkBox(ITalkPoint&) {}
void CreateSelectList(ITalkPoint&, std::span<const SelectData>, bool) {}
void CloseSelectBox(ITalkPoint&, int) {}

}  // namespace tallivar
