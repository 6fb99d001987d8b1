/*
 * Answers how far a load has come, and reads its files one after another through the shared
 * Assets.
 */
#include "engine/assets/AssetLoad.h"

#include "engine/assets/Assets.h"

namespace tallivar {

bool AssetLoad::Done() const { return !state_ || state_->Done(); }
// A file that gives null counts as read but adds no result: 3 files read with 2 results is a
// failure, even before the load is done.
bool AssetLoad::Failed() const { return !state_ || state_->results.size() < state_->filesRead; }

float AssetLoad::Progress() const { return Done() ? 1 : static_cast<float>(state_->filesRead) / static_cast<float>(state_->files.size()); }

const AssetLoad& AssetLoad::Wait() const {
    while (!Done()) state_->ReadNext();
    return *this;
}

std::span<const AnyAssetRef> AssetLoad::Results() const {
    if (!state_ || !state_->Done()) return {};
    return state_->results;
}

void AssetLoad::State::ReadNext() {
    if (AnyAssetRef asset = The<Assets>().Load(*files[filesRead++])) results.push_back(std::move(asset));
}

}  // namespace tallivar
