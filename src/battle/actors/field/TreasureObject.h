#pragma once

namespace Orvanta {

class EnvObject;
struct TreasurePutInfo;

// Makes treasure boxes: scenery that breaks, opens and drops.
class TreasureObject {
public:
    // Null unless the entry's scenery is an armature or particles.
    static EnvObject* createTreasureObject(const TreasurePutInfo* info);
};

}  // namespace Orvanta
