#pragma once

#include <cstddef>
#include <deque>
#include <filesystem>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/assets/AssetLoad.h"
#include "engine/assets/Catalogue.h"
#include "engine/core/The.h"
#include "engine/core/fields/Asset.h"

namespace tallivar {

// The one place where assets come from: The<Assets>().Load<Sprite>("icon/12").
//
// It knows the files of content/ and baked/. Drawings are addressed by their path below art/, texts by their path without the ending, all
// else by file name without the ending; labels are the names of the folders a file lies in. Each asset is loaded once and shared, and loads
// those that it names. A faulty file is logged once, and gives none.
class Assets {
public:
    static constexpr std::size_t bytesPerFrame = 2'000'000;  // never a fixed time, or two runs would differ

    Assets();
    ~Assets();

    // Which files there are. A further root is laid out like content/, and its files hide those of the same address.
    void AddRoot(const std::filesystem::path& root);
    const Catalogue& Files() const { return catalogue_; }

    // Loading inside the call. Load logs a missing asset once, TryLoad answers none without a word. The empty address is none.
    template <class T>
    AssetRef<T> Load(std::string_view address) {
        return AssetRef<T>::From(Load(typeid(T), address));
    }
    template <class T>
    AssetRef<T> TryLoad(std::string_view address) {
        return AssetRef<T>::From(TryLoad(typeid(T), address));
    }
    // All below a folder of a root, "Config" or "art/icon", in the order of their paths.
    template <class T>
    std::vector<AssetRef<T>> LoadAll(std::string_view folder) {
        std::vector<AssetRef<T>> all;
        for (const AssetFile* file : catalogue_.Below(folder, &typeid(T))) {
            if (AssetRef<T> asset = AssetRef<T>::From(Load(*file))) all.push_back(std::move(asset));
        }
        return all;
    }
    AnyAssetRef Load(const std::type_info& kind, std::string_view address);
    AnyAssetRef TryLoad(const std::type_info& kind, std::string_view address);
    AnyAssetRef Load(const AssetFile& file);

    // Loading over the next frames, in the order of asking. What is loaded already is done at once.
    // Find takes all assets that match every key, labels and address alike.
    AssetLoad Find(std::span<const std::string> keys) { return LoadLater(catalogue_.Matching(keys)); }
    template <class T>
    AssetLoad Find(std::span<const std::string> keys) {
        return LoadLater(catalogue_.Matching(keys, &typeid(T)));
    }
    template <class T>
    AssetLoad LoadLater(std::string_view address) {
        const AssetFile* file = catalogue_.At(typeid(T), address);
        return file ? LoadLater({file}) : AssetLoad();
    }
    AssetLoad LoadLater(std::vector<const AssetFile*> files);
    bool IsLoading() const { return !loads_.empty(); }
    // Each frame has a share of bytes. Reading on uses what is left of it.
    void RenewShare() { readBeforeFrame_ = bytesRead_; }
    void ReadOn();

    // Assets stay loaded until this call, which drops those that have no other holder.
    void ReleaseUnused();

    // Code that reads a file reports its faults here: "props/QuayLamp.json", "what is wrong". Each is logged once.
    void Complain(std::string_view file, std::string_view problem);
    const std::vector<std::string>& Complaints() const { return complaints_; }

private:
    Catalogue catalogue_;
    std::map<const AssetFile*, std::shared_ptr<Asset>> loaded_;  // null for a file that was no good
    std::deque<std::weak_ptr<AssetLoad::State>> loads_;
    std::size_t bytesRead_ = 0, readBeforeFrame_ = 0;
    std::vector<std::string> complaints_;
};

}  // namespace tallivar
