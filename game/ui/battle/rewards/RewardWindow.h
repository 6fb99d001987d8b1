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

// The parts of the template, which is the same for all reward windows.
class KeshRewardParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshRewardParam>& f);

    Ref<UIListComponent> cards;
    Ref<Label> txtDes, txtLv;
    Ref<Button> btnAccept, btnRefuse;
    Ref<Label> txtRefuseDes, txtRefuseCurrentToken, txtAnimExit;
    Ref<AnimationController> animExit;  // clip 0 is played after refusing
    Ref<UIController> ctrlSelected;     // page 1 if a card is selected, or if all offers are taken together
    Ref<SceneObject> takeHint;          // shown if a card is focused or hovered, so that confirm takes it
    Ref<SceneObject> lookHint;          // shown if a card has extra information
    std::string headlineId, openAudioId;
    float cardSpacing = 460, dealInterval = 0.05f;
};

// The differences between the reward windows.
struct RewardWindowRules {
    // How the offers are shown as cards. With `Row` the player selects one of them. Otherwise all offers are taken together.
    enum class Cards { One, Row, Fan };

    Cards cards;
    RandomPoolReservationSource source;
    // Whether the player can refuse the offers. This sells those that accepting would give. If no card is selected, it sells the first.
    bool canBeRefused = false;
    bool replacesModules = false, replacesProps = false;
    bool candidateOutlastsOverlay = false;
    // Whether the middle card has the focus of keys and gamepads as soon as the window opens. Otherwise the first move sets it.
    bool focusesAtOnce = false;
    bool directionResetsHolds = false;
    bool announcesProps = false;  // posts a battle message for offered props
};

// Offers enhancements for free. The player makes one decision each time. Each offer is settled exactly once: it is taken, sold, or returned
// to the run's pool of enhancements.
class RewardWindow : public CardWindow {
public:
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;
    static constexpr float ChoiceSelectedScaleFactor = 1.2f;

    const std::vector<Enhancement>& Offers() const { return offers_; }
    // Adds a callback for the end of the current opening: when the window has closed, or when it is opened again while it is closing.
    void SetClosedCallback(std::function<void()> onClosed) { closedCallbacks_.push_back(std::move(onClosed)); }
    // Raised after taking offers without replacing a module, and after refusing
    Event<> onAccept, onRefuse;

    bool TryHandleNavigation(Vec2 direction) override;
    bool TryHandleCancelAction() override;

protected:
    explicit RewardWindow(const RewardWindowRules& rules) : rules_(rules) {}

    // Returns the enhancements that the window offers. `param` may be null.
    virtual std::vector<Enhancement> GatherOffers(RewardUIParam* param);
    // Gives an offer to the hero. There must be a free slot for it.
    virtual void Grant(const Enhancement& offer);
    virtual void OnCardsDealt() {}

    void Select(int index);
    KeshRewardParam& Parts() const { return *parts_; }

private:
    void OnInitialize() override;
    void OnOpening(const UIParam& param) override;
    void OnResume() override { EnsureFocus(); }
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
    bool WaitsForFirstMove() const override { return !rules_.focusesAtOnce; }
    FocusPage BasePage() const override;
    SceneObject* LookHint() const override { return parts_->lookHint.Get(); }
    bool OffersSmallPrint() const override;
    void SelectCardForHold();

    const RewardWindowRules rules_;
    Ref<KeshRewardParam> parts_;
    std::vector<std::function<void()>> closedCallbacks_;

    std::vector<Enhancement> offers_, unsettled_;
    int selected_ = -1;
    bool isDecided_ = false;
    // Only set while the exit clip is played: the seconds until the window closes even if the clip doesn't report its end.
    std::optional<float> exitFallback_;
};

}  // namespace tallivar
