#include "game/ui/components/pages/LookBindings.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"

namespace tallivar {

// ---- Colour

void UIControllerColorBinding::Entry::Describe(Fields<Entry>& f) {
    f("pageName", &Entry::pageName);
    f("color", &Entry::color);
}

void UIControllerColorBinding::Describe(Fields<UIControllerColorBinding>& f) {
    f.Base<GlidingPageBinding>();
    f("targetGraphic", &UIControllerColorBinding::targetGraphic);
    f("targetRichText", &UIControllerColorBinding::targetRichText);
    f("preserveAlpha", &UIControllerColorBinding::preserveAlpha);
    f("map", &UIControllerColorBinding::map);
}
REGISTER(UIControllerColorBinding);

void UIControllerColorBinding::ShowPage(std::string_view pageName, Arrival arrival) {
    const Entry* entry = pageName.empty() ? nullptr : EntryFor(map, pageName);
    if (!entry) return;
    if (!targetGraphic) targetGraphic = Get<Graphic>();
    if (!targetRichText) targetRichText = Get<Label>();

    const Graphic* measured = targetRichText ? targetRichText.Get() : targetGraphic.Get();
    from_ = measured ? measured->GetColour() : Colour::white;
    to_ = preserveAlpha ? entry->color.WithAlpha(from_.a) : entry->color;
    Glide(arrival);
}

void UIControllerColorBinding::ShowShare(float share) {
    const Colour colour = share < 1 ? Lerp(from_, to_, share) : to_;
    if (targetRichText) targetRichText->SetColour(colour);
    if (targetGraphic) targetGraphic->SetColour(colour);
}

// ---- Sprite

void UIControllerSpriteSwap::Entry::Describe(Fields<Entry>& f) {
    f("pageName", &Entry::pageName);
    f("sprite", &Entry::sprite);
    f("preserveNativeSize", &Entry::preserveNativeSize);
}

void UIControllerSpriteSwap::Describe(Fields<UIControllerSpriteSwap>& f) {
    f.Base<PageBinding>();
    f("map", &UIControllerSpriteSwap::map);
}
REGISTER(UIControllerSpriteSwap);

void UIControllerSpriteSwap::ShowPage(std::string_view pageName, Arrival arrival) {
    const Entry* entry = EntryFor(map, pageName);
    Picture* picture = Get<Picture>();
    if (!entry || !picture) return;
    picture->SetSprite(entry->sprite);
    if (entry->preserveNativeSize) picture->SetNativeSize();
}

// ---- Text

void UIControllerTextSwap::Entry::Describe(Fields<Entry>& f) {
    f("pageName", &Entry::pageName);
    f("text", &Entry::text);
}

void UIControllerTextSwap::Describe(Fields<UIControllerTextSwap>& f) {
    f.Base<PageBinding>();
    f("map", &UIControllerTextSwap::map);
}
REGISTER(UIControllerTextSwap);

void UIControllerTextSwap::ShowPage(std::string_view pageName, Arrival arrival) {
    const Entry* entry = EntryFor(map, pageName);
    Label* label = Get<Label>();
    if (entry && label) label->SetText(entry->text);
}

// ---- State machine

void UIControllerAnimatorBinding::Entry::Describe(Fields<Entry>& f) {
    f("pageName", &Entry::pageName);
    f("trigger", &Entry::trigger);
    f("boolParam", &Entry::boolParam);
    f("boolValueWhenMatch", &Entry::boolValueWhenMatch);
    f("intParam", &Entry::intParam);
    f("intValueWhenMatch", &Entry::intValueWhenMatch);
}

void UIControllerAnimatorBinding::Describe(Fields<UIControllerAnimatorBinding>& f) {
    f.Base<PageBinding>();
    f("map", &UIControllerAnimatorBinding::map);
}
REGISTER(UIControllerAnimatorBinding);

void UIControllerAnimatorBinding::ShowPage(std::string_view pageName, Arrival arrival) {
    const Entry* entry = EntryFor(map, pageName);
    StateMachine* machine = Get<StateMachine>();
    if (!entry || !machine || arrival == Arrival::Enabled) return;
    if (!entry->trigger.empty()) machine->SetTrigger(entry->trigger);
    if (!entry->boolParam.empty()) machine->SetBool(entry->boolParam, entry->boolValueWhenMatch);
    if (!entry->intParam.empty()) machine->SetInt(entry->intParam, entry->intValueWhenMatch);
}

}  // namespace tallivar
