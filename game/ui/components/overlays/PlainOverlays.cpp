/*
 * Registers overlays without logic of their own; another one needs a class, a template and a line
 * here.
 */
#include "game/ui/components/overlays/PlainOverlays.h"

#include "game/Framework/screens/NamedScreens.h"

namespace tallivar {

REGISTER_SCREEN(UI_Top_BlackMaskIn);
REGISTER_SCREEN(UI_Top_BlackMaskOut);
REGISTER_SCREEN(UI_Top_CrackMask);
REGISTER_SCREEN(UI_Top_DashMask);
REGISTER_SCREEN(UI_Top_RuChangDashMask);
REGISTER_SCREEN(UI_Top_Loading);
REGISTER_SCREEN(UI_Top_ServiceMask);
REGISTER_SCREEN(UI_Top_UIMask);

}  // namespace tallivar
