#pragma once

#include "engine/core/fields/Asset.h"

namespace tallivar {

class Sprite;
struct AgentVO;

// The row of the agent who has this special attack, or null.
const AgentVO* AgentWithSkill(int skillId);

// The portrait of the agent whom the player leads in this run, or none.
AssetRef<Sprite> HeroPortrait();

}  // namespace tallivar
