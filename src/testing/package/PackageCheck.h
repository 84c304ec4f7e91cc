#pragma once

#include <functional>
#include <string>
#include <vector>

// Reads the package files that match a pattern ("*.csb", "data/pets/*.json") with the loader that the game
// uses; what the loader logs is the file's fault. To have more files checked, define one in a source of this
// folder:
//     const PackageCheck kPets("data/pets/*.json", [](const std::string& file) { readPets(file); });
class PackageCheck {
public:
    using Read = std::function<void(const std::string& file)>;

    PackageCheck(std::string pattern, Read read);

    bool matches(const std::string& file) const;
    void read(const std::string& file) const { m_read(file); }
    static const std::vector<const PackageCheck*>& all();

private:
    std::string m_pattern;
    Read m_read;
};
