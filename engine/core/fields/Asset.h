#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/core/Object.h"

namespace tallivar {

struct AssetFile;

// Something that is loaded once from a file and shared by all its users: a drawing, a sound, a template.
class Asset : public Object {
public:
    // The file's name without folder and ending, by which the catalogue finds it. Empty for assets made in code.
    const std::string& Name() const { return name_; }
    const std::string& Address() const { return address_; }
    void SetName(std::string name) { name_ = std::move(name); }

    // Fills the asset from its file's bytes, and throws if they are invalid. By default, reads them as JSON into the described fields of
    // its class, which must be registered.
    virtual void Read(const AssetFile& file, std::string bytes);
    // Called before the catalogue is destroyed. Assets that may refer to each other in a cycle release those references here.
    virtual void LetGo() {}

private:
    friend class Assets;

    std::string name_;
    std::string address_;
};

// Holds an asset of any kind, which stays loaded meanwhile.
class AnyAssetRef {
public:
    AnyAssetRef() = default;
    explicit AnyAssetRef(std::shared_ptr<Asset> asset) : asset_(std::move(asset)) {}

    explicit operator bool() const { return asset_ != nullptr; }
    bool operator==(const AnyAssetRef&) const = default;
    Asset* GetAsset() const { return asset_.get(); }
    const std::shared_ptr<Asset>& Shared() const { return asset_; }

protected:
    Asset& Present() const {
        if (!asset_) ThrowAbsent();
        return *asset_;
    }

private:
    [[noreturn]] static void ThrowAbsent();

    std::shared_ptr<Asset> asset_;
};

// Holds an asset, which stays loaded as long as somebody holds it. In files, a field of this type is the asset's address. The operators
// throw if there is no asset.
template <class T>
class AssetRef : public AnyAssetRef {
public:
    AssetRef() = default;
    AssetRef(std::nullptr_t) {}
    AssetRef(std::shared_ptr<T> asset) : AnyAssetRef(std::move(asset)) {}

    // Converts a holder of any asset to one of this kind. The result is null if the asset is of another kind.
    static AssetRef From(const AnyAssetRef& any) { return std::dynamic_pointer_cast<T>(any.Shared()); }

    T* Get() const { return static_cast<T*>(GetAsset()); }
    T& operator*() const { return static_cast<T&>(Present()); }
    T* operator->() const { return &**this; }
};

// Finds the asset for the address in a field's text, or null. Set by the catalogue before main.
using AssetFinder = AnyAssetRef (*)(const std::type_info& kind, std::string_view address);
inline AssetFinder assetFinder = nullptr;

}  // namespace tallivar
