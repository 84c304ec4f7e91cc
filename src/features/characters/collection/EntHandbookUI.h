#pragma once

#include <functional>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"
#include "features/characters/BaseAdds.h"

namespace Orvanta {

// The collection of characters, aids and formation entities.
class EntHandbookUI : public ModuleUI, public Singleton<EntHandbookUI>, public GuideHelper {
public:
    EntHandbookUI();
    // What everyone whom the player owns adds together.
    static BaseAdds calTotalHaveAdd();
    // Calls back when what it shows is loaded; -1 and no id show all.
    void showAsync(const std::function<void(EntHandbookUI*)>& ready, int roleType, const std::string& roleId);
};

}  // namespace Orvanta
