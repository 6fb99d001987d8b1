#include "game/ui/hub/talents/UI_Win_TalentChoice.h"

#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/Skin.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/pointers/FirstLook.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/SelectableProviders.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"
#include "game/ui/hub/purse/ComTopBar.h"
#include "game/world/Needs.h"

namespace tallivar {
namespace {

// A talent with its level and its table row. The row is null if there is no such talent.
struct Lesson {
    Lesson(int line, int pos) : level(TalentManager::Instance()->GetTalentLv(line, pos)) {
        if (const TalentData* talent = TalentManager::Instance()->GetTalentData(line, pos)) row = talent->Config();
    }

    bool IsFinished() const { return !row || level >= row->maxLv || level < 0 || level >= std::ssize(row->upgradeCost); }
    int Cost() const { return row->upgradeCost[level]; }
    bool IsAffordable() const { return TokenManager::Instance()->GetToken(TokenType::Coin) >= Cost(); }

    int level;
    const TalentVO* row = nullptr;
};

bool IsAnyLessonOffered() {
    for (const auto& [line, talents] : TalentManager::Instance()->Talents()) {
        for (int pos = 0; pos < std::ssize(talents); ++pos) {
            const Lesson lesson(line, pos);
            if (!lesson.IsFinished()) {
                if (lesson.IsAffordable()) return true;
                break;  // the next talent requires this one
            }
        }
    }
    return false;
}

void ShowTalentMarks(const ComTalent::Objects& objects, bool shown) {
    for (const Ref<SceneObject>& object : objects) object->SetActive(shown);
}

}  // namespace

// Shows a sign at the night school while the player can afford a talent.
class TalentOffer final : public Component {
public:
    static void Describe(Fields<TalentOffer>& f) { f("tag", &TalentOffer::tag); }

    Ref<SceneObject> tag;

    void OnFrame() override { tag->SetActive(IsAnyLessonOffered()); }
};
REGISTER(TalentOffer);

void OpenTalentChoiceWindow() { OpenDealt(UI_Win_TalentChoice::Instance()); }

void ComTalent::Describe(Fields<ComTalent>& f) {
    f("icon", &ComTalent::icon);
    f("txtLv", &ComTalent::txtLv);
    f("button", &ComTalent::button);
    f("onMaxLvOverZeroShowObjects", &ComTalent::onMaxLvOverZeroShowObjects);
    f("onSelectActiveObjects", &ComTalent::onSelectActiveObjects);
    f("onHasLvActiveObjects", &ComTalent::onHasLvActiveObjects);
    f("onHasNextNodeShowObjects", &ComTalent::onHasNextNodeShowObjects);
    f("onNextNodeHasLvShowObjects", &ComTalent::onNextNodeHasLvShowObjects);
}
REGISTER(ComTalent);

void ComTalent::Refresh(int line, int pos, bool isSelected) const {
    const Lesson lesson(line, pos), next(line, pos + 1);
    if (!lesson.row) return;

    icon->SetSprite(SpriteManager::Instance()->GetSprite(lesson.row->icon));
    // Talents that can't be learned yet are almost transparent
    icon->SetAlpha(Lesson(line, pos - 1).IsFinished() ? 1 : 0.4f);
    SetText(txtLv, "{0}/{1}", lesson.level, lesson.row->maxLv);
    ShowTalentMarks(onMaxLvOverZeroShowObjects, lesson.row->maxLv > 1);
    ShowTalentMarks(onSelectActiveObjects, isSelected);
    ShowTalentMarks(onHasLvActiveObjects, lesson.level > 0);
    ShowTalentMarks(onHasNextNodeShowObjects, next.row != nullptr);
    ShowTalentMarks(onNextNodeHasLvShowObjects, next.level > 0);
}

void ComSelectFrame::Describe(Fields<ComSelectFrame>& f) {
    f("icon", &ComSelectFrame::icon);
    f("txtName", &ComSelectFrame::txtName);
    f("txtDescribe", &ComSelectFrame::txtDescribe);
    f("txtCost", &ComSelectFrame::txtCost);
    f("btnUpgrade", &ComSelectFrame::btnUpgrade);
    f("maxObject", &ComSelectFrame::maxObject);
}
REGISTER(ComSelectFrame);

void ComSelectFrame::InitByTalentData(int line, int pos) const {
    const Lesson lesson(line, pos);
    txtCost->GetObject().SetActive(!lesson.IsFinished());
    btnUpgrade->GetObject().SetActive(!lesson.IsFinished());
    maxObject->SetActive(lesson.IsFinished());
    if (!lesson.row) return;

    icon->SetSprite(SpriteManager::Instance()->GetSprite(lesson.row->icon));
    SetText(txtName, lesson.row->name.ToLocalization());
    SetRichText(txtDescribe, lesson.row->describe.ToLocalization());
    if (lesson.IsFinished()) return;

    const bool isOffered = Lesson(line, pos - 1).IsFinished();
    SetText(txtCost, isOffered ? ToLocalizeStr("124_36", lesson.Cost()) : ToLocalizeStr("124_37"));
    txtCost->SetColour(Skin::Get().ColourNamed(lesson.IsAffordable() ? "amber" : "warning"));
    btnUpgrade->SetLook(lesson.IsAffordable() && isOffered ? "brass" : "dear");
}

void KeshTalentChoiceParam::Describe(Fields<KeshTalentChoiceParam>& f) {
    f.Base<KeshWindowParam>();
    f("talentParents", &KeshTalentChoiceParam::talentParents);
    f("selectFrame", &KeshTalentChoiceParam::selectFrame);
    f("comTopBar", &KeshTalentChoiceParam::comTopBar);
    f("btnClose", &KeshTalentChoiceParam::btnClose);
}
REGISTER(KeshTalentChoiceParam);

std::shared_ptr<UI_Win_TalentChoice> UI_Win_TalentChoice::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_TalentChoice>("UI_Win_TalentChoice");
}
REGISTER_SCREEN(UI_Win_TalentChoice);

void UI_Win_TalentChoice::OnInitialize() {
    Bind(Parts().btnClose, [this] { CloseSelf(); });
    Bind(Parts().selectFrame->btnUpgrade, [this] { RequestUpgradeTalentData(); });
}

void UI_Win_TalentChoice::OnShowing(const UIParam&) {
    Parts().comTopBar->InitTopBar({{StuffType::Token, static_cast<int>(TokenType::Coin)}});
    for (int line = 0; line < std::ssize(Parts().talentParents); ++line) {
        int count = 0;
        while (Lesson(line, count).row) ++count;
        Parts().talentParents[line]->Rebuild(
            count, [&](int pos, SceneObject& node) { Bind(node.Need<ComTalent>().button, [this, line, pos] { Select(line, pos); }); });
    }
    Select(0, 0);
}

ComTalent* UI_Win_TalentChoice::NodeAt(int line, int pos) const {
    const SceneObject* node = line >= 0 && line < std::ssize(Parts().talentParents) ? Parts().talentParents[line]->GetItemGO(pos) : nullptr;
    return node ? node->Get<ComTalent>() : nullptr;
}

void UI_Win_TalentChoice::Select(int selectedLine, int selectedPos) {
    line_ = selectedLine;
    pos_ = selectedPos;
    for (int line = 0; line < std::ssize(Parts().talentParents); ++line) {
        for (int pos = 0; NodeAt(line, pos); ++pos) NodeAt(line, pos)->Refresh(line, pos, line == line_ && pos == pos_);
    }
    Parts().selectFrame->InitByTalentData(line_, pos_);
}

void UI_Win_TalentChoice::RequestUpgradeTalentData() {
    const Lesson lesson(line_, pos_);
    if (lesson.IsFinished()) return;
    if (!Lesson(line_, pos_ - 1).IsFinished()) return UI_Win_MessageTip::Refuse(ToLocalizeStr("124_37"));
    if (!lesson.IsAffordable()) return UI_Win_NoticeTips::Show(MessageType::UpgradeOrActiveTalentCostShortage);
    if (!TalentManager::Instance()->RequestUpgradeTalent(line_, pos_)) return;

    Select(line_, pos_);
    // The button has a new price. After the last level it is hidden, and the next press means another talent.
    if (!Lesson(line_, pos_).IsFinished()) FirstLook::Begin(Parts().selectFrame->GetObject());
    PlaySound("LevelUp");
    SceneObject& node = NodeAt(line_, pos_)->button->GetObject();
    Scale(node, Vec3(1), 0.15f).StartAt(Vec3(1.3f)).Ease(Ease::QuadIn).Unscaled();
    EnsureFocus();
}

FocusPage UI_Win_TalentChoice::Page() const {
    const auto at = [this](int line, int pos) -> Selectable* { return NodeAt(line, pos) ? NodeAt(line, pos)->button.Get() : nullptr; };
    Selectable* const learn = Parts().selectFrame->btnUpgrade.Get();

    FocusPage page;
    page.entry = at(line_, pos_);
    for (int line = 0; line < std::ssize(Parts().talentParents); ++line) {
        for (int pos = 0; at(line, pos); ++pos)
            page.Add(at(line, pos), {at(line, pos - 1), at(line, pos + 1), at(line - 1, pos), FirstUsable({at(line + 1, pos), learn})});
    }
    page.Add(learn, {.up = page.entry, .left = page.entry});
    return page;
}

// Focusing a talent selects it. Confirm then learns it.
void UI_Win_TalentChoice::OnFocused(Selectable& element) {
    for (int line = 0; line < std::ssize(Parts().talentParents); ++line) {
        for (int pos = 0; NodeAt(line, pos); ++pos) {
            if (NodeAt(line, pos)->button.Get() == &element) return Select(line, pos);
        }
    }
}

void UI_Win_TalentChoice::OnConfirm(Selectable& focus) {
    Selectable* const learn = Parts().selectFrame->btnUpgrade.Get();
    HubWindow::OnConfirm(IsSelectableUsable(learn) ? *learn : focus);
}

}  // namespace tallivar
