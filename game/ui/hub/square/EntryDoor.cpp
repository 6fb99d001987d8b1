#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"

namespace tallivar {

// A place in the square that opens a window. If it must be unlocked first, its shutter is closed until the unlocking has been shown.
class EntryDoor final : public BeInteractiveBase {
public:
    static void Describe(Fields<EntryDoor>& f) {
        f.Base<BeInteractiveBase>();
        f("entry", &EntryDoor::entry);
        f("shutter", &EntryDoor::shutter);
    }

    OutsideEntry entry{};
    Ref<SceneObject> shutter;

    bool CanInteractive(RayHandle3DToInteractive&) override { return IsEntryOpen(entry); }

    void InteractiveAction(RayHandle3DToInteractive& handle) override {
        BeInteractiveBase::InteractiveAction(handle);
        UI_View_OutSide::OpenEntry(entry);
    }

    void OnFrame() override {
        if (shutter) shutter->SetActive(!IsEntryOpen(entry));
    }
};
REGISTER(EntryDoor);

}  // namespace tallivar
