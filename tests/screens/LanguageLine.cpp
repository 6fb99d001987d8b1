// The script line "language NAME".
#include "engine/core/script/Script.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/config/enums/LanguageId.h"
#include "game/state/Needs.h"

namespace tallivar {
namespace {

void ChooseLanguage(Script& script) {
    const std::optional<LanguageId> language = MemberNamed<LanguageId>(script.Word());
    // Checked before the wait, so a wrong name fails without playing through the start-up first.
    if (!language) script.Fail("expected English or Chinese");
    // The manager has to exist before it can be asked for its current view, hence the order of the
    // two tests.
    script.PlayUntil([] { return Visitor::View() && Visitor::View()->CurrentView(); }, "the end of the start-up", 60);
    SwitchLanguage(*language);
}
SCRIPT_LINE("language", ChooseLanguage);

}  // namespace
}  // namespace tallivar
