#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/state/progress/draws/RandomPoolTickets.h"
#include "game/ui/battle/cards/windows/CardWindow.h"

namespace tallivar {

class AnimationController;
class BaseEnhanceTemplate;
class Button;
class Label;
class UIController;
class UIListComponent;
struct RewardUIParam;

// The parts of the template that all reward windows share.
class KeshRewardParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshRewardParam>& f);

    Ref<UIListComponent> cards;
    Ref<Label> txtDes, txtLv;
    Ref<Button> btnAccept, btnRefuse;
    Ref<Label> txtRefuseDes, txtRefuseCurrentToken, txtAnimExit;
    Ref<AnimationController> animExit;  // clip 0 plays after a refusal
    Ref<UIController> ctrlSelected;     // page 1 once there is something to take
    Ref<SceneObject> lookHint;          // shown if a card has small print
    std::string headlineId, openAudioId;
    float cardSpacing = 460, dealInterval = 0.05f;
};

// In what the reward windows differ.
struct RewardWindowRules {
    // With `Row` the player selects one card; else all offers go together.
    enum class Cards { One, Row, Fan };

    Cards cards;
    RandomPoolReservationSource source;
    // Refusing sells the offers that taking would give; with no card selected, the first.
    bool canBeRefused = false;
    bool replacesModules = false, replacesProps = false;
    bool candidateOutlastsOverlay = false;
    // A pad opens on the middle card, whatever the confirm cooldown; else it waits for a move.
    bool focusesAtOnce = false;
    // Whether what was held at the opening must be released first.
    bool ignoresHeldButtons = false;
    bool directionResetsHolds = false;
    bool announcesProps = false;  // to the battle messages
};

// Offers enhancements for free. The player makes one decision an opening, and each offer is settled exactly once: taken, sold, or returned
// to the draw pool.
class RewardWindow : public CardWindow {
public:
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;
    static constexpr float ChoiceSelectedScaleFactor = 1.2f;

    const std::vector<Enhancement>& Offers() const { return offers_; }
    // Runs when the current opening has ended.
    void SetClosedCallback(std::function<void()> onClosed) { closedCallbacks_.push_back(std::move(onClosed)); }
    // A take without a swap, and a refusal
    Event<> onAccept, onRefuse;

    bool TryHandleNavigation(Vec2 direction) override;
    bool TryHandleCancelAction() override;

protected:
    explicit RewardWindow(const RewardWindowRules& rules) : rules_(rules) {}

    // The argument may be null.
    virtual std::vector<Enhancement> GatherOffers(RewardUIParam* param);
    // Gives an offer to the hero, who has room for it.
    virtual void Grant(const Enhancement& offer);
    virtual void OnCardsDealt() {}

    void Select(int index);
    KeshRewardParam& Parts() const { return *parts_; }

private:
    void OnInitialize() override;
    void OnOpening(const UIParam& param) override;
    void OnResume() override { EnsureControllerFocus(true); }
    void OnClosing() override;
    void OnOpeningEnded() override;

    void DealCards(int count);
    void ShowSelection();
    void ShowPrices();

    bool CanDecide() const { return IsOpen() && !isDecided_; }
    std::vector<Enhancement> Wanted() const;
    std::vector<Enhancement> ToSell() const;
    bool NeedsRoom(const BaseEnhanceTemplate& offer) const;
    void Accept();
    void Replace(const Enhancement& candidate, const Enhancement& owned);
    void GrantWanted();
    void Refuse();
    void Decide();
    bool Claim(const Enhancement& offer);
    void ReturnUnclaimed();
    void PlayExit();
    void EndExit();

    void OnWindowFrame(bool isInCharge) override;
    FocusManners Manners() const override { return {!rules_.focusesAtOnce, !rules_.focusesAtOnce}; }
    FocusPage BasePage() const override;
    void OnCardConfirmed(ComEnhanceDes& card) override;
    SceneObject* LookHint() const override { return parts_->lookHint.Get(); }
    bool OffersSmallPrint() const override;
    void SelectCardForHold();

    const RewardWindowRules rules_;
    Ref<KeshRewardParam> parts_;
    std::vector<std::function<void()>> closedCallbacks_;

    std::vector<Enhancement> offers_, unsettled_;
    int selected_ = -1;
    bool isDecided_ = false;
    // While the exit clip plays: the seconds after which the window closes even without the clip's end.
    std::optional<float> exitFallback_;
};

}  // namespace tallivar
