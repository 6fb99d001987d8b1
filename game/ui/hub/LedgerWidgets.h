// What the windows of achievements, pass and handbook share.
#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "engine/core/scene/Component.h"
#include "game/state/progress/goods/Price.h"
#include "game/ui/components/press/UIButton.h"

namespace tallivar {

class Label;
class Picture;
class SceneObject;
class UIComponent;
class UIController;
class UIVirtualList;

// An icon and an amount: a reward or a price.
class ComStuffAmount final : public Component {
public:
    static void Describe(Fields<ComStuffAmount>& f);

    Ref<Picture> icon;
    Ref<Label> txtNum;

    // None clears both.
    void Show(const std::optional<Stuff>& stuff) const;
};

// A tab, or a tag of a filter.
class ComTagButton final : public UIButton {
public:
    static void Describe(Fields<ComTagButton>& f);

    Ref<UIController> ctrlSeleted;
    Ref<Label> txtName;
    Ref<SceneObject> imageRedDot;

    // A click hands over the state that it asks for. The listener binds the button again.
    void Bind(std::string_view text, bool isOn, std::function<void(bool)> onToggled);

private:
    void OnClick() override;

    std::function<void(bool)> onToggled_;
};

// Hides the picture if there is no such icon.
void ShowIconNamed(const Ref<Picture>& picture, std::string_view name);

// Gives the list so many entries, and renders those in view.
void RefillList(UIVirtualList& list, int count);

// Scrolls just far enough to show the entry, and answers its item. Null if there is no such entry.
UIComponent* RevealEntry(UIVirtualList& list, int index);
template <class Item>
Item* RevealEntryAs(UIVirtualList& list, int index) {
    return dynamic_cast<Item*>(RevealEntry(list, index));
}

}  // namespace tallivar
