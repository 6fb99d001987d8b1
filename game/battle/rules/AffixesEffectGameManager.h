#pragma once

#include <array>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Event.h"
#include "game/battle/rules/events/AffixesEffectTriggerType.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class AffixesEffectGlobalVariableManager;
class AffixesEffectTempDataManager;
class AffixesEffectTrigger;
class AffixesEffectTriggerContext;
struct AffixesEffectEventContext;

// Notifies rules of events. It lists all active rules by the events that they listen to, and runs them when such an event is raised. Events
// can be raised while another one is handled. This class is only a module of the save so that it is updated at the right point of the
// frame, and stores nothing there. To raise an event, see AffixEvents.h.
class AffixesEffectGameManager : public GameManagerBase<AffixesEffectGameManager> {
public:
    static constexpr int deepestNesting = 32;

    AffixesEffectGameManager();
    ~AffixesEffectGameManager() override;

    // Raising events. Rules that become active during an event don't receive it
    bool HasActiveTriggers(AffixesEffectTriggerType type) const { return !listeners_[static_cast<int>(type)].empty(); }
    void TriggerEvent(AffixesEffectTriggerType type, const AffixesEffectEventContext& event);

    // Creates a rule. If there is no rule file with this id, that is logged, and the created rule never fires
    static std::unique_ptr<AffixesEffectTrigger> CreateAffixesEffectByID(int id);
    // Takes a context, which describes an active rule, from the pool. Pointers to contexts always stay valid, but after a context has been
    // returned to the pool it can be reused for another rule.
    static AffixesEffectTriggerContext* GetTriggerContextFromPool();
    static bool ReturnTriggerContextToPool(AffixesEffectTriggerContext* context);

    // Activate a rule without a character. For the rules of a character, use its AffixesManager instead
    void RegisterAffixesEffect(AffixesEffectTriggerContext* context);
    AffixesEffectTriggerContext* RegisterAffixesEffect(std::unique_ptr<AffixesEffectTrigger> rule);

    // Deactivate a rule. This function also makes the character that has the rule remove it. The version that takes the rule itself also
    // returns its context to the pool
    void UnRegisterAffixesEffect(AffixesEffectTriggerContext* context);
    void UnRegisterAffixesEffectWithoutNotify(AffixesEffectTriggerContext* context) { RemoveContextFromIndexes(context); }
    void UnRegisterAffixesEffect(const AffixesEffectTrigger& rule);
    bool RemoveContextFromIndexes(AffixesEffectTriggerContext* context);
    // Deactivates a rule and returns its context to the pool. If the rule is running, that happens at the end of the frame.
    void DisposeAffixesEffectTriggerContext(AffixesEffectTriggerContext* context);

    // The rule that is running now. If rules have caused each other, it is the last one. Throws if none is running
    AffixesEffectTriggerContext& ProcessAffixesEffectTrigger() const;
    bool IsProcessingAffixesEffectTrigger(const AffixesEffectTriggerContext* context) const;

    // Data that all rules share: until the end of the frame, and during the whole run
    AffixesEffectTempDataManager& TempDataManager() const { return *tempData_; }
    AffixesEffectGlobalVariableManager& GlobalVariableManager() const { return *globalVariables_; }

    // Called when a run ends. Both functions remove all rules. ResetAll also resets the global variables to their defaults
    void ResetSession();
    void ResetAll();
    // Raised when a run ends. Actions of rules with a lasting effect use it to end that effect.
    Event<> onSessionReset;

    // Numbers and texts for the developer tools
    int ActiveTriggerCount() const { return static_cast<int>(activeTriggers_.size()); }
    int RegisteredTriggerCount() const { return ActiveTriggerCount(); }
    std::string GetActiveTriggerDebugSummary(int maxCount) const;
    std::string GetRegisteredTriggerDebugSummary(int maxCount) const;

    void Init() override;
    void LateUpdate() override;

private:
    using Contexts = std::vector<AffixesEffectTriggerContext*>;

    void ProcessTrigger(AffixesEffectTriggerContext& context, AffixesEffectTriggerType type, AffixesEffectEventContext& event);
    void LogFailure(const AffixesEffectEventContext& event, AffixesEffectTriggerType type, const std::string& failure);

    std::array<Contexts, affixesEffectTriggerTypeCount> listeners_;
    Contexts activeTriggers_;  // all active rules, in the order in which they were registered
    Contexts processing_;      // the rules that are running now; the last one was caused by the one before it
    bool nestedTooDeeply_ = false;
    std::set<std::pair<int, std::string>> loggedFailures_;

    std::vector<std::unique_ptr<AffixesEffectTriggerContext>> allContexts_;
    Contexts pool_;

    std::unique_ptr<AffixesEffectTempDataManager> tempData_;
    std::unique_ptr<AffixesEffectGlobalVariableManager> globalVariables_;
};

}  // namespace tallivar
