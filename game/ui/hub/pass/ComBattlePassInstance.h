#pragma once

#include <optional>
#include <string_view>
#include <utility>

#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/state/progress/goods/Price.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Button;
class ComLevelBar;
class ComStuffAmount;
class Label;
class Object;
class Picture;
class Rect;
class SceneObject;
class Selectable;
class UIController;
class UIVirtualList;

// The panel of one pass: its levels with their rewards, the level bar, and the buttons that buy it and claim all. Each pass names
// its own template. The map for keys and pad is in PassNavigation.cpp.
class ComBattlePassInstance final : public UIComponent {
public:
    static constexpr float LevelUpAnimInterval = 0.08f;
    static void Describe(Fields<ComBattlePassInstance>& f);

    Ref<UIVirtualList> listLevelReward;
    Ref<Rect> imageBGExp;  // the strip behind the levels, which scrolls with them
    float expbarOffset = 65;
    Ref<ComLevelBar> comLevelBar;
    // The description
    Ref<Button> btnPurchase, btnQuickReward;
    Ref<ComStuffAmount> purchasePrice;
    Ref<UIController> ctrlPurchased;
    // The adverts for a grand reward beyond the view, and for an unclaimed level before it
    Ref<Button> comNextGrand, comFirstUnReward;
    Ref<Picture> iconNextGrand;
    Ref<Label> txtFirstUnReward;

    // Without its buttons it only shows, as at the end of a run.
    void RefreshByBattlePassData(BattlePassData& pass, bool showButtons);
    void Refresh();

    // Animating a gain that the pass already has
    void ShowExpProgress(int level, float exp) const;
    Routine PlayAddExp(BattlePassExpPreview preview);
    void PlayPurchaseLevelExp(const BattlePassExpPreview* preview);
    void StopAddExpAnimation();

    // Keys and pad. What these answer has been scrolled into view
    bool ContainsSelectable(const Selectable* element) const;
    Selectable* GetEntrySelectable() const;
    Selectable* TryResolveNavigation(const Selectable& from, Vec2 direction) const;

    void OnDisabled() override;

private:
    void RenderColumn(UIComponent& item, int level);
    void FollowScrolling();
    std::optional<Stuff> GrandRewardToAdvertise(int level) const;
    void Advertise(Button& advert, std::optional<int> level);
    Routine ScrollToLevelOnceLaidOut(int level);

    void Claim(int level, bool isPrime);
    void AskToPurchaseLevel(int level);

    Selectable* RewardButton(int level, bool preferPrime) const;
    Selectable* FindReward(int fromLevel, int step, bool preferPrime) const;
    Selectable* LevelPurchaseButton(int level) const;

    BattlePassData* pass_ = nullptr;  // the manager's
    bool showButtons_ = true;
    ManagedCoroutine purchaseAnimation_, firstScroll_;
};

// Borrows a template of the pass from the interface's pool, and puts it below the parent with the rectangle that it was drawn with.
// Null if there is none. Raising its `onDespawn` gives it back.
UIComponent* BorrowPassTemplate(std::string_view name, const Object& owner, SceneObject& parent);
// Gives it back, if there is one, and forgets it.
template <class T>
void ReturnPassTemplate(Ref<T>& borrowed) {
    if (const Ref<T> returned = std::exchange(borrowed, {})) returned->onDespawn.Raise();
}

// The first entry of the pass's price; for money, its sum without an icon.
void ShowPassPrice(const ComStuffAmount& label, const BattlePassData& pass);

}  // namespace tallivar
