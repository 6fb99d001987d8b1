// Each folder registers its kinds of assets in a source file:
//
//     REGISTER_ASSET(Sprite, .folder = "art", .endings = {".sprite"}, .addressing = Addressing::ByPath, .addressEnding = ".png");
//     REGISTER_ASSET(Material, .folder = "materials");
//
// The class derives from Asset. It is created by its default constructor and then gets the file's bytes: see Asset::Read.
#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

enum class Addressing {
    ByName,  // an asset's address is its file's name without the ending, which is unique within the kind
    ByPath,  // an asset's address is its file's path below the kind's folder, without the ending
};

struct AssetKind {
    // The folder below which all files of this kind are, as a path in content/. If the folders of two kinds contain a file, it belongs to
    // the deeper one.
    std::string_view folder;
    std::vector<std::string_view> endings = {".json"};
    Addressing addressing = Addressing::ByName;
    std::string_view addressEnding;  // an ending such as ".png" that belongs to each address, but may be left out when loading

    const std::type_info* id = nullptr;
    std::shared_ptr<Asset> (*make)() = nullptr;

    static std::span<const AssetKind> All();
    static bool Register(AssetKind kind);
};

template <class T>
bool RegisterAssetKind(AssetKind kind) {
    kind.id = &typeid(T);
    kind.make = []() -> std::shared_ptr<Asset> { return std::make_shared<T>(); };
    return RegisterClass<T>() && AssetKind::Register(std::move(kind));
}

}  // namespace tallivar

#define REGISTER_ASSET(Class, ...) \
    [[maybe_unused]] static const bool REGISTER_NAME_(__COUNTER__) = ::tallivar::RegisterAssetKind<Class>({__VA_ARGS__})
