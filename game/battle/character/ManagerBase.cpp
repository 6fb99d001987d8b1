#include "game/battle/character/ManagerBase.h"

#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void ManagerBase::Init(CharacterTotalController& root) {
    total = root;
    Init();
}

}  // namespace tallivar
