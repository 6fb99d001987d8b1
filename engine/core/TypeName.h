#pragma once

#include <string>
#include <typeinfo>

namespace tallivar {

// The name of a class as people write it, without or with its namespace. Neither needs a registration.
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
