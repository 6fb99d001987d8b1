#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

// Among an entry's keys it stands for any.
inline constexpr std::string_view AllKey = "All";

// What comes of one of these meeting one of those: iron on paper makes this effect.
template <class T>
struct PairInfo {
    std::vector<std::string> mainPairKey, otherPairKey;
    T obj{};

    // For editors: a list that holds "All" needs nothing else.
    static void ChangePairKey(std::vector<std::string>& keys) {
        if (std::ranges::count(keys, AllKey) > 0) keys = {std::string(AllKey)};
    }

    static void Describe(Fields<PairInfo>& f) {
        f("mainPairKey", &PairInfo::mainPairKey);
        f("otherPairKey", &PairInfo::otherPairKey);
        f("obj", &PairInfo::obj);
    }
};

// Settings that choose a value by two keys.
template <class T>
class PairConfigBase {
public:
    virtual ~PairConfigBase() = default;

    // An entry that names both keys wins; then one with "All" on one side, the side of `isMainFirst` being the named one. Else null.
    const PairInfo<T>* GetPairInfo(std::string_view mainKey, std::string_view otherKey, bool isMainFirst) const {
        const auto holds = [](const std::vector<std::string>& keys, std::string_view key) { return std::ranges::count(keys, key) > 0; };
        const PairInfo<T>* mainMatch = nullptr;
        const PairInfo<T>* otherMatch = nullptr;
        for (const PairInfo<T>& entry : pairList) {
            if (holds(entry.mainPairKey, mainKey)) {
                if (holds(entry.otherPairKey, otherKey)) return &entry;
                if (holds(entry.otherPairKey, AllKey)) mainMatch = &entry;
            } else if (holds(entry.mainPairKey, AllKey) && holds(entry.otherPairKey, otherKey)) {
                otherMatch = &entry;
            }
            if (mainMatch && otherMatch) return isMainFirst ? mainMatch : otherMatch;
        }
        return mainMatch ? mainMatch : otherMatch;
    }

    // What an editor offers: nothing, each key, "All".
    std::vector<std::string> PairKeys() const {
        std::vector<std::string> keys{""};
        keys.insert(keys.end(), pairKeyList.begin(), pairKeyList.end());
        keys.emplace_back(AllKey);
        return keys;
    }

    // The group of assets among which the values are found.
    virtual std::string_view GroupName() const = 0;

    static void Describe(Fields<PairConfigBase>& f) {
        f("pairKeyList", &PairConfigBase::pairKeyList);
        f("pairList", &PairConfigBase::pairList);
    }

    std::vector<std::string> pairKeyList;
    std::vector<PairInfo<T>> pairList;
};

}  // namespace tallivar
