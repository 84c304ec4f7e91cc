#pragma once

#include <rapidjson/fwd.h>

#include <functional>
#include <string>

#include "config/tables/AIDataTable.h"
#include "config/tables/AppearanceTables.h"
#include "config/tables/EffectTables.h"
#include "config/tables/EntityTables.h"
#include "config/tables/EquipTables.h"
#include "config/tables/FeatureTables.h"
#include "config/tables/ItemTables.h"
#include "config/tables/ParameterTables.h"
#include "config/tables/PolicyTables.h"
#include "config/tables/RewardTables.h"
#include "config/tables/ShopTables.h"
#include "config/tables/TextTables.h"
#include "core/base/Singleton.h"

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
    ConfigDataManager();
    ~ConfigDataManager() override;

    // Loads every table in its order. The progress function, if any, receives increments.
    void init(const std::function<void(float)>& progress);

    // Leaves the document null when the file is missing or malformed.
    static void getJsonFromFile(const std::string& path, rapidjson::Document& document);
};

}  // namespace Orvanta
