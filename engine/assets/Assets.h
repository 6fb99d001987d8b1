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

// Loads all assets: The<Assets>().Load<Sprite>("icon/12").
//
// It knows the files of content/, and those that the build makes for the game in baked/. A drawing's address is its path below art/, a
// text's its path without the ending, and that of all others the file name without the ending. Labels are the names of the folders that
// contain the file. Each asset is loaded once and shared, and also loads the assets that it names. A faulty file is logged once, and gives
// null.
class Assets {
public:
    // How much may be read from files in one frame. With a limit in time instead, two runs of a script would differ.
    static constexpr std::size_t bytesPerFrame = 2'000'000;

    Assets();
    ~Assets();

    // The known files. AddRoot adds another folder that is organised like content/. Its files replace those with the same address.
    void AddRoot(const std::filesystem::path& root);
    const Catalogue& Files() const { return catalogue_; }

    // Load a single asset at once. Load logs a missing asset once, TryLoad returns null without a log line. An empty address gives null.
    template <class T>
    AssetRef<T> Load(std::string_view address) {
        return AssetRef<T>::From(Load(typeid(T), address));
    }
    template <class T>
    AssetRef<T> TryLoad(std::string_view address) {
        return AssetRef<T>::From(TryLoad(typeid(T), address));
    }
    // Loads all assets of one kind below a folder, such as "Config" or "art/icon", sorted by path.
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

    // Load assets over the next frames, in the order of the calls. Those that are already loaded are available at once. Find loads all
    // assets that match every key. A key can be a label or an address.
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
    // RenewShare begins a frame: it allows a certain number of bytes to be read. ReadOn continues loading until they are used up.
    void RenewShare() { readBeforeFrame_ = bytesRead_; }
    void ReadOn();

    // Unloads the assets that nobody holds any more. Without this call, assets stay loaded.
    void ReleaseUnused();

    // For code that reads files: logs an error with its file once, as in Complain("props/QuayLamp.json", "what is wrong").
    void Complain(std::string_view file, std::string_view problem);
    const std::vector<std::string>& Complaints() const { return complaints_; }

private:
    Catalogue catalogue_;
    std::map<const AssetFile*, std::shared_ptr<Asset>> loaded_;  // null for a faulty file
    std::deque<std::weak_ptr<AssetLoad::State>> loads_;
    std::size_t bytesRead_ = 0, readBeforeFrame_ = 0;
    std::vector<std::string> complaints_;
};

}  // namespace tallivar
