#pragma once

#include "ORBSDK.ContentManagement/catalog/AddressLabelPair.h"
#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"

// Finds single assets in the catalog.
namespace Quorvel::InternalResourcesCatalogManager {

// The first asset that matches the pair. Null if there is none, or for an empty pair.
const ResourceLocation* CollectResourceLocation(const AssetCatalog& catalog, std::type_index type,
                                                const AddressLabelPair& pair);
// If nothing is found, tries the default label, and then the address alone.
const ResourceLocation* CollectResourceLocationWithFallback(const AssetCatalog& catalog, std::type_index type,
                                                            AddressLabelPair pair);

} // namespace Quorvel::InternalResourcesCatalogManager
