/*
 * Turns one action's binding into a label, a picture or both, and switches other objects on and
 * off with them. RefreshPrompt does the work: it finds or creates the controls, asks
 * InputPromptService for the descriptor, picks a picture and a text from it, and decides what is
 * visible. The picture is chosen first because the text takes its place when there is none. While
 * enabled, the component repeats this whenever PromptsChanged is raised.
 */
#include "game/input/prompts/UIActionPromptDisplay.h"

#include <cctype>
#include <ranges>

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {
namespace {

// Takes an unsigned char because toupper is undefined for negative values, which a plain char can
// have beyond ASCII.
char Capital(unsigned char letter) { return static_cast<char>(std::toupper(letter)); }

// Changes "keyboard - Left Shift" to "KEYBOARD_LEFT_SHIFT".
std::string NormalisedKey(std::string_view text) {
    std::string key;
    bool betweenWords = false;
    for (const unsigned char letter : text) {
        const bool counts = std::isalnum(letter);
        // A separator is written only before a further letter or digit, so leading, trailing and
        // repeated ones vanish: "--Left  Shift-" becomes "LEFT_SHIFT". "LeftShift" has no
        // separator and becomes "LEFTSHIFT", which doesn't match it.
        if (counts && betweenWords && !key.empty()) key += '_';
        if (counts) key += Capital(letter);
        betweenWords = !counts;
    }
    return key;
}

}  // namespace

void UIActionPromptDisplay::OnEnabled() {
    PromptsChanged().Add(this, &UIActionPromptDisplay::RefreshPrompt);
    // Changes raised while the component was disabled were not heard, so the prompt may be out of
    // date.
    RefreshPrompt();
}

void UIActionPromptDisplay::OnDisabled() { PromptsChanged().Remove(this, &UIActionPromptDisplay::RefreshPrompt); }

void UIActionPromptDisplay::RefreshPrompt() {
    ResolveTargets();
    const InputPromptDescriptor prompt = Prompt();
    const bool suitsDevice = prompt.deviceType == InputPromptDeviceType::Gamepad ? showOnGamepad : showOnKeyboardMouse;
    const bool shown = suitsDevice && !(hideWhenBindingEmpty && prompt.rawBindingValue.empty());

    const AssetRef<Sprite> picture = imageTarget ? PictureOf(prompt) : AssetRef<Sprite>();
    const bool imageShows = shown && picture && displayMode != DisplayMode::TextOnly;
    const bool textShows = shown && textTarget && (!imageShows || displayMode == DisplayMode::TextAndImage);
    if (textTarget) {
        textTarget->SetText(TextOf(prompt));
        textTarget->SetEnabled(textShows);
    }
    if (textCap) textCap->SetActive(textShows);
    if (imageTarget) {
        imageTarget->SetSprite(picture);
        imageTarget->SetEnabled(imageShows);
    }

    // With neither control, the linked objects follow the device and binding rules alone, so the
    // component can serve just to switch them.
    const bool linkedShow = textShows || imageShows || (shown && !textTarget && !imageTarget);
    for (const Ref<SceneObject>& linked : linkedObjects) {
        // Switching off its own object would disable this component, and it would no longer hear
        // the change that should show it again.
        if (linked && linked.Get() != &GetObject()) linked->SetActive(linkedShow);
    }
}

void UIActionPromptDisplay::ResolveTargets() {
    if (!textTarget && autoFindTextTarget) textTarget = GetObject().InChildren<Label>(Inactive::Too);
    if (!imageTarget && autoFindImageTarget) imageTarget = GetObject().InChildren<Picture>(Inactive::Too);
    if (textTarget || imageTarget || !autoCreateTextTarget) return;

    // An existing child of this name is reused, so no second one is made. It keeps its own
    // rectangle, because only a new child is stretched.
    SceneObject* child = GetObject().Child("PromptText");
    if (!child) {
        child = &SceneObject::Make("PromptText", &GetObject());
        child->Add<Rect>().Stretch();
    }
    textTarget = child->GetOrAdd<Label>();
    textTarget->SetAlign(Alignment::Centre);
    textTarget->SetWrap(false);
    textTarget->SetOverflow(TextOverflow::Dots);
}

InputPromptDescriptor UIActionPromptDisplay::Prompt() const {
    InputPromptDeviceType device = InputPromptService::CurrentDeviceType();
    if (deviceDisplayMode == DeviceDisplayMode::KeyboardOnly) device = InputPromptDeviceType::KeyboardMouse;
    if (deviceDisplayMode == DeviceDisplayMode::GamepadOnly) device = InputPromptDeviceType::Gamepad;
    // Resolved here because GetPromptDescriptor, when given a device, doesn't swap the action for
    // another.
    const InputActionId action = usePromptAliasActionId ? InputPromptService::ResolvePromptActionId(actionId) : actionId;
    return InputPromptService::GetPromptDescriptor(playerIndex, action, device);
}

std::string UIActionPromptDisplay::TextOf(const InputPromptDescriptor& prompt) const {
    std::string text(prompt.displayText.empty() ? emptyText : prompt.displayText);
    // Done before the tags are added, so that they stay in lower case.
    if (forceUppercase) std::ranges::transform(text, text.begin(), Capital);
    const size_t space = text.find(' ');
    // Only the first space splits: "Mouse Right" becomes "Mouse" above "Right", and a third word
    // would stay on the second line.
    if (!textCap || space == text.npos) return text;
    // Two lines, because a long key would cover what stands beside it.
    return Format("<size=66%>{0}<br>{1}</size>", text.substr(0, space), text.substr(space + 1));
}

AssetRef<Sprite> UIActionPromptDisplay::PictureOf(const InputPromptDescriptor& prompt) const {
    AssetRef<Sprite> picture;
    if (prompt.actionId == InputActionId::None) return picture;
    // The component's own list replaces the standard pictures completely: if nothing in it fits,
    // the result is empty.
    if (spriteMappings.empty()) {
        TallivarGameConfigSetting::instance()->TryGetInputBindingTipSprite(playerIndex, prompt.actionId, prompt.deviceType, picture);
        return picture;
    }

    const std::string device = prompt.deviceType == InputPromptDeviceType::Gamepad ? "Gamepad_" : "Keyboard_";
    const std::string raw(prompt.rawBindingValue), shortened(prompt.displayText), action(NameOfMember(prompt.actionId));
    // The order of the names outranks the order of the list. For a gamepad with "Action1", "A" and
    // Dodge they are "Gamepad_Action1", "Gamepad_A", "Action1", "A" and "Gamepad_Dodge", so the
    // picture of a key beats that of an action. Among mappings with equal keys, the last one with
    // a sprite wins.
    for (const std::string& name : {device + raw, device + shortened, raw, shortened, device + action}) {
        for (const SpriteMapping& mapping : spriteMappings | std::views::reverse) {
            if (mapping.sprite && !name.empty() && NormalisedKey(mapping.key) == NormalisedKey(name)) return mapping.sprite;
        }
    }
    return picture;
}

void UIActionPromptDisplay::SpriteMapping::Describe(Fields<SpriteMapping>& f) {
    f("key", &SpriteMapping::key);
    f("sprite", &SpriteMapping::sprite);
}

void UIActionPromptDisplay::Describe(Fields<UIActionPromptDisplay>& f) {
    f("playerIndex", &UIActionPromptDisplay::playerIndex);
    f("actionId", &UIActionPromptDisplay::actionId);
    f("usePromptAliasActionId", &UIActionPromptDisplay::usePromptAliasActionId);
    f("deviceDisplayMode", &UIActionPromptDisplay::deviceDisplayMode);
    f("showOnKeyboardMouse", &UIActionPromptDisplay::showOnKeyboardMouse);
    f("showOnGamepad", &UIActionPromptDisplay::showOnGamepad);
    f("hideWhenBindingEmpty", &UIActionPromptDisplay::hideWhenBindingEmpty);
    f("linkedObjects", &UIActionPromptDisplay::linkedObjects);
    f("textTarget", &UIActionPromptDisplay::textTarget);
    f("imageTarget", &UIActionPromptDisplay::imageTarget);
    f("textCap", &UIActionPromptDisplay::textCap);
    f("autoFindTextTarget", &UIActionPromptDisplay::autoFindTextTarget);
    f("autoFindImageTarget", &UIActionPromptDisplay::autoFindImageTarget);
    f("autoCreateTextTarget", &UIActionPromptDisplay::autoCreateTextTarget);
    f("displayMode", &UIActionPromptDisplay::displayMode);
    f("emptyText", &UIActionPromptDisplay::emptyText);
    f("forceUppercase", &UIActionPromptDisplay::forceUppercase);
    f("spriteMappings", &UIActionPromptDisplay::spriteMappings);
}
REGISTER(UIActionPromptDisplay);

}  // namespace tallivar
