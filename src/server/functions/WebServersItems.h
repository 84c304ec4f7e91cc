#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Value.h"
#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

// Items, equipment and the forge.
class WebServersItems : public ReturnCodes {
public:
    static void useSPAddItem(const std::string& itemId, int count, const CodeDone<int, int>& done);
    static void useExpAddItem(const std::string& itemId, int charInstanceId, int count,
                              const CodeDone<int, int, int>& done);
    static void useExpAddItemEx(const std::map<std::string, int>& items, int charInstanceId,
                                const Done<const ValueMap&>& done);
    static void useTLItem(const std::string& itemId, int count,
                          const CodeDone<int, const std::string&, float, int>& done);
    // The total price.
    static void sellItem(const std::string& itemId, int count, const CodeDone<int>& done);
    static void sellEquip(int equipInstanceId, const CodeDone<int>& done);
    static void sellMaterial(const std::string& materialId, int count, const CodeDone<int>& done);
    static void sellFragment(const std::string& fragmentId, int count, const CodeDone<int>& done);
    // The smith, then time, state and consumption.
    static void getForgeState(const CodeDone<const std::string&, int, int, int>& done);
    static void startForge(const std::string& forgeEntId, int heat, int equipType, int jobType,
                           const std::vector<std::string>& materials, int qualityBonus, float costBonus,
                           bool isFirstForge, const CodeDone<const std::string&, int, int, int>& done);
    static void getForgeResult(const CodeDone<const std::string&, int>& done);
    static void cancelForge(const CodeDone<>& done);
    static void equipBreakdown(int equipInstanceId, const std::vector<std::string>& materials,
                               const Done<const std::map<std::string, int>&>& done);
    static void reinForceEquip(const std::map<std::string, int>& materials, int equipInstanceId,
                               const CodeDone<>& done);
};

}  // namespace Orvanta
