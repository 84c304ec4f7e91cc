// Loads what a heavy window needs before it is built, so that it opens without a stall.
#include "core/windows/ModuleUI.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/AsyncLoader.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/TextureCache.h"

namespace Orvanta {

// Goes in steps: `read` collects the file names, `loadPreloadFiles` requests the files, and each
// arrival raises a count that `checkpreloaded` compares with the lists.
void ModuleUI::preLoadAsync(std::function<void()> done) {
    // A call during a running load is dropped together with its `done`.
    if (std::exchange(m_isPreloading, true)) return;
    m_preloadedCallback = std::move(done);
    m_loadedImageCount = m_loadedArmatureCount = 0;
    const auto read = [this] {
        m_preloadFiles = {};
        preparePreload();
        return nullptr;
    };
    // Holds the window while it loads: the local reference in `createAsync` is gone by then.
    AsyncLoader::instance().load(
        read, [window = RefPtr<ModuleUI>(this)](const auto&) { window->loadPreloadFiles(); });
}

void ModuleUI::loadPreloadFiles() {
    // With nothing to load the counts match at once, 0 against 0, and no arrival would ask later.
    // The check then clears the flag, and the next line ends the work here.
    checkpreloaded();
    if (!m_isPreloading) return;
    const RefPtr<ModuleUI> window(this);
    for (const std::string& picture : m_preloadFiles.pictures)
        TextureCache::instance().addImageAsync(picture, [window](Texture*) {
            ++window->m_loadedImageCount;
            window->checkpreloaded();
        });
    for (const std::string& armature : m_preloadFiles.armatures)
        ArmatureDataManager::instance().addFilesAsync({armature}, [window](int, int) {
            ++window->m_loadedArmatureCount;
            window->checkpreloaded();
        });
}

void ModuleUI::checkpreloaded() {
    // With 3 pictures and 1 armature, counts of 3 and 0 still return, while 3 and 1 go on.
    if (m_loadedImageCount < static_cast<int>(m_preloadFiles.pictures.size()) ||
        m_loadedArmatureCount < static_cast<int>(m_preloadFiles.armatures.size()))
        return;
    m_isPreloading = false;
    scheduler().runOnMainThread([window = RefPtr<ModuleUI>(this)] {
        window->afterPreloaded();
        // Built in one frame and shown in the next: both together would be a long one.
        if (const auto done = std::exchange(window->m_preloadedCallback, nullptr))
            scheduler().runOnMainThread([window, done] { done(); });
    });
}

void ModuleUI::scanLayouts(const std::vector<std::string>& files) {
    // Scans into the lists that `preLoadAsync` has just emptied, so a second load doesn't wait for
    // the files of the first.
    for (const std::string& file : files) layout_loader::scan(file, m_preloadFiles);
}

}  // namespace Orvanta
