#include "town/hub/WindowPictures.h"

#include "engine/armature/ArmatureDataManager.h"
#include "engine/io/AsyncLoader.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Node.h"

namespace Orvanta {
namespace {

constexpr const char* kLayouts[] = {
    "UI/FuncMenuLayerRes/EquipUI/UpgradeSkillLayer.csb",
    "UI/SkillUI/SkillInfoNode.csb",
    "UI/Soul/SoulMainLayer.csb",
    "UI/ShenqiUI/shenqiManagerLayer.csb",
    "UI/PackLayerRes/BagLayer.csb",
    "UI/PetUI/PetManagerLayer.csb",
    "UI/AchievementUI/AchievementLayer.csb",
};

// What code puts into most windows.
constexpr const char* kPictures[] = {
    "CoverUI/UI_Button1.png",  "UI/Common/close.png",     "UI/Common/UI_Star.png",
    "UI/Common/Framebg1.png",  "UI/Common/Framebg2.png",  "UI/Common/Framebg3.png",
    "UI/Common/Framebg4.png",  "UI/Common/UI_Frame1.png", "UI/Common/UI_Frame2.png",
    "UI/Common/UI_Frame3.png", "UI/Common/UI_Frame4.png",
};

// One after the other: what loads for a window or scene meanwhile waits for one of them at most.
void loadNext(const RefPtr<Node>& page, std::size_t index) {
    if (index == std::size(kLayouts) || !page->isRunning()) return;
    const auto scan = [index] {
        const auto files = std::make_shared<LayoutFilesInfo>();
        layout_loader::scan(kLayouts[index], *files);
        return files;
    };
    AsyncLoader::instance().load(scan, [page, index](const AsyncLoader::Result& result) {
        const auto& files = *std::static_pointer_cast<LayoutFilesInfo>(result);
        for (const std::string& picture : files.pictures)
            TextureCache::instance().addImageAsync(picture, nullptr);
        ArmatureDataManager::instance().addFilesAsync({files.armatures.begin(), files.armatures.end()},
                                                      nullptr);
        loadNext(page, index + 1);
    });
}

}  // namespace

void preloadWindowPictures(Node& page) {
    for (const char* picture : kPictures) TextureCache::instance().addImageAsync(picture, nullptr);
    loadNext(RefPtr(&page), 0);
}

}  // namespace Orvanta
