#include "battle/world/model/loading/PreloadedFiles.h"

#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/model/scenery/EnvObjectTypes.h"
#include "engine/armature/ArmatureData.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/base/StepTimer.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"

namespace Orvanta {
namespace {

using Names = std::set<std::string>;

void addFileToSet(Names& set, const std::string& file) {
    if (!file.empty() && !set.contains(file) && FileUtils::instance().fileExists(file)) set.insert(file);
}

// On the worker.
Names _parseMissPng(const Names& armatureNames) {
    const StepTimer timer("initloadcommonpng");
    Names missing;
    for (const std::string& name : armatureNames) {
        const auto armature = ArmatureDataManager::instance().getData(name);
        if (!armature) continue;
        for (const engine::BoneInfo& bone : armature->bones)
            for (const DisplayData& display : bone.displays)
                if (!SpriteFrameCache::instance().hasFrame(display.pictureName))
                    addFileToSet(missing, display.pictureName);
    }
    return missing;
}

void addWholeFrame(Texture& texture, const std::string& name) {
    SpriteFrameCache::instance().addFrame(SpriteFrame::create(&texture, Rect({}, texture.getContentSize())),
                                          name);
}

}  // namespace

void PreloadedFiles::addPicture(const std::string& file) {
    addFileToSet(pictures, file);
}

void PreloadedFiles::addArmature(const std::string& file, const std::string& armatureName) {
    addFileToSet(armatures, file);
    if (!armatureName.empty() && armatures.contains(file)) armatureNameByFile[file] = armatureName;
}

void PreloadedFiles::addScenery(const WorldConfigInfo& info) {
    const auto addAll = [this](const std::list<EnvParam>& objects) {
        for (const EnvParam& object : objects) {
            const auto type = static_cast<EnvObjectTypes>(object.type);
            if (type == EnvObjectTypes::Sprite) addPicture(object.fileName);
            if (type == EnvObjectTypes::Armature) addArmature(object.armatureConfigFile);
        }
    };
    addAll(info.envObj);
    for (const auto& [file, parts] : info.customParts) addAll(parts);
}

void PreloadedFiles::load() {
    m_job = std::make_shared<Job>(Job{.count = pictures.size() + armatures.size()});
    for (const std::string& picture : pictures)
        TextureCache::instance().addImageAsync(picture, [job = m_job](Texture*) { ++job->done; });
    if (armatures.empty()) return;
    ArmatureDataManager::instance().addFilesAsync({armatures.begin(), armatures.end()},
                                                  [job = m_job](int, int) { ++job->done; });
}

void PreloadedFiles::loadMissingFrames() {
    m_job = std::make_shared<Job>(Job{.isListed = false});
    Names names;
    for (const auto& [file, name] : armatureNameByFile) names.insert(name);

    const auto search = [names] { return std::make_shared<Names>(_parseMissPng(names)); };
    const auto loadFound = [job = m_job, added = m_addedFrames](const AsyncLoader::Result& found) {
        const Names& missing = *std::static_pointer_cast<Names>(found);
        *job = {.count = missing.size()};
        for (const std::string& file : missing)
            TextureCache::instance().addImageAsync(file, [job, added, file](Texture* texture) {
                ++job->done;
                if (!texture) return;
                addWholeFrame(*texture, file);
                added->insert(file);
            });
    };
    AsyncLoader::instance().load(search, loadFound);
}

float PreloadedFiles::getShareLoaded() const {
    return m_job->count == 0 ? 0 : static_cast<float>(m_job->done) / static_cast<float>(m_job->count);
}

void PreloadedFiles::release() {
    for (const std::string& file : armatures) ArmatureDataManager::instance().removeFile(file);
    for (const Names* names : {&pictures, m_addedFrames.get()})
        for (const std::string& name : *names) SpriteFrameCache::instance().removeFrame(name);
    TextureCache::instance().removeUnused();
}

}  // namespace Orvanta
