/*
 * Decides whether a character reacts to another one that comes near, and turns two characters
 * towards each other. The first is a comparison of tag masks, the second sets the flip of both
 * animators; neither keeps any state between calls.
 */
#include "game/world/interaction/reactions/BeInteractiveToTalk.h"

#include "engine/animation/figures/StateFigure.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/battle/character/status/CharacterStatus.h"

namespace tallivar {

void BeInteractiveToTalk::Describe(Fields<BeInteractiveToTalk>& f) {
    f.Base<BeInteractiveBase>();
    f("conversation", &BeInteractiveToTalk::conversation);
    f("entryID", &BeInteractiveToTalk::entryID);
}
REGISTER(BeInteractiveToTalk);

bool BeInteractiveToTalk::CanInteractive(RayHandle3DToInteractive& handle) {
    const auto* total = GetObject().InParents<CharacterTotalController>();
    const CharacterTotalController* interactor = handle.Character();
    // If either character is missing there is nothing to compare, and the answer is yes. Otherwise
    // one shared bit is enough to refuse: tags 0110 and an attack list 0100 share 0100, so the
    // result is false.
    return !total || !interactor || (total->entityTags.Mask() & interactor->status->attackList.Mask()) == 0;
}

void BeInteractiveToTalk::SetTotalDir(CharacterTotalController* one, CharacterTotalController* other) {
    if (!one || !other) return;
    const auto face = [](CharacterTotalController& who, const CharacterTotalController& whom) {
        if (who.skeletonAnimator && who.Motor())
            SetAnimFlip(who.skeletonAnimator->GetObject(), *who.Motor(), whom.Position() - who.Position());
    };
    face(*other, *one);
    face(*one, *other);
}

}  // namespace tallivar
