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

// The dispatcher: it knows every live rule by the events that it listens to, and runs those of an event when that is raised. Raises may
// nest. It is a save module for the sake of its place in the frame, and stores nothing. To raise an event, see AffixEvents.h.
class AffixesEffectGameManager : public GameManagerBase<AffixesEffectGameManager> {
public:
    static constexpr int deepestNesting = 32;

    AffixesEffectGameManager();
    ~AffixesEffectGameManager() override;

    // Raising. Rules that are registered meanwhile don't hear this event
    bool HasActiveTriggers(AffixesEffectTriggerType type) const { return !listeners_[static_cast<int>(type)].empty(); }
    void TriggerEvent(AffixesEffectTriggerType type, const AffixesEffectEventContext& event);

    // Making rules. An id without a prototype is logged, and gives a rule that never fires
    static std::unique_ptr<AffixesEffectTrigger> CreateAffixesEffectByID(int id);
    // The dispatcher owns all contexts: a pointer to one stays valid, but after its return it may serve another rule.
    static AffixesEffectTriggerContext* GetTriggerContextFromPool();
    static bool ReturnTriggerContextToPool(AffixesEffectTriggerContext* context);

    // Registering. A character's rules go through its AffixesManager instead
    void RegisterAffixesEffect(AffixesEffectTriggerContext* context);
    AffixesEffectTriggerContext* RegisterAffixesEffect(std::unique_ptr<AffixesEffectTrigger> rule);

    // Unregistering. The first also tells the character that carries the rule to drop it; the last also disposes the context
    void UnRegisterAffixesEffect(AffixesEffectTriggerContext* context);
    void UnRegisterAffixesEffectWithoutNotify(AffixesEffectTriggerContext* context) { RemoveContextFromIndexes(context); }
    void UnRegisterAffixesEffect(const AffixesEffectTrigger& rule);
    bool RemoveContextFromIndexes(AffixesEffectTriggerContext* context);
    // Unregisters it and returns it to the pool: at the end of the frame if its rule is running.
    void DisposeAffixesEffectTriggerContext(AffixesEffectTriggerContext* context);

    // The innermost running rule; throws if there is none
    AffixesEffectTriggerContext& ProcessAffixesEffectTrigger() const;
    bool IsProcessingAffixesEffectTrigger(const AffixesEffectTriggerContext* context) const;

    // What rules share
    AffixesEffectTempDataManager& TempDataManager() const { return *tempData_; }
    AffixesEffectGlobalVariableManager& GlobalVariableManager() const { return *globalVariables_; }

    // The end of a run. Both end every rule; the second also brings back the defaults of the global variables
    void ResetSession();
    void ResetAll();
    // For whatever actions have left running.
    Event<> onSessionReset;

    // Diagnostics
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
    Contexts activeTriggers_;  // in the order of registering
    Contexts processing_;      // the innermost last
    bool nestedTooDeeply_ = false;
    std::set<std::pair<int, std::string>> loggedFailures_;

    std::vector<std::unique_ptr<AffixesEffectTriggerContext>> allContexts_;
    Contexts pool_;

    std::unique_ptr<AffixesEffectTempDataManager> tempData_;
    std::unique_ptr<AffixesEffectGlobalVariableManager> globalVariables_;
};

}  // namespace tallivar
