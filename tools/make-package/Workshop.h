#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

// Makes files of a folder from recipes, and only those whose recipe is new. The folder's ".gitignore" lists
// what was made, each file below its recipe; a file that has lost its recipe is removed.
class Workshop {
public:
    // What is older than the tools is made again.
    Workshop(std::filesystem::path folder, std::filesystem::file_time_type toolsChanged);

    void make(const std::vector<std::string>& files, const std::string& recipe,
              const std::function<void()>& work);
    // Removes what is left over and writes the list.
    void finish();
    int madeCount() const { return m_madeCount; }

private:
    std::filesystem::path m_folder;
    std::map<std::string, std::string> m_before;
    std::map<std::string, std::string> m_now;
    int m_madeCount = 0;
};
