/*
 * Gives a puppet a copy of its skin in which one drawing is shown as another sprite. The copies
 * are kept in one global map, and components whose skeleton, skin, bone, drawing and sprite are
 * the same use the same entry. Each entry also lists the components that applied it, which decides
 * when `ClearAttachmentCacha` may delete it.
 */
#include "game/spare/presentation/figures/AttachmentReplace.h"

#include <algorithm>
#include <map>

#include "engine/animation/figures/Puppet.h"
#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"

namespace tallivar {
namespace {

struct ReplacementSkin {
    FigureSkin skin;
    std::vector<Ref<AttachmentReplace>> associationList;
};

struct ReplacementSkins : std::map<std::string, ReplacementSkin> {};

}  // namespace

void AttachmentReplace::Describe(Fields<AttachmentReplace>& f) {
    f("tempSprite", &AttachmentReplace::tempSprite);
    f("slot", &AttachmentReplace::slot);
    f("templateSkin", &AttachmentReplace::templateSkin);
    f("templateAttachment", &AttachmentReplace::templateAttachment);
    f.Operation("Apply", &AttachmentReplace::Apply);
}
REGISTER(AttachmentReplace);

void AttachmentReplace::Apply() {
    Puppet& puppet = GetObject().Need<Puppet>();
    puppet.Prepare();
    if (!puppet.IsReady() || !tempSprite) return;

    const Skeleton& skeleton = *puppet.Built();
    const std::string& name = templateAttachment.empty() ? slot : templateAttachment;
    const auto drawings = skeleton.Drawings();
    const auto drawing = std::ranges::find(drawings, name, &Skeleton::Drawing::name);
    const FigureSkin* original = skeleton.FindSkin(templateSkin);
    // The drawing must belong to the bone `slot`. One with the right name on another bone is
    // refused, and the figure keeps its present skin.
    if (!original || drawing == drawings.end() || drawing->bone != skeleton.FindBone(slot))
        return Log::WarningOnce("{0} has no drawing \"{1}\" on \"{2}\" in a skin \"{3}\"", skeleton.Name(), name, slot, templateSkin);

    // Contains everything that the skin is made from, so a different sprite address or drawing
    // leads to a separate entry.
    const std::string key = Format("{0}-{1}-{2}-{3}-{4}", skeleton.Id(), templateSkin, drawing->bone, name, tempSprite->Address());
    const auto [entry, isNew] = The<ReplacementSkins>().try_emplace(key);
    auto& [skin, users] = entry->second;
    if (isNew) {
        skin = {key, original->standIns};
        const int part = static_cast<int>(drawing - drawings.begin());
        skin.standIns.push_back({part, part, tempSprite});
    }
    // `Apply` can run several times on one component, which is still listed once.
    if (std::ranges::count(users, Ref(this)) == 0) users.push_back(this);
    puppet.SetSkin(skin);
    puppet.RestDrawings();
}

void AttachmentReplace::ClearAttachmentCacha() {
    std::erase_if(The<ReplacementSkins>(), [](const auto& entry) {
        // A reference is false once its component is gone. One living user is enough to keep the
        // skin.
        return std::ranges::none_of(entry.second.associationList, [](const RefBase& user) { return static_cast<bool>(user); });
    });
}

int AttachmentReplace::CachedSkinCount() { return static_cast<int>(The<ReplacementSkins>().size()); }

}  // namespace tallivar
