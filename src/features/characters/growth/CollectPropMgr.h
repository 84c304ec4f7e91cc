#pragma once

#include <map>
#include <string>

#include "record/json/Json.h"
#include "record/types/CharPropsData.h"

namespace Orvanta {

// What owning one entity adds to every character.
struct CollectPropCfg {
    const std::string& getId() const { return Id; }
    // 1 outside the star levels 1 to 5.
    float getWeight(int starLevel) const;
    CharPropsData calcProps(int starLevel) const;

    std::string Id;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    int power = 0;
    float char_star1 = 0;
    float char_star2 = 0;
    float char_star3 = 0;
    float char_star4 = 0;
    float char_star5 = 0;
};

// The bonus for collected characters, aids and formation entities.
class CollectPropMgr {
public:
    static CollectPropMgr* getInstance();

    // Each adds or replaces the entries that it names.
    void loadConfigFromFile(const std::string& path = "data/object/characterGet.json");
    void loadConfig(const JsonValue& config, const char* key);
    void loadOnlineConfig(const JsonValue& config) { loadConfig(config, "characterGetList"); }
    void loadConfigListValue(const JsonValue& entries);

    // All zero for an unknown id.
    const CollectPropCfg& getCfg(const std::string& infoId) const;
    CharPropsData calcProps(const std::string& infoId, int starLevel) const;

private:
    std::map<std::string, CollectPropCfg> m_entries;
};

}  // namespace Orvanta
