/*
 * Swaps pictures, plays armatures, enters the team raid and builds priced buttons, each as a step
 * that stands alone.
 */
#include "features/companions/CompanionWindows.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/FrontWindow.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "server/functions/WebServersRaids.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

Sprite* replacePicture(Node& holder, const std::string& file) {
    // Done before the load, so the old picture goes even when the new one is missing.
    holder.removeAllChildren();
    Sprite* picture = file.empty() ? nullptr : Sprite::create(file);
    if (!picture) return nullptr;
    holder.addChild(picture);
    return picture;
}

void playEffect(Node& parent, std::initializer_list<const char*> armatures, const std::string& movement) {
    for (const char* name : armatures)
        ChildBinder(&parent).g<Armature*>(name)->getAnimation()->play(movement);
}

void goToTeamRaid(const std::string& from) {
    // The raid is entered and its page logged only once the names have come. `from` is copied, as
    // the answer may come after this call.
    WebServersRaids::getRaidStageNameMap(ifStillHere([from](bool isOk) {
        if (!isOk) return;
        StageGlobalInfoManager::ensure()->enterUIStage("GroupPveStage", UIWorldSceneType::RaidHub, false);
        logEnterTeamRaidPage(from);
    }));
}

ChildBinding pricedButton(const std::string& name, const Price& price, std::function<void()> action) {
    // Price is copied, but its text key and icon are bare pointers that must outlive the binding.
    return [=, labelled = labelledButton(name, price.textKey, price.color, std::move(action))](
               const ChildBinder& children) {
        // The plain button is set up first, then gets its icon and amount; a missing one is passed
        // over.
        labelled(children);
        if (auto* button = children.optional<ButtonWithLabel*>(name))
            button->setImageAndCast(localized(price.textKey), price.icon, std::to_string(price.amount));
    };
}

}  // namespace Orvanta
