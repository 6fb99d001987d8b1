/*
 * Fills the result window from the statistics, the current run and the hero. Refresh does the work
 * that a victory and a defeat share, and calls RefreshKillerName for the one label whose meaning
 * differs between them. The run and the hero may both be missing, in which case the labels get
 * fallback values and the list of enhancements is empty. A defeat also shifts the mesh of the
 * hero's figure each time it is made.
 */
#include "game/ui/battle/flow/ResultGroups.h"

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/figures/StateFigure.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/FigureImage.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/LayoutGroups.h"
#include "engine/ui/places/Rect.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/Lists.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/MarkStatistics.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/state/progress/PlayerManager.h"
#include "game/ui/battle/controls/HeroAgent.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/battle/status/ComExtraEnhanceList.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

// Uses fewer columns than the template's seven if there are only a few enhancements, so that the slots are larger.
void FitSlots(const ComExtraEnhanceList& enhancements, int count) {
    constexpr int mostColumns = 7;
    Rect& view = enhancements.Need<Rect>();
    Grid& slots = enhancements.list->listParent->Need<Grid>();
    // The size times the scale is the room really taken up. The end of this function keeps that
    // product the same, so repeated calls don't shrink or enlarge the view.
    const Vec2 room = view.SizeDelta() * view.GetObject().LocalScale().x;

    int columns = 5;
    // Seven columns have scale 1, and five have 7 / 5 = 1.4. Both functions read `columns` anew on
    // each call, so they follow the loop below.
    const auto scale = [&] { return static_cast<float>(mostColumns) / columns; };
    // The division rounds the rows up. Twelve enhancements need 3 rows in five columns, which is
    // 4.2 unscaled rows high, but 2 rows in six columns, about 2.3 high. With room for three
    // unscaled rows, six columns are chosen. Seven is the limit even if the slots still don't fit.
    const auto height = [&] { return scale() * (slots.Cell().y + slots.Gap().y) * ((count + columns - 1) / columns); };
    while (columns < mostColumns && height() > room.y) ++columns;
    slots.SetColumns(columns);
    // The larger scale is divided out of the size, so that the slots grow but the view keeps its
    // place on the screen.
    view.SetSizeDelta(room / scale());
    view.GetObject().SetLocalScale(Vec3(scale()));
}

}  // namespace

void ResultGroup::Describe(Fields<ResultGroup>& f) {
    f("txtEp", &ResultGroup::txtEp);
    f("epList", &ResultGroup::epList);
    f("txtTotalEnergy", &ResultGroup::txtTotalEnergy);
    f("txtKillCount", &ResultGroup::txtKillCount);
    f("txtKillerName", &ResultGroup::txtKillerName);
    f("txtDeadPos", &ResultGroup::txtDeadPos);
    f("comExtraEnhanceList", &ResultGroup::comExtraEnhanceList);
    f("heroFigure", &ResultGroup::heroFigure);
}

void ResultGroup::Refresh(const MarkStatistics& statistics) {
    const BattleSession* run = VSBattleManager::CurrentSession();
    SetText(txtEp, ToLocalizeStr(GetRandom(epList)));
    SetText(txtTotalEnergy, statistics.GetTotalBattleTimeStr());
    RefreshByCustomData(txtKillCount, run ? run->Data->killCount : 0);
    SetText(txtDeadPos, CurrentRoomName());
    RefreshKillerName();

    const CharacterTotalController* hero = RoleAssetManager::Hero();
    // Without a hero an empty list is still passed on, so the list is refreshed in that case too.
    const EnhanceManager::List enhancements = hero ? hero->enhanceManager->EnhanceList() : EnhanceManager::List();
    FitSlots(*comExtraEnhanceList, static_cast<int>(enhancements.size()));
    comExtraEnhanceList->Refresh(enhancements);
    if (!hero || !heroFigure) return;
    // The skeleton has to be set before the figure is initialised, or the figure would start
    // without that of this hero.
    heroFigure->skeleton = hero->skeletonAnimator->skeleton;
    heroFigure->Initialise();
}

REGISTER(GroupWinning);

void GroupWinning::RefreshKillerName() {
    const int skillId = PlayerManager::Instance()->PlayerData().SelectedHAtkSkillID;
    std::vector<std::string> names;
    // Each name is added only if it is found, so the label has no stray dash when one of them is
    // missing.
    if (const std::optional<int> agentId = AgentManager::Instance()->TryGetAgentIdBySkillId(skillId))
        names.push_back(ToLocalizeStr(AgentCfg::Instance().GetData(*agentId)->name));
    if (const AgentSkillVO* skill = AgentSkillCfg::Instance().GetData(skillId)) names.push_back(skill->name.ToLocalization());
    SetText(txtKillerName, ToStringJoin(names, "-"));
}

void GroupDefeat::Describe(Fields<GroupDefeat>& f) {
    f.Base<ResultGroup>();
    f("emptyLastAttack", &GroupDefeat::emptyLastAttack);
}
REGISTER(GroupDefeat);

// The heroes don't fall to the same side. Each is drawn with the hips at the figure's position, so that all of them lie under the cat.
void GroupDefeat::OnCreated() {
    heroFigure->onMeshMade.Add(this, [this](std::span<Quad> quads) {
        const Skeleton* skeleton = heroFigure->Built();
        const std::optional<FigurePoint> hips = skeleton ? skeleton->FindPoint("torso") : std::nullopt;
        // The place of the hips is converted to drawing units, as the corners use those. Without a
        // "torso" point the offset is 0 and the mesh stays where it is.
        const float offset = hips ? heroFigure->PlaceOf(*hips).x * drawingUnitsPerMetre : 0;
        for (Quad& quad : quads) {
            // Only x is shifted, so the height of the figure doesn't change.
            for (Vertex& corner : quad) corner.position.x -= offset;
        }
    });
}

void GroupDefeat::RefreshKillerName() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    const bool hasFallen = hero && hero->IsDead();  // otherwise the player has ended the run
    // An attacker may be recorded although the hero survived, so it counts only after a death.
    const CharacterTotalController* killer = run && hasFallen ? run->Data->lastAttacker.Get() : nullptr;
    const AuttributeVO* row = killer && killer->status ? killer->status->Define() : nullptr;
    // The fallback text also covers a death for which no attacker, status or row is found.
    RefreshByCustomData(txtKillerName, row ? ToLocalizeStr(row->roleName) : ToLocalizeStr(emptyLastAttack));
}

}  // namespace tallivar
