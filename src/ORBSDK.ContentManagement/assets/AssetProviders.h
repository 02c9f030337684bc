#pragma once

#include "Kiln/canvas/SpriteAtlas.h"
#include "Kiln/objects/SceneObject.h"
#include "ORBSDK.ContentManagement/assets/BaseAssetProvider.h"

namespace Quorvel {

using GameObjectAssetProvider = BaseAssetProvider<Kiln::SceneObject>; // loads object templates
using SpriteAtlasProvider = BaseAssetProvider<Kiln::SpriteAtlas>;

} // namespace Quorvel
