/*
 * Shows a hero's name, description and animated figure, or hides the whole object if there is no
 * hero or no skeleton for it.
 */
#include "game/ui/hub/departure/HeroShowcase.h"

#include "engine/animation/figures/Tracks.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/FigureImage.h"
#include "engine/ui/drawing/Label.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void HeroShowcase::Describe(Fields<HeroShowcase>& f) {
    f("figure", &HeroShowcase::figure);
    f("txtName", &HeroShowcase::txtName);
    f("txtDes", &HeroShowcase::txtDes);
    f("skeletons", &HeroShowcase::skeletons);
}
REGISTER(HeroShowcase);

void HeroShowcase::Show(const AgentVO* hero) const {
    GetObject().SetActive(hero && skeletons.contains(hero->id));
    // Past this check, hero isn't null and skeletons has its id, which the lines below depend on.
    if (!GetObject().IsActiveSelf()) return;

    SetText(txtName, ToLocalizeStr(hero->name));
    SetText(txtDes, ToLocalizeStr(hero->describe2));
    figure->skeleton = skeletons.at(hero->id);
    figure->Initialise();

    Tracks& tracks = figure->GetTracks();
    tracks.defaultMix = 0.1f;
    // Plays once, and then the queued idle animation repeats.
    tracks.Play(0, "special", false);
    tracks.Queue(0, "idle", true);
}

}  // namespace tallivar
