#pragma once

#include <memory>
#include <string>

#include "record/storage/ICloudStorageDriver.h"

namespace Orvanta {

// Keeps the offline game's save in a local file, and notices when its remote copy went another way: then the
// player chooses between them.
class CloudStorage {
public:
    enum class LoadResult { loaded, nothing, conflict };

    struct HeaderInfo {
        // The same in all copies of one save.
        std::string uuid;
        std::string time;
        std::string hostname;
    };
    struct Document {
        HeaderInfo header;
        std::string data;
    };

    explicit CloudStorage(const std::string& fileName);

    bool hasLocalData() const;
    // The enciphered save. A conflict stays until `resolve`.
    LoadResult load(std::string& out);
    void resolve(bool useCloud, std::string& out);
    const HeaderInfo& getCloudHeader() const { return m_cloud.header; }
    // Does nothing while there is a conflict. A second copy goes to the extra path, if there is one.
    void save(const std::string& data, bool upload, const std::string& extraPath = "");

    // What is no document has neither header nor data.
    static Document parseDocument(const std::string& bytes);
    static std::string fmtDocument(const Document& document);

private:
    std::string localPath() const;

    std::string m_fileName;
    Document m_local;
    Document m_cloud;
    std::unique_ptr<ICloudStorageDriver> m_driver;
    bool m_hasConflict = false;
};

}  // namespace Orvanta
