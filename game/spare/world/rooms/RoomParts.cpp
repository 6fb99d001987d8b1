/*
 * Gives room visuals their pictures and fills places in a room with copies of templates. A place
 * owns its copy and destroys it along with itself.
 */
#include "game/spare/world/rooms/RoomParts.h"

#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/render/Visual.h"

namespace tallivar {

REGISTER(RoomObject);

void RoomSectionCreateForm::Describe(Fields<RoomSectionCreateForm>& f) {
    f("texture", &RoomSectionCreateForm::texture);
    f("renderer", &RoomSectionCreateForm::renderer);
    f.Operation("Click", &RoomSectionCreateForm::Click);
}
REGISTER(RoomSectionCreateForm);

void RoomSectionCreateForm::OnCreated() {
    if (!renderer) renderer = GetObject().InChildren<Visual>();
    // Runs after the search above, so a renderer set in the template takes precedence over a found
    // one.
    if (renderer) renderer->Material().values.SetBaseMap(texture);
}

void RoomSectionCreateForm::Click() {
    if (renderer) Log::Info("材质的ID为:{0}", renderer->Material().Id());  // the material's id
}

void RoomBaseCreateForm::Describe(Fields<RoomBaseCreateForm>& f) { f("prefab", &RoomBaseCreateForm::prefab); }

bool RoomBaseCreateForm::CreateInstantiate() {
    if (!prefab) return false;
    // Emptying `prefab` is what makes a second call return false.
    go = std::exchange(prefab, {})->Copy(&GetObject());
    go->SetLocalPosition({});
    return true;
}

void RoomBaseCreateForm::OnDestroyed() { Destroy(go); }

}  // namespace tallivar
