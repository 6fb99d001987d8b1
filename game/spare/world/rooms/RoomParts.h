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

// A section of a room that shows its own picture on a shared material.
class RoomSectionCreateForm final : public Component {
public:
    static void Describe(Fields<RoomSectionCreateForm>& f);

    AssetRef<Sprite> texture;
    Ref<Visual> renderer;  // by default the first one below

    // For developers: logs the material's id.
    void Click();

    void OnCreated() override;
};

// A place in a room where a template is created once, when the room requests it.
class RoomBaseCreateForm : public Component {
public:
    static void Describe(Fields<RoomBaseCreateForm>& f);

    AssetRef<Template> prefab;
    Ref<RoomCreateForm> createForm;
    Ref<SceneObject> go;  // the created object

    void Init(Ref<RoomCreateForm> room) { createForm = room; }
    // Creates the object. Returns false if there is nothing to create.
    virtual bool CreateInstantiate();
    virtual void CreateOverToStart() {}

    void OnDestroyed() override;
};

}  // namespace tallivar
