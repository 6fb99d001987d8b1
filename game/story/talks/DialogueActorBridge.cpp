/*
 * Supplies what a dialogue asks of its speaker. Name, portrait and colour come from the fields of
 * the component, position and body from the object to which it is attached.
 */
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/talks/TalkRequests.h"
#include "engine/render/Sprite.h"
#include "game/common/text/I18n.h"

namespace tallivar {

// Makes any object a speaker. The lines appear above this object.
class DialogueActorBridge final : public Component, public TalkActor {
public:
    static void Describe(Fields<DialogueActorBridge>& f) {
        f("actorName", &DialogueActorBridge::actorName);
        f("portraitSprite", &DialogueActorBridge::portraitSprite);
        f("nameColor", &DialogueActorBridge::nameColor);
    }

    std::string actorName = "NPC";  // a text id, or the name itself
    AssetRef<Sprite> portraitSprite;
    Colour nameColor = Colour::white;

    // If no text is found for the id, the field's content is used as the name, so "NPC" without a
    // text entry is shown as "NPC".
    std::string ActorName() const override { return std::string(FindLocalizedText(actorName).value_or(actorName)); }
    AnyAssetRef Portrait() const override { return portraitSprite; }
    Colour DialogueColour() const override { return nameColor; }
    Vec3 DialoguePosition() const override { return GetObject().Position(); }
    // If the object has a parent, the parent counts as the body, while the lines still appear at
    // the object's own position. This allows a child object to mark the place for the lines. Only
    // the direct parent is considered.
    SceneObject* Body() const override { return GetObject().Parent() ? GetObject().Parent() : &GetObject(); }
};
REGISTER(DialogueActorBridge);

}  // namespace tallivar
