// What pickups, interactables and the shop's windows ask of parts that are still to come. Their stand-ins are in app/NotYetLoot.cpp.
// Whoever brings the real thing deletes both and joins the callers.
#pragma once

namespace tallivar {

class SceneObject;

// The arrows at the edge of the battle view
void PointAtRewardBox(SceneObject& target);
void StopPointingAt(SceneObject& target);

// The shop's two rows of buff icons, and its button for the hero's status
void RefreshBuffRow(SceneObject& row);
void OpenCharacterStatusWindow();

// The hero's active props
bool HeroPropsAreFull();

}  // namespace tallivar
