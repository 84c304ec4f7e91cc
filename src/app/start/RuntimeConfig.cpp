#include "app/start/RuntimeConfig.h"

#include <fstream>

namespace Orvanta {
namespace {

std::unique_ptr<RuntimeConfig> s_instance;

}  // namespace

RuntimeConfig* RuntimeConfig::getInstance() {
    if (!s_instance) {
        s_instance = std::make_unique<RuntimeConfig>();
        s_instance->loadConfig();
    }
    return s_instance.get();
}

void RuntimeConfig::destroy() {
    s_instance.reset();
}

void RuntimeConfig::loadConfig() {
    m_words.clear();
    std::ifstream file("runtimeConfig");
    for (std::string word; file >> word && !word.starts_with("End");) m_words.insert(word);
}

}  // namespace Orvanta
