/*
 * Makes readable names from type_info by demangling, and keeps both forms for each type, so that
 * the work is done once and returned references stay valid.
 */
#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <typeindex>
#include <unordered_map>

namespace tallivar {
namespace {

struct Names {
    std::string plain, qualified;
};

std::string Without(std::string text, std::string_view word) {
    for (size_t at; (at = text.find(word)) != std::string::npos;) text.erase(at, word.size());
    return text;
}

const Names& NamesOf(const std::type_info& type) {
    static auto& known = *new std::unordered_map<std::type_index, Names>;  // Never destroyed: static destructors may use it.
    // An unordered_map doesn't move its elements, so references returned earlier survive new
    // entries.
    const auto [entry, isNew] = known.try_emplace(type);
    if (isNew) {
        char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
        const std::string name = Without(readable ? readable : type.name(), "(anonymous namespace)::");
        std::free(readable);
        // The search for the scope ends at the first '<', so that namespaces of template arguments
        // don't count: tallivar::Ref<tallivar::Object> becomes Ref<Object>.
        const size_t scope = name.rfind("::", name.find('<'));
        entry->second = {Without(scope == std::string::npos ? name : name.substr(scope + 2), "tallivar::"), name};
    }
    return entry->second;
}

}  // namespace

const std::string& NameOf(const std::type_info& type) { return NamesOf(type).plain; }
const std::string& QualifiedNameOf(const std::type_info& type) { return NamesOf(type).qualified; }

}  // namespace tallivar
