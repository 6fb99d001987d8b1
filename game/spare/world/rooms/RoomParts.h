// Small components that rooms consist of.
#pragma once

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class RoomCreateForm;
class Sprite;
class Template;
class Visual;

// Marks an object as belonging to a room.
class RoomObject final : public Component {};

// Gives a visual of the room a picture of its own, even if it shares its material with others.
class RoomSectionCreateForm final : public Component {
public:
    static void Describe(Fields<RoomSectionCreateForm>& f);

    AssetRef<Sprite> texture;
    Ref<Visual> renderer;  // by default the first one below

    // For developers: logs the id of the material that `renderer` uses.
    void Click();

    void OnCreated() override;
};

// A place in a room where a template is created once, when the room requests it.
class RoomBaseCreateForm : public Component {
public:
    static void Describe(Fields<RoomBaseCreateForm>& f);

    AssetRef<Template> prefab;
    Ref<RoomCreateForm> createForm;
    Ref<SceneObject> go;  // the copy of `prefab`, after `CreateInstantiate`

    void Init(Ref<RoomCreateForm> room) { createForm = room; }
    // Creates a copy of `prefab` at this place. Returns false if there is no template, or if it was already copied.
    virtual bool CreateInstantiate();
    virtual void CreateOverToStart() {}

    void OnDestroyed() override;
};

}  // namespace tallivar
