/*
 * Creates display entries for goods and looks up their icons and amount texts in the config
 * tables. An entry holds just type, id and number, and its icon is looked up anew whenever
 * IconPath is called. Goods without a row give an empty result instead of an error.
 */
#include "game/state/progress/goods/IStuffData.h"

#include "game/common/text/I18n.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/config/rows/hub/HubTables.h"

namespace tallivar {
namespace {

// Plain values, so SetNum changes this entry and not what the player owns. The method StuffType
// hides the enum of the same name in here, hence the qualified tallivar::StuffType.
class StuffShowData : public IStuffData {
public:
    StuffShowData(tallivar::StuffType type, int id, int num) : type_(type), id_(id), num_(num) {}

    tallivar::StuffType StuffType() const override { return type_; }
    int ID() const override { return id_; }
    int Num() const override { return num_; }
    void SetNum(int num) override { num_ = num; }

private:
    tallivar::StuffType type_;
    int id_, num_;
};

// Works for tables whose rows have a field `icon`. The result is a view and copies no text.
template <class Cfg>
std::string_view IconIn(int id) {
    const auto* row = Cfg::Instance().GetData(id);
    return row ? std::string_view(row->icon) : std::string_view();
}

}  // namespace

std::string_view IStuffData::IconPath() const { return IconOfStuff(StuffType(), ID()); }

std::shared_ptr<IStuffData> MakeStuffData(StuffType type, int id, int num) { return std::make_shared<StuffShowData>(type, id, num); }

std::string_view IconOfStuff(StuffType type, int id) {
    switch (type) {
        case StuffType::Token: return IconIn<TokenCfg>(id);
        case StuffType::Hero: return IconIn<AgentCfg>(id);
        case StuffType::Enhance: return IconIn<EnhanceTemplateCfg>(id);
        case StuffType::Fodder: return IconIn<FodderCfg>(id);
        case StuffType::HeroSkill: return IconIn<AgentSkillCfg>(id);
        // Handled apart because this row names its icon `showIcon`, which IconIn doesn't read.
        case StuffType::BattlePass: {
            const BattlePassVO* row = BattlePassCfg::Instance().GetData(id);
            return row ? std::string_view(row->showIcon) : std::string_view();
        }
        case StuffType::GiftPackage: return IconIn<GiftPackageCfg>(id);
    }
    return {};
}

// The number has 64 bits, so sums beyond int can be written too. The lambda is generic because the
// two tables have different row types. Types other than Token and Fodder give an empty text.
std::string AmountOfStuff(StuffType type, int id, std::int64_t num) {
    const auto write = [num](const auto* row) { return row ? Format("{0} {1}", num, ToLocalizeStr(row->name)) : std::string(); };
    if (type == StuffType::Token) return write(TokenCfg::Instance().GetData(id));
    return type == StuffType::Fodder ? write(FodderCfg::Instance().GetData(id)) : std::string();
}

}  // namespace tallivar
