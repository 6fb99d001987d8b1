#include "game/battle/ai/FSMManager.h"

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {
namespace {

std::array<std::unique_ptr<FSMState> (*)(), static_cast<size_t>(StateID::Count)> stateMakers;
std::array<std::unique_ptr<FSMTrigger> (*)(), static_cast<size_t>(TriggerID::Count)> triggerMakers;

}  // namespace

void FSMPart::Init(AIDataController& controller) {
    controller_ = &controller;
    Init();
}

AIDriver& FSMPart::Driver() const { return controller_->Driver(); }

CharacterTotalController& FSMPart::Total() const { return controller_->Total(); }

SceneObject* FSMPart::Target() const { return controller_->AITarget(); }

Zone FSMPart::ZoneOf(const GraphValue& value) { return {value.As<Vec3>(), value.As<float>()}; }

StateKind& FSMManager::AddState(std::string_view name, StateID id, std::unique_ptr<FSMState> (*make)()) {
    stateMakers[static_cast<size_t>(id)] = make;
    return StateKind::Add(name, static_cast<int>(id));
}

TriggerKind& FSMManager::AddTrigger(std::string_view name, TriggerID id, std::unique_ptr<FSMTrigger> (*make)()) {
    triggerMakers[static_cast<size_t>(id)] = make;
    return TriggerKind::Add(name, static_cast<int>(id));
}

std::unique_ptr<FSMState> FSMManager::CreateState(StateID id) {
    if (const auto make = stateMakers.at(static_cast<size_t>(id))) return make();
    Log::Warning("没有找到FSMState类：{0}", static_cast<int>(id));  // there is no class for this FSMState: {0}
    return nullptr;
}

std::unique_ptr<FSMTrigger> FSMManager::CreateTrigger(TriggerID id) {
    if (const auto make = triggerMakers.at(static_cast<size_t>(id))) return make();
    Log::Warning("没有知道到FSMTrigger类：{0}", static_cast<int>(id));  // there is no class for this FSMTrigger: {0}
    return nullptr;
}

}  // namespace tallivar
