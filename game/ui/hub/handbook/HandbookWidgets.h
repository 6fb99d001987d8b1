#pragma once

#include <functional>
#include <string_view>

#include "engine/core/scene/Component.h"
#include "game/config/unlock/UnlockFormula.h"
#include "game/meta/collection/handbook/HandbookEntry.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Button;
class ComStuffAmount;
class Label;
class Picture;
class SceneObject;
class Toggle;
class UIController;
class UIListComponent;

// The picture of a hero, a special attack or a module, with its price while it is for sale.
class ComHandbookTile final : public UIButton {
public:
    static void Describe(Fields<ComHandbookTile>& f);

    Ref<Picture> icon;
    Ref<ComStuffAmount> price;
    Ref<UIController> ctrlUnlock;  // the pages of HandbookEntryState
    Ref<UIController> selectCtrl;
    Ref<UIController> ctrlRarity;  // a module's quality, from page 0

    void Bind(const HandbookEntry& entry, bool isSelected, std::function<void()> onClick);
};

// A hero with its special attacks. Clicks reach the window as its commands.
class ComHandbookAgentTile final : public UIComponent {
public:
    static void Describe(Fields<ComHandbookAgentTile>& f);

    Ref<ComHandbookTile> icon;
    Ref<Label> txtName, txtSubtitle;
    Ref<UIListComponent> listSkills;

    void Bind(const HandbookEntry& agent, int selectedAgentId, int selectedSkillId) const;
};

// One achievement that an entry waits for.
class ComUnlockDes final : public Component {
public:
    static void Describe(Fields<ComUnlockDes>& f);

    Ref<UIController> ctrlState;  // page 1: met
    Ref<Label> txtUnlockDes, txtProgress;
    Ref<Picture> comProgressBar;

    void Show(const UnlockAtom& atom) const;
};

// The detail of the selected hero, special attack or module: what it waits for, what it costs, or the button that opens its card.
class ComHandbookSelected final : public Component {
public:
    static void Describe(Fields<ComHandbookSelected>& f);

    Ref<UIController> ctrlSelected;  // page 0: nothing is selected
    Ref<Picture> icon;
    Ref<Label> txtTitle, txtSubtitle;
    Ref<SceneObject> txtUnlockHeroFirst;
    Ref<UIController> ctrlState;  // the pages of HandbookEntryState
    Ref<UIListComponent> listUnlockDes;
    Ref<Button> btnPurchase, btnDesc;
    Ref<ComStuffAmount> price;

    void Bind(const HandbookEntry* entry);
    // The one of the two buttons that shows, or null.
    Button* Action() const;

private:
    void ShowConditions(const HandbookEntry& entry) const;
};

// A tag as a box to tick. No screen uses it.
class ComHandbookTagCheck final : public Component {
public:
    static void Describe(Fields<ComHandbookTagCheck>& f);

    Ref<Label> label;
    Ref<Toggle> toggle;

    void Bind(std::string_view text, bool isOn, std::function<void(bool)> onChanged);
};

}  // namespace tallivar
