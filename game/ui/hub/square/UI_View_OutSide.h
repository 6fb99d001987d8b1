#pragma once

#include <array>
#include <memory>
#include <optional>

#include "engine/core/fields/EnumNames.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/config/enums/HubKinds.h"
#include "game/ui/battle/controls/KeshControllerParam.h"
#include "game/ui/hub/square/OutsideNavigation.h"

namespace tallivar {

class Button;
class CharacterTotalController;
class ComTopBar;
class SceneObject;
class Slip;
struct UIEvent;

// The column of entries, from the top.
enum class OutsideEntry { BattlePass, Achievement, Handbook, Drink, Gambling };
ENUM_NAMES(OutsideEntry, BattlePass, Achievement, Handbook, Drink, Gambling);

// None for the entry that is always there.
std::optional<GeneralFunctionUnlockType> GateOf(OutsideEntry entry);

class KeshOutSideParam : public KeshControllerParam {
public:
    static void Describe(Fields<KeshOutSideParam>& f);

    Ref<Slip> slip;
    Ref<ComTopBar> comTopBar;
    Ref<SceneObject> listAchievementTarget;
    Ref<SceneObject> onlyInputMask;

    Ref<Button> pauseButton;  // the gear
    Ref<Button> btnBattlePass, btnAchievement, btnHandbook, btnDrink, btnGambling;
    Ref<SceneObject> gamblingDot;  // shown while the free turn waits

    // In the order of OutsideEntry.
    std::array<Button*, 5> Entries() const;
    Button* EntryOf(GeneralFunctionUnlockType function) const;
};

// What lies over the harbour square: the purse, what to achieve next, the entries of the places, and the slip. It leaves the controls
// to the hero. Entries are gated, and new ones presented, whenever it resumes.
class UI_View_OutSide final : public KeshExtendView<KeshOutSideParam>, public IUpdateable {
public:
    static std::shared_ptr<UI_View_OutSide> Instance();

    // The hero that it serves. It may be told before its template is there.
    void SetInputReceiver(Ref<CharacterTotalController> hero);
    // Does nothing during a departure.
    static void OpenEntry(OutsideEntry entry);

    bool TakesCommands() const override { return true; }
    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnResume() override;
    void OnClosing() override;
    void OnCmd(const UIEvent& command) override;

    void BindHero();
    void RefreshOutsideFunctionEntries() const;
    void RefreshBtn() const;

    Ref<CharacterTotalController> hero_;
    OutsideNavigation navigation_;
    bool masksDeparture_ = false;
};

}  // namespace tallivar
