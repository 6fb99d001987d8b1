/*
 * Describes the tables of currencies, items, gift packages, offers, sweets and healing items, and
 * finds what a wave is worth in the run's shop. A `Describe` pairs column names with the fields
 * that hold their values, and adds marks about the cells. `REGISTER_TABLE` then ties the table's
 * class to a name and a pattern for its rows. The lookup by wave relies on the order of the rows,
 * not on their contents.
 */
#include "game/config/rows/hub/GoodsTables.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

void TokenVO::Describe(Fields<TokenVO>& f) {
    f("id", &TokenVO::id);
    f("name", &TokenVO::name).Mark(cell::TextId);
    f("describe", &TokenVO::describe).Mark(cell::TextId);
    f("icon", &TokenVO::icon).Mark(cell::Icon);
}
REGISTER_TABLE(TokenCfg, "token", "{id}({@name})");

void FodderVO::Describe(Fields<FodderVO>& f) {
    f("id", &FodderVO::id);
    f("name", &FodderVO::name).Mark(cell::TextId);
    f("describe", &FodderVO::describe).Mark(cell::TextId);
    f("icon", &FodderVO::icon).Mark(cell::Icon);
    f("isShow", &FodderVO::isShow);
}
REGISTER_TABLE(FodderCfg, "Fodder", "{id}({@name})");

void GiftPackageVO::Describe(Fields<GiftPackageVO>& f) {
    f("id", &GiftPackageVO::id);
    f("name", &GiftPackageVO::name).Mark(cell::TextId);
    f("describe", &GiftPackageVO::describe).Mark(cell::TextId);
    f("icon", &GiftPackageVO::icon).Mark(cell::Icon);
    f("quality", &GiftPackageVO::quality);
    f("stuffTypes", &GiftPackageVO::stuffTypes).Mark(cell::Goods);
    // The ID and the amount at one position belong to the type at the same position of
    // `stuffTypes`. The marks refer to that list by its column's name, so renaming the column
    // means changing these strings too.
    f("stuffIDs", &GiftPackageVO::stuffIDs).Mark(cell::AsLongAs, "stuffTypes");
    f("stuffNums", &GiftPackageVO::stuffNums).Mark(cell::AsLongAs, "stuffTypes");
    f("isShow", &GiftPackageVO::isShow);
}
REGISTER_TABLE(GiftPackageCfg, "GiftPackage", "{id}({@name})");

void CommodityVO::Describe(Fields<CommodityVO>& f) {
    f("id", &CommodityVO::id);
    f("name", &CommodityVO::name).Mark(cell::TextId);
    f("describe", &CommodityVO::describe).Mark(cell::TextId);
    f("icon", &CommodityVO::icon).Mark(cell::Icon);
    f("purchaseType", &CommodityVO::purchaseType);
    f("canPurchaseTimes", &CommodityVO::canPurchaseTimes);
    f("moneyPrice", &CommodityVO::moneyPrice).Mark(cell::Price);
    f("productId", &CommodityVO::productId);
    f("quality", &CommodityVO::quality).Mark(cell::AsNumber);
    f("stuffTypeList", &CommodityVO::stuffTypeList).Mark(cell::Goods);
    f("stuffIDList", &CommodityVO::stuffIDList).Mark(cell::AsLongAs, "stuffTypeList");
    f("stuffNumList", &CommodityVO::stuffNumList).Mark(cell::AsLongAs, "stuffTypeList");
    f("costStuffTypeList", &CommodityVO::costStuffTypeList).Mark(cell::Goods);
    // The price is a second group of three lists, tied to `costStuffTypeList` and not to
    // `stuffTypeList`, so an offer can give three goods and cost one.
    f("costStuffIDList", &CommodityVO::costStuffIDList).Mark(cell::AsLongAs, "costStuffTypeList");
    f("costStuffNumList", &CommodityVO::costStuffNumList).Mark(cell::AsLongAs, "costStuffTypeList");
    f("isConsumable", &CommodityVO::isConsumable);
}
REGISTER_TABLE(CommodityCfg, "Commodity", "{id}({describe})");

void CandyVO::AddStatusInfo::Describe(Fields<AddStatusInfo>& f) {
    f("infoType", &AddStatusInfo::infoType);
    f("add", &AddStatusInfo::add);
    f("multi", &AddStatusInfo::multi);
}

// Position alone tells the parts of the cell apart: "maxHP#5#0" gives 5 as `add` and 0 as `multi`.
// `OnWrite` has to keep the same order, or a saved cell would be read back differently.
void CandyVO::AddStatusInfo::OnRead() {
    infoType = GetStringEnum<CharacterStatusType>(0);
    add = GetFloat(1);
    multi = GetFloat(2);
}

std::vector<std::string> CandyVO::AddStatusInfo::OnWrite() const {
    return {std::string(NameOfMember(infoType)), Format("{0}", add), Format("{0}", multi)};
}

void CandyVO::Describe(Fields<CandyVO>& f) {
    f("id", &CandyVO::id);
    f("name", &CandyVO::name).Mark(cell::TextId);
    f("describe", &CandyVO::describe).Mark(cell::TextId);
    f("icon", &CandyVO::icon).Mark(cell::Icon);
    f("cost", &CandyVO::cost).Mark(cell::Price);
    f("infoList", &CandyVO::infoList).Mark(cell::Column, "addStatus");
}
REGISTER_TABLE(CandyCfg, "Candy", "{id}({describe})");

void MedicinePackVO::Describe(Fields<MedicinePackVO>& f) {
    f("id", &MedicinePackVO::id);
    f("name", &MedicinePackVO::name).Mark(cell::TextId);
    f("describe", &MedicinePackVO::describe).Mark(cell::TextId);
    f("icon", &MedicinePackVO::icon).Mark(cell::Icon);
    f("recoverValue", &MedicinePackVO::recoverValue);
    f("cost", &MedicinePackVO::cost).Mark(cell::Price);
}
REGISTER_TABLE(MedicinePackCfg, "MedicinePack", "{id}({describe})");

void ShopTokenWaveToBaseValueVO::Describe(Fields<ShopTokenWaveToBaseValueVO>& f) {
    f("Wave", &ShopTokenWaveToBaseValueVO::Wave);
    f("BaseValue", &ShopTokenWaveToBaseValueVO::BaseValue);
}
REGISTER_TABLE(ShopTokenWaveToBaseValueCfg, "ShopTokenWaveToBaseValue", "{Wave}({BaseValue})");

// `wave` is a position in the list. With 10 rows, wave 12 gives the row at position 9, and a
// negative wave gives the first row. The test for an empty table must come before the clamp, whose
// upper limit would otherwise be -1, below its lower one.
const ShopTokenWaveToBaseValueVO* ShopTokenWaveToBaseValueCfg::GetDataForWave(int wave) const {
    const RowList& rows = ConfigList();
    return rows.empty() ? nullptr : rows[std::clamp(wave, 0, static_cast<int>(rows.size()) - 1)];
}

}  // namespace tallivar
