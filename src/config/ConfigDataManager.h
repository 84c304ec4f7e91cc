#pragma once

#include <rapidjson/fwd.h>

#include <functional>
#include <string>

#include "config/AIDataTable.h"
#include "config/AppearanceTables.h"
#include "config/EffectTables.h"
#include "config/EntityTables.h"
#include "config/EquipTables.h"
#include "config/FeatureTables.h"
#include "config/ItemTables.h"
#include "config/ParameterTables.h"
#include "config/PolicyTables.h"
#include "config/RewardTables.h"
#include "config/ShopTables.h"
#include "config/TextTables.h"
#include "core/Singleton.h"

namespace Orvanta {

// The one door to the game's tables; each of its bases holds those of one concern. The preload thread fills
// them once, then they belong to the main thread.
class ConfigDataManager : public Singleton<ConfigDataManager>,
                          public AIDataTable,
                          public AppearanceTables,
                          public EffectTables,
                          public EntityTables,
                          public EquipTables,
                          public FeatureTables,
                          public ItemTables,
                          public ParameterTables,
                          public PolicyTables,
                          public RewardTables,
                          public ShopTables,
                          public TextTables {
public:
    // Loads every table in its order. The progress function, if any, receives increments.
    void init(const std::function<void(float)>& progress);

    // Leaves the document null when the file is missing or malformed.
    static void getJsonFromFile(const std::string& path, rapidjson::Document& document);
};

}  // namespace Orvanta
