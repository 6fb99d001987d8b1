/*
 * Fills an asset's described fields from JSON by default, and throws a logic_error when an empty
 * reference is dereferenced.
 */
#include "engine/core/fields/Asset.h"

#include <stdexcept>

#include "engine/core/fields/JsonFields.h"

namespace tallivar {

void Asset::Read(const AssetFile&, std::string bytes) { FromJson(*this, Json::Parse(bytes)); }

void AnyAssetRef::ThrowAbsent() { throw std::logic_error("An asset is used that isn't there"); }

}  // namespace tallivar
