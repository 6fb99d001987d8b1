/*
 * Answers a screen's questions about its state from its entry, and with false while it has none.
 */
#include "game/Framework/screens/KeshScreen.h"

#include "game/Framework/screens/View.h"

namespace tallivar {

bool KeshScreen::IsOpen() const { return owner_ && owner_->IsOpen(); }

bool KeshScreen::IsShowed() const { return owner_ && owner_->IsShowed(); }

View* KeshScreen::Owner() const { return owner_.Get(); }

}  // namespace tallivar
