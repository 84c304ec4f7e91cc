#pragma once

#include <string>
#include <unordered_set>

namespace Orvanta {

// The words of the file "runtimeConfig" in the process's own directory, up to one that begins with "End".
class RuntimeConfig {
public:
    static RuntimeConfig* getInstance();
    // The next use reads the file again.
    static void destroy();

    void loadConfig();
    bool hasKey(const std::string& word) const { return m_words.contains(word); }

private:
    std::unordered_set<std::string> m_words;
};

}  // namespace Orvanta
