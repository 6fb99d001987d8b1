// The overlays that are nothing but their template.
#pragma once

#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class UI_Top_BlackMaskIn : public Overlay<UI_Top_BlackMaskIn> {};          // the picture sinks into ink
class UI_Top_BlackMaskOut : public Overlay<UI_Top_BlackMaskOut> {};        // and comes out of it
class UI_Top_CrackMask : public Overlay<UI_Top_CrackMask> {};              // a blow that tears the screen
class UI_Top_DashMask : public Overlay<UI_Top_DashMask> {};                // lines of speed
class UI_Top_RuChangDashMask : public Overlay<UI_Top_RuChangDashMask> {};  // the same for an entrance, between black bars
class UI_Top_Loading : public Overlay<UI_Top_Loading> {};                  // between two places
class UI_Top_ServiceMask : public Overlay<UI_Top_ServiceMask> {};          // while signing in
class UI_Top_UIMask : public Overlay<UI_Top_UIMask> {};                    // unseen; keeps hands off everything

}  // namespace tallivar
