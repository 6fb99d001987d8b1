// Small things that rooms are put together from.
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

// A stretch of a room that shows a picture of its own on a material that others share.
class RoomSectionCreateForm final : public Component {
public:
    static void Describe(Fields<RoomSectionCreateForm>& f);

    AssetRef<Sprite> texture;
    Ref<Visual> renderer;  // the first below it, unless another is named

    // For developers: logs which material that is.
    void Click();

    void OnCreated() override;
};

// A place in a room at which a template is set up once, when the room asks for it.
class RoomBaseCreateForm : public Component {
public:
    static void Describe(Fields<RoomBaseCreateForm>& f);

    AssetRef<Template> prefab;
    Ref<RoomCreateForm> createForm;
    Ref<SceneObject> go;  // what was set up

    void Init(Ref<RoomCreateForm> room) { createForm = room; }
    // Answers whether there was anything to set up.
    virtual bool CreateInstantiate();
    virtual void CreateOverToStart() {}

    void OnDestroyed() override;
};

}  // namespace tallivar
