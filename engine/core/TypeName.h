#pragma once

#include <string>
#include <typeinfo>

namespace tallivar {

// A class's name as in the source. NameOf leaves out the namespace, QualifiedNameOf doesn't. The class needn't be registered.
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
