#pragma once

#include <rapidjson/fwd.h>

#include "config/records/EntityRecords.h"

class TiXmlElement;

namespace Orvanta {

// The two entity files share their elements but for a few names and defaults.
enum class EntityFile { characters, npcs };

// Reads what characters and NPCs share from an entity's element.
void readBaseEntity(const TiXmlElement& element, EntityFile file, BaseEntityInfo& info);

// The server changes an entity's numbers, those that it names. An entity without an id is new: it gets its
// skills, too, and no number that it wasn't given.
void readOnlineEntity(const rapidjson::Value& object, BaseEntityInfo& info);

}  // namespace Orvanta
