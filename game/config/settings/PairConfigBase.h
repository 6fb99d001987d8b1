#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

// Stands for all keys, when it is in one of the key lists of a `PairInfo`.
inline constexpr std::string_view AllKey = "All";

// An entry that gives a value for two keys: if iron hits paper, this effect is shown. Each side may list several keys.
template <class T>
struct PairInfo {
    std::vector<std::string> mainPairKey, otherPairKey;
    T obj{};

    // Called by editors after a change. If a list contains "All", the other keys are removed, because they no longer matter.
    static void ChangePairKey(std::vector<std::string>& keys) {
        if (std::ranges::count(keys, AllKey) > 0) keys = {std::string(AllKey)};
    }

    static void Describe(Fields<PairInfo>& f) {
        f("mainPairKey", &PairInfo::mainPairKey);
        f("otherPairKey", &PairInfo::otherPairKey);
        f("obj", &PairInfo::obj);
    }
};

// Settings that find a value by two keys.
template <class T>
class PairConfigBase {
public:
    virtual ~PairConfigBase() = default;

    // Finds the entry for two keys, or null. An entry that contains both is preferred. Otherwise one side of an entry may be "All". If
    // there are two such entries, `isMainFirst` prefers the one that contains the main key.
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

    // Returns the choices for an editor: an empty key, all keys, and "All".
    std::vector<std::string> PairKeys() const {
        std::vector<std::string> keys{""};
        keys.insert(keys.end(), pairKeyList.begin(), pairKeyList.end());
        keys.emplace_back(AllKey);
        return keys;
    }

    // Returns the name of the asset group from which an editor offers values.
    virtual std::string_view GroupName() const = 0;

    static void Describe(Fields<PairConfigBase>& f) {
        f("pairKeyList", &PairConfigBase::pairKeyList);
        f("pairList", &PairConfigBase::pairList);
    }

    std::vector<std::string> pairKeyList;
    std::vector<PairInfo<T>> pairList;
};

}  // namespace tallivar
