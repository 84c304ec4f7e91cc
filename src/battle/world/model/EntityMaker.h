// Makes the entities that maps, scripts and the server's records describe, fitted to a world but not yet in
// it. Each is null when its record or armature is missing.
#pragma once

namespace Orvanta {

class BaseWorld;
class EntityObject;
struct AddEntityParam;
struct OfflineOppEntData;

EntityObject* makeMapEntity(const BaseWorld& world, const AddEntityParam& param);
EntityObject* makeArenaOpponent(const BaseWorld& world, const OfflineOppEntData* data, float x);
EntityObject* makeRaidTeammate(const BaseWorld& world, const OfflineOppEntData* data);

}  // namespace Orvanta
