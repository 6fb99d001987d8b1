// Queries about the hero's enhancements, for the shop and the reward windows.
#pragma once

namespace tallivar {

class BaseEnhanceTemplate;
class EnhanceManager;

// Returns the manager of the hero's enhancements, or null if there is no hero.
EnhanceManager* HeroEnhancements();

// Whether the hero has to give up a module, or a prop, to make room for the enhancement
bool LacksModuleSlotFor(const BaseEnhanceTemplate& enhancement);
bool LacksPropSlotFor(const BaseEnhanceTemplate& enhancement);

}  // namespace tallivar
