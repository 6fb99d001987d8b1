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

// Controls the tutorial, which is an ordinary run with a single room. It listens to the run and decides what is explained when. It exists
// from the start of the run until the player leaves the run, in any way, which completes the tutorial.
class TutorialManager final : public SceneSingleton<TutorialManager> {
public:
    static constexpr int TriggerTripleEnhance = 300001;  // when this rule fires, the first module of level 3 is explained
    static constexpr int ImmortoalBuffID = 300007;
    static constexpr int BOSSID = 10004;
    static constexpr int moleForceAddEXP = 100;

    void StartTutorial();
    // Plays the tutorial's opening, after the loading and before the hero enters.
    Task<> PlayPrologue();

    // The creature that the step about the tide points at.
    CharacterTotalController* VoidCreature() const { return voidCreature_.Get(); }

    TutorialDataPlayManager dataPlayManager;

    void OnFrame() override { dataPlayManager.Tick(); }

private:
    void Play(TutorialType type, std::function<void()> onComplete = {});
    void PlayUnlessWaiting(TutorialType type);

    // Reactions to events of the run, in the order in which the tutorial reaches them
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

    // Sets or removes the rules that apply until the second shop is sold out: the player can't refresh, must keep a minimum of modules, and
    // can't leave while something can be bought.
    void SetShopRules(bool inForce);

    Ref<BattleSession> run_;
    Loan<CharacterTotalController> voidCreature_;
    int shopNumber_ = 0;  // how many times the shop has opened in this run
    bool hasShopRules_ = false, hasShownJumpComic_ = false, isBossDead_ = false, hasTideBegun_ = false;
};

}  // namespace tallivar
