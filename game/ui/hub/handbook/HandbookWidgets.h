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

// The picture of a hero, a special attack or a module. While it can be bought, its price is shown.
class ComHandbookTile final : public UIButton {
public:
    static void Describe(Fields<ComHandbookTile>& f);

    Ref<Picture> icon;
    Ref<ComStuffAmount> price;
    Ref<UIController> ctrlPurse;   // whether the player can pay the price
    Ref<UIController> ctrlUnlock;  // one page for each HandbookEntryState
    Ref<UIController> selectCtrl;
    Ref<UIController> ctrlRarity;  // the quality of a module, from 0

    void Bind(const HandbookEntry& entry, bool isSelected, std::function<void()> onClick);
};

// A hero with its special attacks. Clicks are sent to the window as commands.
class ComHandbookAgentTile final : public UIComponent {
public:
    static void Describe(Fields<ComHandbookAgentTile>& f);

    Ref<ComHandbookTile> icon;
    Ref<Label> txtName, txtSubtitle;
    Ref<UIListComponent> listSkills;

    void Bind(const HandbookEntry& agent, int selectedAgentId, int selectedSkillId) const;
};

// An achievement that is required to unlock an entry.
class ComUnlockDes final : public Component {
public:
    static void Describe(Fields<ComUnlockDes>& f);

    Ref<UIController> ctrlState;  // page 1: the requirement is met
    Ref<Label> txtUnlockDes, txtProgress;
    Ref<Picture> comProgressBar;

    // An alternative to the rows above it says "or".
    void Show(const UnlockAtom& atom, bool isAlternative) const;
};

// Shows details of the selected hero, special attack or module: the requirements, the price, or the button that opens its card.
class ComHandbookSelected final : public Component {
public:
    static void Describe(Fields<ComHandbookSelected>& f);

    Ref<UIController> ctrlSelected;  // page 0: nothing is selected
    Ref<Picture> icon;
    Ref<Label> txtTitle, txtSubtitle;
    Ref<SceneObject> txtUnlockHeroFirst;
    Ref<UIController> ctrlState;  // one page for each HandbookEntryState
    Ref<UIListComponent> listUnlockDes;
    Ref<Button> btnPurchase, btnDesc;
    Ref<ComStuffAmount> price;

    void Bind(const HandbookEntry* entry);
    // Returns the button for buying or the one for opening the card, whichever can be used, or null.
    Button* Action() const;

private:
    void ShowConditions(const HandbookEntry& entry) const;
};

// A tag with a checkbox. No current screen uses it.
class ComHandbookTagCheck final : public Component {
public:
    static void Describe(Fields<ComHandbookTagCheck>& f);

    Ref<Label> label;
    Ref<Toggle> toggle;

    void Bind(std::string_view text, bool isOn, std::function<void(bool)> onChanged);
};

}  // namespace tallivar
