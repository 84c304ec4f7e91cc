// The attributes of maps, logic files and spawn groups. Their defaults are not those of fresh records.
#pragma once

#include "battle/world/files/WorldConfigInfo.h"
#include "config/reading/Fields.h"

namespace Orvanta {

extern const Fields<WorldConfigInfo> kMapFields;
extern const Fields<WorldConfigInfo> kMapWeatherFields;
extern const Fields<LayerParam> kLayerFields;
extern const Fields<LandPoint> kLandPointFields;
extern const Fields<EnvParam> kEnvFields;
extern const Fields<FZParam> kSignFields;
extern const Fields<AddEntityParam> kEntityFields;
extern const Fields<EntityEnterWorldParam> kEntranceFields;
extern const Fields<EntityMapAIParam> kMapAIFields;

// "posX", "posY", "width" and "height".
Rect readRect(const TiXmlElement& element);

}  // namespace Orvanta
