#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/config/enums/GoodsKinds.h"

namespace tallivar {

// A kind of goods and its number, as shown in a reward window or on a price tag.
class IStuffData {
public:
    virtual ~IStuffData() = default;

    virtual tallivar::StuffType StuffType() const = 0;
    virtual int ID() const = 0;
    virtual int Num() const = 0;
    virtual void SetNum(int num) = 0;

    // Returns the name of the icon for these goods, or an empty text if the tables don't contain them.
    std::string_view IconPath() const;
};

using StuffList = std::vector<std::shared_ptr<IStuffData>>;

// Creates an entry for display only. It changes nothing that the player owns.
std::shared_ptr<IStuffData> MakeStuffData(StuffType type, int id, int num);
std::string_view IconOfStuff(StuffType type, int id);
// Returns an amount of a currency or an item in the player's language, such as "8 Gem". Empty if the tables don't contain these goods.
std::string AmountOfStuff(StuffType type, int id, std::int64_t num);

}  // namespace tallivar
