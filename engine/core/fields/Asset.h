#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/core/Object.h"

namespace tallivar {

struct AssetFile;

// Something that is made once from a file and shared by all who ask for it: a drawing, a sound, a template.
class Asset : public Object {
public:
    // The file's name without folder and ending, and what the catalogue finds it by. Empty for assets made in code.
    const std::string& Name() const { return name_; }
    const std::string& Address() const { return address_; }
    void SetName(std::string name) { name_ = std::move(name); }

    // Makes the asset from the bytes of its file, and throws if they are no good. Unless overridden, it reads them as JSON into the
    // described fields of its class, which must be registered.
    virtual void Read(const AssetFile& file, std::string bytes);
    // The catalogue is about to go. Assets that may hold each other in a circle let go here.
    virtual void LetGo() {}

private:
    friend class Assets;

    std::string name_;
    std::string address_;
};

// Holds an asset of any kind.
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

// Holds an asset, which stays loaded as long as it has a holder. As a described field it is written as the asset's address.
// "*" and "->" throw on none.
template <class T>
class AssetRef : public AnyAssetRef {
public:
    AssetRef() = default;
    AssetRef(std::nullptr_t) {}
    AssetRef(std::shared_ptr<T> asset) : AnyAssetRef(std::move(asset)) {}

    // None if the asset is of another kind.
    static AssetRef From(const AnyAssetRef& any) { return std::dynamic_pointer_cast<T>(any.Shared()); }

    T* Get() const { return static_cast<T*>(GetAsset()); }
    T& operator*() const { return static_cast<T&>(Present()); }
    T* operator->() const { return &**this; }
};

// How a field finds the asset that a text names; none if there is no such asset. The catalogue fills this in before main.
using AssetFinder = AnyAssetRef (*)(const std::type_info& kind, std::string_view address);
inline AssetFinder assetFinder = nullptr;

}  // namespace tallivar
