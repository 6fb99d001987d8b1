/*
 * Chooses the quads of a drawing. While nothing is changed, Quads passes on the sprite's own list
 * without copying. Once ShowPart was used, or shader values replace the drawing or its window,
 * Arrange builds the list anew in arranged_ at each call, so a span from an earlier call must not
 * be kept.
 */
#include "engine/render/Cutout.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void Cutout::Describe(Fields<Cutout>& f) {
    f.Base<FlatVisual>();
    f("picture", &Cutout::Picture, &Cutout::SetPicture);
    f.Operation("ShowPart", &Cutout::ShowPart);
}
REGISTER(Cutout);

void Cutout::SetPicture(AssetRef<Sprite> picture) {
    picture_ = std::move(picture);
    // The flags are numbered by the parts of the old picture and would not fit the new one.
    shownParts_.clear();
}

void Cutout::ShowPart(std::string_view name, bool shown) {
    const SpritePart* part = picture_ ? picture_->FindPart(name) : nullptr;
    if (!part) return Log::ErrorOnce("{0}: its picture has no part \"{1}\"", GetObject().Path(), name);

    // The first change copies the settings of the file, so that the other parts stay as they are.
    if (shownParts_.empty()) {
        for (const SpritePart& each : picture_->Parts()) shownParts_.push_back(!each.hidden);
    }
    shownParts_[part - picture_->Parts().data()] = shown;
}

bool Cutout::Shows(const Sprite& sprite, size_t part) const {
    // The flags belong to picture_. A drawing from the base map follows its own file.
    return &sprite == picture_.Get() && !shownParts_.empty() ? shownParts_[part] : !sprite.Parts()[part].hidden;
}

inline bool Cutout::IsAsDrawn() const { return shownParts_.empty() && !(HasValues() && IsRemapped()); }

bool Cutout::IsRemapped() const { return BaseMap() || Value(values::baseMapWindow).vector != Vec4(1, 1, 0, 0); }

std::span<const Quad> Cutout::Quads() const {
    if (!IsAsDrawn()) return Arrange();
    return picture_ ? picture_->Quads() : std::span<const Quad>();
}

std::span<const Quad> Cutout::Arrange() const {
    arranged_.clear();
    const Sprite* sprite = BaseMap() ? BaseMap() : picture_.Get();
    if (!sprite) return arranged_;

    const Vec4 window = Value(values::baseMapWindow).vector;
    const Vec2 corner(window.z, window.w);
    // The window holds the size in x and y and the lower left corner in z and w, as fractions of
    // the frame: (0.5, 1, 0.5, 0) selects the right half.
    const Area from{sprite->Frame().At(corner), sprite->Frame().At(corner + Vec2(window))};
    const Area& to = picture_ ? picture_->Frame() : sprite->Frame();
    for (size_t i = 0; i < sprite->Parts().size(); ++i) {
        if (const std::optional<Quad> quad = Shows(*sprite, i) ? sprite->Parts()[i].Cut(from, to) : std::nullopt)
            arranged_.push_back(*quad);
    }
    return arranged_;
}

Area Cutout::Extent() const {
    if (picture_) return IsAsDrawn() ? picture_->Covers() : picture_->Frame();
    return BaseMap() ? BaseMap()->Frame() : Area();
}

}  // namespace tallivar
