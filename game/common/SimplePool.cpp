/*
 * Keeps one shared number for each type, which AddNum creates on first use and ReduceNum lowers
 * through AddNum with the sign reversed.
 */
#include "game/common/SimplePool.h"

#include <typeindex>
#include <unordered_map>

#include "engine/core/TypeName.h"
#include "game/common/Logger.h"

namespace tallivar {
namespace {

struct PooledCounts : std::unordered_map<std::type_index, int> {};

}  // namespace

void SimplePoolInfo::AddNum(const std::type_info& type, int num) { The<PooledCounts>()[type] += num; }

void SimplePoolInfo::ReduceNum(const std::type_info& type, int num) {
    if (The<PooledCounts>().contains(type))
        AddNum(type, -num);
    else if (Logger* logger = Logger::Instance())
        // The pool doesn't know the type whose count goes down.
        logger->LogError(Format("引用池中没有记录过的类型{0}却在减少数量", NameOf(type)));
}

int SimplePoolInfo::Num(const std::type_info& type) {
    // Looks up without operator[], which would insert a 0. ReduceNum would then take a type that
    // was merely asked about for a known one, and log no error.
    const auto found = The<PooledCounts>().find(type);
    return found == The<PooledCounts>().end() ? 0 : found->second;
}

}  // namespace tallivar
