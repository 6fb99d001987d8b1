// Texts and lists for table rows. They behave like strings and vectors, but distinguish nil from empty, because binary tables do. A new one
// is nil until it is given a value.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Fields.h"

namespace tallivar {

class Text : public std::string {
public:
    Text() = default;
    Text(std::string text) : std::string(std::move(text)), given_(true) {}
    Text(std::string_view text) : Text(std::string(text)) {}
    Text(const char* text) : Text(std::string(text)) {}

    bool IsNil() const { return !given_ && empty(); }

    void ReadJson(const Json& json) { *this = json.IsNull() ? Text() : Text(json.Text()); }
    Json WriteJson() const { return IsNil() ? Json() : Json(std::string_view(*this)); }

private:
    bool given_ = false;
};

template <class T>
class List : public std::vector<T> {
public:
    List() = default;
    List(std::vector<T> items) : std::vector<T>(std::move(items)), given_(true) {}
    List(std::initializer_list<T> items) : std::vector<T>(items), given_(true) {}

    bool IsNil() const { return !given_ && this->empty(); }
    // Makes the list empty. It isn't nil afterwards.
    void clear() { *this = std::vector<T>(); }

private:
    bool given_ = false;
};

// The field type of a List. Most code can treat it like that of any list. Binary tables also use it to distinguish a nil list from an empty
// one.
struct NillableListType : ListType {
    NillableListType(const ListType& list, bool (*isNil)(const void*), void (*makeNil)(void*));
    // Returns the type as that of a List, or null if it is another type.
    static const NillableListType* From(const FieldType& type);

    bool (*isNil)(const void* list);
    void (*makeNil)(void* list);
};

template <class T>
struct TypeTable<List<T>> {
    static List<T>& At(const void* list) { return *static_cast<List<T>*>(const_cast<void*>(list)); }

    static void Clear(void* list) { At(list).clear(); }
    static void Add(void* list, FunctionRef<void(void*)> fill) { fill(&At(list).emplace_back()); }
    static void ForEach(const void* list, FunctionRef<void(const void*)> visit) {
        for (const T& item : At(list)) visit(&item);
    }
    static bool IsNil(const void* list) { return At(list).IsNil(); }
    static void MakeNil(void* list) { At(list) = List<T>(); }

    static const FieldType& Get() {
        static const NillableListType type({BasicType<List<T>>(TypeKind::List), &TypeOf<T>(), 0, false, Clear, Add, ForEach}, IsNil,
                                           MakeNil);
        return type;
    }
};

}  // namespace tallivar
