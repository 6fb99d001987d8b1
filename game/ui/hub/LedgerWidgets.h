// Widgets and functions that the windows for achievements, battle passes and the handbook share.
#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "engine/core/scene/Component.h"
#include "game/state/progress/goods/Price.h"
#include "game/ui/components/press/UIButton.h"

namespace tallivar {

class Button;
class Label;
class Picture;
class SceneObject;
class UIComponent;
class UIController;
class UIVirtualList;

// An icon with an amount, for a reward or a price.
class ComStuffAmount final : public Component {
public:
    static void Describe(Fields<ComStuffAmount>& f);

    Ref<Picture> icon;
    Ref<Label> txtNum;

    // Shows this reward or price. An empty value clears the icon and the amount.
    void Show(const std::optional<Stuff>& stuff) const;
    // Shows the price on the button that pays it. The button has the given look, or that of a price which the player can't pay.
    void ShowPrice(const Stuff& price, Button& button, std::string_view look) const;
};

// A tab, or a tag in a filter.
class ComTagButton final : public UIButton {
public:
    static void Describe(Fields<ComTagButton>& f);

    Ref<UIController> ctrlSeleted;
    Ref<Label> txtName;
    Ref<SceneObject> imageRedDot;

    // A click calls the listener with the requested state. The listener must then call Bind again.
    void Bind(std::string_view text, bool isOn, std::function<void(bool)> onToggled);

private:
    void OnClick() override;

    std::function<void(bool)> onToggled_;
};

// Shows an icon by its name, or hides the picture if there is no such icon.
void ShowIconNamed(const Ref<Picture>& picture, std::string_view name);

// Sets the number of entries in a list, and shows the visible ones again.
void RefillList(UIVirtualList& list, int count);

// Scrolls just far enough to show an entry, and returns its item. Null if there is no such entry.
UIComponent* RevealEntry(UIVirtualList& list, int index);
template <class Item>
Item* RevealEntryAs(UIVirtualList& list, int index) {
    return dynamic_cast<Item*>(RevealEntry(list, index));
}

}  // namespace tallivar
