// Things that the player owns and buys.
#pragma once

#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/table/BaseKeyData.h"
#include "game/config/table/Table.h"

namespace tallivar {

// A currency.
struct TokenVO {
    int id = 0;
    Text name, describe;
    Text icon;

    static void Describe(Fields<TokenVO>& f);
};

class TokenCfg : public CSVConfig<TokenVO, TokenCfg> {};

// A countable item, such as a ticket.
struct FodderVO {
    int id = 0;
    Text name, describe;
    Text icon;
    bool isShow = false;

    static void Describe(Fields<FodderVO>& f);
};

class FodderCfg : public CSVConfig<FodderVO, FodderCfg> {};

// Several goods that are given together.
struct GiftPackageVO {
    int id = 0;
    Text name, describe;
    Text icon;
    int quality = 0;
    List<StuffType> stuffTypes;
    List<int> stuffIDs, stuffNums;
    bool isShow = false;

    static void Describe(Fields<GiftPackageVO>& f);
};

class GiftPackageCfg : public CSVConfig<GiftPackageVO, GiftPackageCfg> {};

// Something that the player can buy outside of runs.
struct CommodityVO {
    int id = 0;
    Text name, describe;
    Text icon;
    PurchaseType purchaseType{};
    int canPurchaseTimes = 0;
    int moneyPrice = 0;
    Text productId;  // its id in the device's store
    QualityType quality{};
    List<StuffType> stuffTypeList;  // what the player gets
    List<int> stuffIDList, stuffNumList;
    List<StuffType> costStuffTypeList;  // the price, unless it is paid for with money
    List<int> costStuffIDList, costStuffNumList;
    bool isConsumable = false;

    // The offer as the device's store needs it
    std::string ItemID() const { return std::to_string(id); }
    const std::string& ItemName() const { return name; }
    const std::string& ItemDesc() const { return describe; }
    float ItemPrice() const { return static_cast<float>(moneyPrice); }

    static void Describe(Fields<CommodityVO>& f);
};

class CommodityCfg : public CSVConfig<CommodityVO, CommodityCfg> {};

// A sweet that increases attributes.
struct CandyVO {
    // An attribute that this sweet increases, with the amount and the factor: "maxHP#5#0". The game doesn't apply them yet.
    struct AddStatusInfo : BaseKeyData {
        CharacterStatusType infoType{};
        float add = 0, multi = 0;

        void OnRead() override;
        std::vector<std::string> OnWrite() const override;
        static void Describe(Fields<AddStatusInfo>& f);
    };

    int id = 0;
    I18n name, describe;
    Text icon;
    int cost = 0;
    List<AddStatusInfo> infoList;

    static void Describe(Fields<CandyVO>& f);
};

class CandyCfg : public CSVConfig<CandyVO, CandyCfg> {};

// An item that heals.
struct MedicinePackVO {
    int id = 0;
    Text name, describe;
    Text icon;
    float recoverValue = 0;
    int cost = 0;

    static void Describe(Fields<MedicinePackVO>& f);
};

class MedicinePackCfg : public CSVConfig<MedicinePackVO, MedicinePackCfg> {};

// How much a wave gives the player to spend in the run's shop. The first row is for the first wave, and so on, whatever `Wave` says.
struct ShopTokenWaveToBaseValueVO {
    int Wave = 0, BaseValue = 0;

    static void Describe(Fields<ShopTokenWaveToBaseValueVO>& f);
};

class ShopTokenWaveToBaseValueCfg : public CSVConfig<ShopTokenWaveToBaseValueVO, ShopTokenWaveToBaseValueCfg> {
public:
    // Returns the row for a wave, counted from 0. Later waves than those in the table use its last row. Null only if the table is empty.
    const ShopTokenWaveToBaseValueVO* GetDataForWave(int wave) const;
};

}  // namespace tallivar
