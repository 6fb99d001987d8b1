#pragma once

#include <string>
#include <typeinfo>

namespace tallivar {

// A class's name as it stands in the source, without or with its namespace. The class needn't be registered.
const std::string& NameOf(const std::type_info& type);
const std::string& QualifiedNameOf(const std::type_info& type);

template <class T>
const std::string& NameOf() {
    return NameOf(typeid(T));
}
template <class T>
const std::string& QualifiedNameOf() {
    return QualifiedNameOf(typeid(T));
}

}  // namespace tallivar
