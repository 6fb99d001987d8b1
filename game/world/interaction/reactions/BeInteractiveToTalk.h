#pragma once

#include "game/world/interaction/reactions/BeInteractiveBase.h"

namespace tallivar {

class CharacterTotalController;

// A character whose `enterInteractiveActions` react when another one comes near, unless that one's attacks target it. Using it does
// nothing: dialogues are started by BeInteractTriggerDialogue.
class BeInteractiveToTalk final : public BeInteractiveBase {
public:
    static void Describe(Fields<BeInteractiveToTalk>& f);

    std::string conversation, entryID;

    // Has no effect: dialogues are started by BeInteractTriggerDialogue.
    static void OpenTalk(std::string_view /*conversation*/, std::string_view /*entryID*/) {}
    // Turns two characters to face each other.
    static void SetTotalDir(CharacterTotalController* one, CharacterTotalController* other);

    bool CanInteractive(RayHandle3DToInteractive& handle) override;
    void InteractiveAction(RayHandle3DToInteractive&) override {}
};

}  // namespace tallivar
