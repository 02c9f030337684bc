#pragma once

#include "ORBSDK.ContentManagement/catalog/AddressLabelPair.h"
#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"

// Finds single assets in the catalog.
namespace Quorvel::InternalResourcesCatalogManager {

// The first asset that has what the pair names. Null when there is none, and for an empty pair.
const ResourceLocation* CollectResourceLocation(const AssetCatalog& catalog, std::type_index type,
                                                const AddressLabelPair& pair);
// Looks on under the default label, and then by the address alone.
const ResourceLocation* CollectResourceLocationWithFallback(const AssetCatalog& catalog, std::type_index type,
                                                            AddressLabelPair pair);

} // namespace Quorvel::InternalResourcesCatalogManager
