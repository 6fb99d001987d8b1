#pragma once

#include "engine/core/time/Task.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/assets/Loan.h"
#include "game/story/tutorial/TutorialDataPlayManager.h"

namespace tallivar {

class AffixesEffectTriggerContext;
class BattleSession;
class BeInteractiveForTake;
class CharacterTotalController;
class KeshScreen;

// The script of a newcomer's first run. That is an ordinary run of one stage; this listens to it, and decides what is explained when. It
// exists from the start of that run until the run is left, in any way, which completes the tutorial.
class TutorialManager final : public SceneSingleton<TutorialManager> {
public:
    static constexpr int TriggerTripleEnhance = 300001;  // a rule
    static constexpr int ImmortoalBuffID = 300007;
    static constexpr int BOSSID = 10004;
    static constexpr int moleForceAddEXP = 100;

    void StartTutorial();
    // Between the loading and the hero's entrance.
    Task<> PlayPrologue();

    // The creature that the step about the tide points at.
    CharacterTotalController* VoidCreature() const { return voidCreature_.Get(); }

    TutorialDataPlayManager dataPlayManager;

    void OnFrame() override { dataPlayManager.Tick(); }

private:
    void Play(TutorialType type, std::function<void()> onComplete = {});
    void PlayUnlessWaiting(TutorialType type);

    // The moments, in their order
    void OnStartBattle();
    void StockShop();
    void OnShopShown();
    void OnFirstShop();
    void OnPurchased();
    void OnShopClosed();
    void OnRewardDropped(BeInteractiveForTake& reward);
    Routine CallMole();
    void OnLevelUp();
    void OnWindowClosed(KeshScreen& window);
    void OnRuleFired(AffixesEffectTriggerContext* rule);
    void OnSoldOut();
    void OnSpawned(CharacterTotalController* enemy);
    void OnJumpSkillEnd();
    void OnBossDead();
    void OnTideBegins();
    Routine ExplainTide();
    void OnTutorialBattleEnd();

    // Until the second shop is bought out, the player can't refresh, sell, or leave with tokens to spend.
    void SetShopRules(bool inForce);

    Ref<BattleSession> run_;
    Loan<CharacterTotalController> voidCreature_;
    int shopNumber_ = 0;  // from 1
    bool hasShopRules_ = false, hasShownJumpComic_ = false, isBossDead_ = false, hasTideBegun_ = false;
};

}  // namespace tallivar
