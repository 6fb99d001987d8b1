/*
 * Adds `OnUpdate` to the driver's update event and forwards `UIBack` to the game center.
 */
#include "game/spare/Framework/screens/BaseBackManager.h"

#include "game/Framework/boot/GameCenter.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/DriverManager.h"

namespace tallivar {

void BaseBackManager::UIBack() { Visitor::GameCenter()->UIBack(); }

// An override must call this one to keep receiving `OnUpdate`.
void BaseBackManager::OnInit() { Visitor::Driver()->updateHandle.Add(this, &BaseBackManager::OnUpdate); }

}  // namespace tallivar
