// Aids for scenes that exist for tests. Their operations are called by name.

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/figures/Skeleton.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/physics/SimulationSwitch.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/Framework/pools/GCManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/story/talks/UITextShowManager.h"
#include "game/story/talks/boxes/Boxes.h"
#include "game/story/windows/UI_Win_Handbill.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/overlays/ActionMasks.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/world/scenes/TallivarLoaderEngine.h"

namespace tallivar {
namespace {

// The switching operations keep no flag of their own: each reads the current state from the
// service that it changes. A call therefore reverses what is true at that moment, even if other
// code has changed it since the last call.
struct Test : Component {
    static void Describe(Fields<Test>& f);

    // Exclusive or with true flips the switch: on becomes off, off becomes on, and two calls leave
    // it as it was.
    void SwitchPhysics() { The<SimulationSwitch>().isOn ^= true; }
    void Clear() { GCManager::MemFree(); }
    void OpenHandbill() { UI_Win_Handbill::Show({10, 0, 0}, {}); }
    void TalkTest() {
        // Needs a current UITextShowManager whose narrationForm is set, since both are
        // dereferenced here.
        NarrationShowBoxForm& box = *UITextShowManager::Current()->narrationForm;
        // The text field is read at the time of the call, so a changed text shows the next time a
        // narration is enqueued. The closing branch ignores it.
        box.HasContext() ? UITextShowManager::CloseNarrationContext(box) : box.EnqueueContext(text);
    }
    void OldMoiveTest() {
        TopUIManager& overlays = *TopUILayer::instance()->manager;
        const auto mask = UI_Top_SnowflakeCloseMask::Instance();
        // Only the chosen branch is evaluated, so each opening gets an AnimationMotion of its own
        // and a closing makes none.
        overlays.IsOpened(mask) ? overlays.Close(mask) : overlays.OpenTop(mask, std::make_shared<AnimationMotion>());
    }

    std::vector<AssetRef<Skeleton>> preloadSkeletonAssetDataList;  // naming one loads it
    std::string text;
};

void Test::Describe(Fields<Test>& f) {
    f("preloadSkeletonAssetDataList", &Test::preloadSkeletonAssetDataList);
    f("text", &Test::text);
    // The string is the name that callers use, not the C++ identifier. A method can be renamed
    // freely as long as its string stays.
    f.Operation("OpenHandbill", &Test::OpenHandbill);
    f.Operation("TalkTest", &Test::TalkTest);
    f.Operation("SwitchPhysics", &Test::SwitchPhysics);
    f.Operation("Clear", &Test::Clear);
    f.Operation("OldMoiveTest", &Test::OldMoiveTest);
}
REGISTER(Test);

// Values for a save to be tried with. Nothing is made of them yet.
struct ArchiveTestCreateManager : Component {
    static void Describe(Fields<ArchiveTestCreateManager>& f);

    void CreateOlderHigh() {}

    int setHPValue = 300, setIAPValue = 10'000, setMarkValue = 10'000;
    bool setExtraReviveCardState = true;
};

void ArchiveTestCreateManager::Describe(Fields<ArchiveTestCreateManager>& f) {
    f("setHPValue", &ArchiveTestCreateManager::setHPValue);
    f("setIAPValue", &ArchiveTestCreateManager::setIAPValue);
    f("setExtraReviveCardState", &ArchiveTestCreateManager::setExtraReviveCardState);
    f("setMarkValue", &ArchiveTestCreateManager::setMarkValue);
    f.Operation("CreateOlderHigh", &ArchiveTestCreateManager::CreateOlderHigh);
}
REGISTER(ArchiveTestCreateManager);

// One hold on the hero's invincibility. Without a hero nothing changes.
class BattleHelperTool : public Component {
public:
    // Tied to a getter and a setter instead of the member, so that a value written through the
    // field reaches the hero and isn't merely stored.
    static void Describe(Fields<BattleHelperTool>& f) { f("InVincible", &BattleHelperTool::InVincible, &BattleHelperTool::SetInVincible); }

    bool InVincible() const { return isInvincible_; }
    // Keeps the Open and Close calls paired. With a hero present, the requests true, true, false
    // make one Open and one Close, because the repeated true stops at the comparison.
    void SetInVincible(bool on) {
        CharacterTotalController* hero = on == isInvincible_ ? nullptr : RoleAssetManager::Hero();
        if (!hero) return;
        // Set only once a hero is found. A request made without one leaves the flag alone, so the
        // same request can be repeated later and still take effect.
        isInvincible_ = on;
        on ? hero->battleObjectManager->OpenAllBodyInvincible() : hero->battleObjectManager->CloseAllBodyInvincible();
    }

private:
    // Says whether this tool has taken its hold, not whether the hero is invincible for some other
    // reason.
    bool isInvincible_ = false;
};
REGISTER(BattleHelperTool);

// The two services that a skill needs in a scene without the start-up.
struct SkillTestManager : Component {
    // Writes into the shared InstalledServices and replaces what was there, so code that needs
    // either service must read it after this has run. The setting is the common instance, while
    // the loader is made anew at each start.
    void OnStarted() override {
        The<InstalledServices>().tallivarSetting = TallivarGameConfigSetting::instance();
        The<InstalledServices>().loader = std::make_shared<TallivarLoaderEngine>();
    }
};
REGISTER(SkillTestManager);

}  // namespace
}  // namespace tallivar
