/*
 * Plays the remote store with a file in the writable directory; the factory here hands out this
 * driver, so a download reads back what was last uploaded.
 */
#include "record/storage/CloudStorageDriver_Null.h"

#include "engine/io/FileUtils.h"

namespace Orvanta {

std::unique_ptr<ICloudStorageDriver> ICloudStorageDriver::NewDriver(const std::string& fileName) {
    return std::make_unique<CloudStorageDriver_Null>(fileName);
}

std::string CloudStorageDriver_Null::download() {
    const FileUtils& files = FileUtils::instance();
    return files.readFile(files.writablePath() + m_fileName);
}

void CloudStorageDriver_Null::uploadAsync(const std::string& document) {
    FileUtils::instance().writeFile(m_fileName, document);
}

}  // namespace Orvanta
