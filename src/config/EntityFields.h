#pragma once

#include "config/EntityRecords.h"

class TiXmlElement;

namespace Orvanta {

// The two entity files share their elements but for a few names and defaults.
enum class EntityFile { characters, npcs };

// Reads what characters and NPCs share from an entity's element.
void readBaseEntity(const TiXmlElement& element, EntityFile file, BaseEntityInfo& info);

}  // namespace Orvanta
