/*
 * Turns catalogue entries into shared assets, either at once or spread over frames. Both ways end
 * in the Load that takes a file, which looks in loaded_ before it reads. LoadLater queues weak
 * pointers to states that the callers own, and ReadOn works through this queue in each Reading
 * step. Files that are loaded directly count towards the frame's bytes as well.
 */
#include "engine/assets/Assets.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/Folders.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/core/time/Frame.h"

namespace tallivar {
namespace {

AnyAssetRef FindForField(const std::type_info& kind, std::string_view address) { return The<Assets>().TryLoad(kind, address); }

// The assignment inside the initialiser is what matters: it installs the finder while static
// variables are set up.
[[maybe_unused]] const AssetFinder fieldsFindAssets = assetFinder = FindForField;

}  // namespace

FILL_PLACE(Reading, [] {
    if (Assets* assets = TheIfAny<Assets>()) {
        // This has to come before ReadOn. Otherwise the bytes of earlier frames would still count,
        // and the queue would soon stop for good.
        assets->RenewShare();
        assets->ReadOn();
    }
});

Assets::Assets() {
    AddRoot(ContentFolder());
    AddRoot(BakedFolder());
}

Assets::~Assets() {
    for (const auto& [file, asset] : loaded_) {
        if (asset) asset->LetGo();
    }
}

void Assets::AddRoot(const std::filesystem::path& root) {
    for (const auto& [file, first] : catalogue_.AddRoot(root)) Complain(file, "has the same name as " + first);
}

AnyAssetRef Assets::Load(const std::type_info& kind, std::string_view address) {
    const bool mayBeMissing = address.empty() || kind == typeid(TextAsset);
    if (!mayBeMissing && !catalogue_.At(kind, address)) Log::ErrorOnce("There is no {0} \"{1}\"", NameOf(kind), address);
    return TryLoad(kind, address);
}

AnyAssetRef Assets::TryLoad(const std::type_info& kind, std::string_view address) {
    const AssetFile* file = catalogue_.At(kind, address);
    return file ? Load(*file) : AnyAssetRef();
}

// The asset is stored before it is read, because assets that it names may name it in turn.
AnyAssetRef Assets::Load(const AssetFile& file) {
    if (const auto known = loaded_.find(&file); known != loaded_.end()) return AnyAssetRef(known->second);

    const std::shared_ptr<Asset> asset = loaded_[&file] = file.kind->make();
    asset->name_ = file.name;
    asset->address_ = file.address;
    bytesRead_ += file.size;
    try {
        asset->Read(file, file.ReadBytes());
        return AnyAssetRef(asset);
    } catch (const std::exception& error) {
        Complain(file.pathInRoot, error.what());
        // The null entry stays, so later calls return null without reading the file again.
        loaded_[&file] = nullptr;
        return {};
    }
}

AssetLoad Assets::LoadLater(std::vector<const AssetFile*> files) {
    AssetLoad load;
    if (files.empty()) return load;
    // Faulty files count as there too, since their null entry is in loaded_. Wait then only
    // collects what is known.
    const bool allThere = std::ranges::all_of(files, [&](const AssetFile* file) { return loaded_.contains(file); });
    load.state_ = std::make_shared<AssetLoad::State>(AssetLoad::State{std::move(files)});
    if (allThere) {
        load.Wait();
    } else {
        loads_.push_back(load.state_);
    }
    return load;
}

void Assets::ReadOn() {
    while (!loads_.empty()) {
        const std::shared_ptr<AssetLoad::State> load = loads_.front().lock();
        // A load is over early if all its holders released it, or if Wait has finished it.
        if (!load || load->Done()) {
            loads_.pop_front();
            continue;
        }
        const std::size_t spent = bytesRead_ - readBeforeFrame_;
        // With 1,500,000 bytes spent, a file of 600,000 waits for the next frame. If nothing is
        // spent yet, a file of any size is read, or one above the limit would block the queue.
        if (spent > 0 && spent + load->files[load->filesRead]->size > bytesPerFrame) return;
        load->ReadNext();
    }
}

// Repeated, because an unloaded asset may have held others.
void Assets::ReleaseUnused() {
    // A count of 1 means that only loaded_ holds the asset. Null entries have a count of 0 and
    // remain.
    const auto unused = [](const auto& entry) { return entry.second.use_count() == 1; };
    while (std::erase_if(loaded_, unused) > 0) continue;
}

void Assets::Complain(std::string_view file, std::string_view problem) {
    std::string line = Format("{0}: {1}", file, problem);
    if (std::ranges::count(complaints_, line) > 0) return;
    Log::Write(LogLevel::Error, line);
    complaints_.push_back(std::move(line));
}

}  // namespace tallivar
