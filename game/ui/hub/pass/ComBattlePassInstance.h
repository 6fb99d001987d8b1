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

// The panel of one battle pass, with its levels and rewards, the level bar, and buttons for buying the pass and claiming all rewards. Each
// pass has its own template. Moving the focus is in PassNavigation.cpp.
class ComBattlePassInstance final : public UIComponent {
public:
    static constexpr float LevelUpAnimInterval = 0.08f;
    static void Describe(Fields<ComBattlePassInstance>& f);

    Ref<UIVirtualList> listLevelReward;
    Ref<Rect> imageBGExp;  // the background behind the levels, which scrolls with them
    float expbarOffset = 65;
    Ref<ComLevelBar> comLevelBar;
    // Purchase and claiming
    Ref<Button> btnPurchase, btnQuickReward;
    Ref<ComStuffAmount> purchasePrice;
    Ref<UIController> ctrlPurchased;
    // Buttons for the next level beyond the visible ones whose reward is marked as grand in the table, and for a level before them with an
    // unclaimed reward
    Ref<Button> comNextGrand, comFirstUnReward;
    Ref<Picture> iconNextGrand;
    Ref<Label> txtFirstUnReward;

    // Shows the state of a pass. Without buttons the panel can't be used to buy or claim anything, as at the end of a run.
    void RefreshByBattlePassData(BattlePassData& pass, bool showButtons);
    void Refresh();

    // The level bar. `ShowExpProgress` shows a level and the experience gained in it. The other functions start and stop the animation of
    // experience that the pass has already gained
    void ShowExpProgress(int level, float exp) const;
    Routine PlayAddExp(BattlePassExpPreview preview);
    void PlayPurchaseLevelExp(const BattlePassExpPreview* preview);
    void StopAddExpAnimation();

    // Keys and gamepad. The returned elements have been scrolled into view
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

    BattlePassData* pass_ = nullptr;  // owned by the BattlePassManager
    bool showButtons_ = true;
    ManagedCoroutine purchaseAnimation_, firstScroll_;
};

// Takes a pass's template from the interface's pool and puts it below the parent, with the rectangle from the template. The template stays
// loaded as long as `owner` exists. Null if there is no such template. Raise `onDespawn` to return it.
UIComponent* BorrowPassTemplate(std::string_view name, const Object& owner, SceneObject& parent);
// Returns the object to the pool and clears the reference. Null is ignored.
template <class T>
void ReturnPassTemplate(Ref<T>& borrowed) {
    if (const Ref<T> returned = std::exchange(borrowed, {})) returned->onDespawn.Raise();
}

// Shows the first entry of the pass's price, or the amount without an icon if the price is in money. The button that buys the pass gets
// this look, or the one of a price that the player can't pay.
void ShowPassPrice(const ComStuffAmount& label, Button& button, std::string_view look, const BattlePassData& pass);

}  // namespace tallivar
