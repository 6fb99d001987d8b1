// Finds the FieldType of a C++ type. A field can be a number, flag, std::string, enum, vector, Quat (as angles), Colour, Curve, Gradient,
// Json, described class, vector, deque, array, set, map, optional, unique_ptr, shared_ptr, Ref, AssetRef or Event.
//
// To use another value type, give it these two functions. It is copied by assignment:
//
//     void ReadJson(const Json& json);  // throws JsonError, as Json's own accessors do
//     Json WriteJson() const;
//
// For anything else, specialise TypeTable.
#pragma once

#include <array>
#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>

#include "engine/core/Math.h"
#include "engine/core/fields/FieldType.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

template <class T>
class Ref;
template <class T>
class AssetRef;
class EventBase;
struct Colour;
class Curve;
class Gradient;

template <class T>
const ClassType& ClassOf();

// Provides the FieldType of T. This general version is for classes with described fields; other types have their own versions.
template <class T>
struct TypeTable {
    // A raw pointer ends up here, since none of the specialisations below takes it.
    static_assert(std::is_class_v<T>, "This can't be a described field. Point at objects with Ref<T>, at assets with AssetRef<T>.");
    static const auto& Get() { return ClassOf<T>(); }
};

template <class T>
const FieldType& TypeOf() {
    // A const field shares the table of the plain type.
    return TypeTable<std::remove_cv_t<T>>::Get();
}

// The types whose TypeTable is compiled once, in TypeOf.cpp, instead of in every file that uses it.
template <class T, class... Others>
concept OneOf = (std::same_as<T, Others> || ...);
template <class T>
concept BuiltIn = std::is_arithmetic_v<T> || OneOf<T, std::string, Json, Vec2, Vec3, Vec4, Vec2Int, Vec3Int, Quat, Colour, Curve, Gradient>;
template <BuiltIn T>
struct TypeTable<T> {
    static const FieldType& Get();
};

template <class T>
requires std::is_enum_v<T>
struct TypeTable<T> {
    static const FieldType& Get() {
        // The signedness comes from the underlying type, as it decides whether a byte means 200 or
        // -56.
        static constexpr NumberType type{AssignedType<T>(TypeKind::Enum), std::is_signed_v<std::underlying_type_t<T>>, EnumNames<T>};
        return type;
    }
};

// Both functions are needed. With only one of them the type isn't recognised here, and is treated
// as a list, a map or a described class instead. A container that has both uses them, because
// ListLike and MapLike types give way to this.
template <class T>
concept ReadsItself = !BuiltIn<T> && requires(T value, const Json& json) {
    value.ReadJson(json);
    value.WriteJson();
};
template <ReadsItself T>
struct TypeTable<T> {
    static const FieldType& Get() {
        static constexpr CustomType type{AssignedType<T>(TypeKind::Custom),
                                         [](void* value, const Json& json) { static_cast<T*>(value)->ReadJson(json); },
                                         [](const void* value) -> Json { return static_cast<const T*>(value)->WriteJson(); }};
        return type;
    }
};

// Only the standard containers that hash have a hasher. ValueWriter sorts what comes from these,
// since their order isn't fixed.
template <class T>
concept Unordered = requires {
    typename T::hasher;
};
template <class T>
concept MapLike = requires {
    typename T::mapped_type;
};
// Maps and std::string also have a value_type, clear and begin. Without the exclusions two
// specialisations would match the same type, which is an error. A std::array has no clear, so it
// needs its own version below.
template <class T>
concept ListLike = !MapLike<T> && !ReadsItself<T> && !BuiltIn<T> && requires(T list) {
    typename T::value_type;
    list.clear();
    list.begin();
};

template <ListLike T>
struct TypeTable<T> {
    using Item = typename T::value_type;

    static void Add(void* list, FunctionRef<void(void*)> fill) {
        T& items = *static_cast<T*>(list);
        // Vectors and deques build the item in place, so if fill throws, the unfinished item stays
        // in the list. A std::vector<bool> packs its flags and has no bool to point at, so it
        // takes the other way.
        if constexpr (requires { &items.emplace_back(); } && !std::same_as<Item, bool>) {
            fill(&items.emplace_back());
        } else {
            // An item can't be changed once it is in a set, because its place depends on its
            // value. So it is filled first and then inserted, and a set drops it if it holds an
            // equal one.
            Item item{};
            fill(&item);
            items.insert(items.end(), std::move(item));
        }
    }
    static void ForEach(const void* list, FunctionRef<void(const void*)> visit) {
        // For std::vector<bool> the item is a temporary, so visit must not keep the pointer after
        // it returns.
        for (const Item& item : *static_cast<const T*>(list)) visit(&item);
    }
    static void Clear(void* list) { static_cast<T*>(list)->clear(); }

    static const FieldType& Get() {
        // Not constexpr like the table of an enum, because the item's table may only be made at
        // run time. The 0 stands where an array has its fixed count.
        static const ListType type{BasicType<T>(TypeKind::List), &TypeOf<Item>(), 0, Unordered<T>, Clear, Add, ForEach};
        return type;
    }
};

template <class Item, std::size_t count>
struct TypeTable<std::array<Item, count>> {
    static const FieldType& Get() {
        // An array can't be cleared or grow, so it has no functions for that, and its count is
        // given instead.
        static const ListType type{BasicType<std::array<Item, count>>(TypeKind::List), &TypeOf<Item>(), count};
        return type;
    }
};

template <class T>
requires(MapLike<T> && !ReadsItself<T>) struct TypeTable<T> {
    using Key = typename T::key_type;
    using Item = typename T::mapped_type;

    // A missing key is added with a default item. A key that comes twice leads to the same item
    // both times, so what is read last stays.
    static void* At(void* map, const void* key) { return &(*static_cast<T*>(map))[*static_cast<const Key*>(key)]; }
    static void ForEach(const void* map, FunctionRef<void(const void*, const void*)> visit) {
        for (const auto& [key, item] : *static_cast<const T*>(map)) visit(&key, &item);
    }
    static void Clear(void* map) { static_cast<T*>(map)->clear(); }

    static const FieldType& Get() {
        static const MapType type{BasicType<T>(TypeKind::Map), &TypeOf<Key>(), &TypeOf<Item>(), Unordered<T>, Clear, At, ForEach};
        return type;
    }
};

template <class Item>
struct TypeTable<std::optional<Item>> {
    using T = std::optional<Item>;

    static const void* Content(const void* optional) {
        const T& value = *static_cast<const T*>(optional);
        return value ? &*value : nullptr;
    }
    // Destroys what the optional held and starts from a default Item, so nothing of the old value
    // shows through.
    static void* Emplace(void* optional) { return &static_cast<T*>(optional)->emplace(); }

    static const FieldType& Get() {
        static const OptionalType type{BasicType<T>(TypeKind::Optional), &TypeOf<Item>(), Content, Emplace};
        return type;
    }
};

// What unique_ptr and shared_ptr have in common. Family is the class the pointer is declared with,
// without const, so pointers to const objects can be described too.
template <class T>
PointerType OwningPointerType() {
    using Family = std::remove_const_t<typename T::element_type>;
    static_assert(!std::is_base_of_v<Asset, Family>, "Hold assets with AssetRef<T>.");
    // The second function takes ownership and deletes the object held before. Since a void pointer
    // is cast without adjustment, the object must be given by the address of its Family part,
    // which can differ from the start of the whole object under multiple inheritance.
    return {BasicType<T>(TypeKind::Pointer), &ClassOf<Family>(),
            [](const void* pointer) -> void* { return const_cast<Family*>(static_cast<const T*>(pointer)->get()); },
            [](void* pointer, void* object) { static_cast<T*>(pointer)->reset(static_cast<Family*>(object)); }};
}

template <class Family>
struct TypeTable<std::unique_ptr<Family>> {
    static const FieldType& Get() {
        static const PointerType type = OwningPointerType<std::unique_ptr<Family>>();
        return type;
    }
};

template <class Family>
struct TypeTable<std::shared_ptr<Family>> {
    using T = std::shared_ptr<Family>;

    static PointerType Make() {
        PointerType type = OwningPointerType<T>();
        type.owner = [](const void* pointer) -> std::shared_ptr<const void> { return *static_cast<const T*>(pointer); };
        // The new pointer joins the owner's count while pointing at the Family part of the object.
        // Using reset on an object that already has an owner would start a second count, and the
        // object would be deleted twice.
        type.share = [](void* pointer, const std::shared_ptr<const void>& owner, void* object) {
            *static_cast<T*>(pointer) = T(owner, static_cast<Family*>(object));
        };
        return type;
    }
    static const FieldType& Get() {
        static const PointerType type = Make();
        return type;
    }
};

template <class Target>
struct TypeTable<Ref<Target>> {
    static_assert(!std::is_base_of_v<Asset, Target>, "A Ref wouldn't keep the asset loaded: hold it with AssetRef<T>.");
    using T = Ref<Target>;

    static Object* GetObject(const void* reference) { return static_cast<const T*>(reference)->GetObject(); }
    static bool SetObject(void* reference, Object* object) {
        // Gives null both for a null object and for one of another class. In either case the
        // reference is emptied and the result is false, so the earlier target isn't kept.
        Target* target = dynamic_cast<Target*>(object);
        *static_cast<T*>(reference) = T(target);
        return target != nullptr;
    }

    static const FieldType& Get() {
        static constexpr ReferenceType type{BasicType<T>(TypeKind::Reference), &typeid(Target), GetObject, SetObject};
        return type;
    }
};

template <class Target>
struct TypeTable<AssetRef<Target>> {
    static const FieldType& Get() {
        // ValueWriter looks at the value as an AnyAssetRef whatever the Target is, so the typeid
        // is what tells the table which class of asset belongs here.
        static constexpr AssetType type{AssignedType<AssetRef<Target>>(TypeKind::Asset), &typeid(Target)};
        return type;
    }
};

template <class T>
requires std::is_base_of_v<EventBase, T>
struct TypeTable<T> {
    static const FieldType& Get() {
        // The kind is all there is to say: the listeners are written by the links in JsonOptions.
        static constexpr FieldType type = BasicType<T>(TypeKind::Event);
        return type;
    }
};

}  // namespace tallivar
