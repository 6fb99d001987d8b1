/*
 * Runs a window where a card is taken, a place and some oil are chosen, and a key can be bound
 * anew. Take remembers the card at once, but the outcome is put together only in OnClosing, from
 * that card and what the dropdown and the slider show at that moment. ListenForKey and its end
 * callback switch the display and the UI receiver over and back through ShowListening.
 */
#include "tests/screens/hands/UI_Win_LostProperty.h"

#include "engine/core/text/Format.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/ui/focus/screens/UIInputControlManager.h"

namespace tallivar {

void UI_Win_LostProperty::OnInitialize() {
    for (SceneObject* card : GetChild("Body/Cards")->Children()) card->Get<Button>()->clicked.Add(this, [this, card] { Take(*card); });
    GetComponent<Slider>("Body/Oil")->changed.Add(this, [this](float drops) {
        GetComponent<Label>("Body/Drops")->SetText(Format("{0}", drops));
    });
    GetComponent<Button>("Body/Rebind")->clicked.Add(this, &UI_Win_LostProperty::ListenForKey);
    GetComponent<Button>("Body/Defaults")->clicked.Add(this, [] { InputBindingManager::ResetToDefault(0); });
    GetComponent<Button>("Body/Back")->clicked.Add(this, &UI_Win_LostProperty::CloseSelf);
}

void UI_Win_LostProperty::OnClosing() {
    // A listening that is still going on must not outlast the window.
    listener_.Stop();
    const Dropdown& place = *GetComponent<Dropdown>("Body/Place");
    const float drops = GetComponent<Slider>("Body/Oil")->Value();
    // If no card was ever taken, the sentence begins with "Nothing", the initial value of taken_.
    onSettled.Raise(Format("{0} goes to the {1}, with {2} drops of oil.", taken_, place.Options()[place.Value()], drops));
}

void UI_Win_LostProperty::Take(SceneObject& card) {
    taken_ = card.Child("Title")->Get<Label>()->Text();
    // Goes through all the cards, so the mark on the one taken before goes out without being
    // remembered.
    for (const SceneObject* other : card.Parent()->Children()) other->Child("Chosen")->Get<Graphic>()->SetEnabled(other == &card);
}

// A key that another action holds is refused, and the listening goes on; Escape ends it.
void UI_Win_LostProperty::ListenForKey() {
    const auto tryIt = [](const BindingListener::Find& find) {
        // Escape is tested first, so it ends the listening and is never tried as a binding.
        return find.source == InputSource(Key::Escape) ||
               InputBindingManager::TrySetBinding(0, InputActionId::Special, find.source).Succeeded;
    };
    listener_.Listen({.keys = true, .mouseButtons = true, .pads = true, .found = tryIt, .ended = [this] { ShowListening(false); }});
    ShowListening(true);
}

void UI_Win_LostProperty::ShowListening(bool listening) {
    // The receiver is off while a key is awaited, so the press that is to be bound doesn't work
    // the window too.
    UIInputControlManager::instance()->SwitchUIReceiver(!listening);
    GetChild("Body/Rebind/Text")->SetActive(listening);
    GetChild("Body/Rebind/ActionKey")->SetActive(!listening);
}
REGISTER_SCREEN(UI_Win_LostProperty);

}  // namespace tallivar
