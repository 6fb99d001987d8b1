// Overlays that consist only of their template.
#pragma once

#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class UI_Top_BlackMaskIn : public Overlay<UI_Top_BlackMaskIn> {};          // fades to black
class UI_Top_BlackMaskOut : public Overlay<UI_Top_BlackMaskOut> {};        // fades in from black
class UI_Top_CrackMask : public Overlay<UI_Top_CrackMask> {};              // cracks across the screen, for a heavy hit
class UI_Top_DashMask : public Overlay<UI_Top_DashMask> {};                // speed lines
class UI_Top_RuChangDashMask : public Overlay<UI_Top_RuChangDashMask> {};  // speed lines for an entrance, between black bars
class UI_Top_Loading : public Overlay<UI_Top_Loading> {};                  // covers the screen between two scenes
class UI_Top_ServiceMask : public Overlay<UI_Top_ServiceMask> {};          // covers the screen during sign-in
class UI_Top_UIMask : public Overlay<UI_Top_UIMask> {};                    // invisible, blocks all pointers

}  // namespace tallivar
