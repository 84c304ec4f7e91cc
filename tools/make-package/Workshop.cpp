/*
 * Decides which files to make again by comparing the recipes of the last run with those asked for
 * now. The constructor reads the old list, make() records each file and runs the work when needed,
 * and finish() deletes what no recipe named. So finish() must come after every make(), or files
 * still wanted are lost.
 */
#include "Workshop.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace fs = std::filesystem;

Workshop::Workshop(fs::path folder, fs::file_time_type toolsChanged) : m_folder(std::move(folder)) {
    const fs::path listPath = m_folder / ".gitignore";
    std::error_code error;
    const bool current = fs::last_write_time(listPath, error) > toolsChanged;
    std::ifstream list(listPath);
    std::string recipe;
    for (std::string line; std::getline(list, line);) {
        if (line.starts_with("# ")) recipe = line.substr(2);
        // With an outdated list the names are kept but not their recipes: finish() still needs
        // them to find leftovers.
        if (line.starts_with("/")) m_before[line.substr(1)] = current ? recipe : "";
    }
}

void Workshop::make(const std::vector<std::string>& files, const std::string& recipe,
                    const std::function<void()>& work) {
    for (const std::string& file : files)
        if (!m_now.emplace(file, recipe).second) throw std::runtime_error(file + " is made twice");
    // One missing or changed file is enough to make the whole group again.
    if (std::all_of(files.begin(), files.end(), [&](const std::string& file) {
            const auto before = m_before.find(file);
            return before != m_before.end() && before->second == recipe && fs::exists(m_folder / file);
        }))
        return;
    for (const std::string& file : files) fs::create_directories((m_folder / file).parent_path());
    work();
    ++m_madeCount;
}

void Workshop::finish() {
    for (const auto& [file, recipe] : m_before)
        if (!m_now.contains(file)) fs::remove(m_folder / file);
    std::ofstream list(m_folder / ".gitignore");
    list << "# Made by tools/make-package: each file below the line that it was made from.\n/.gitignore\n";
    for (const auto& [file, recipe] : m_now) list << "# " << recipe << "\n/" << file << '\n';
}
