#include "app/platform/services/ShareMgr.h"

#include <rapidjson/document.h>

#include "config/reading/Fields.h"
#include "core/base/RandomIndex.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

const Fields<ShareCfg> kFields{
    {"id", &ShareCfg::id},           {"description", &ShareCfg::description},
    {"picture", &ShareCfg::picture}, {"title", &ShareCfg::title},
    {"url", &ShareCfg::url},
};

}  // namespace

ShareMgr* ShareMgr::getInstance() {
    static ShareMgr instance;
    return &instance;
}

void ShareMgr::loadCfgFromFile() {
    loadText(FileUtils::instance().readFile("data/share/share.json"));
}

void ShareMgr::loadOnlineCfg(const JsonValue& config) {
    if (!config.IsObject()) return;
    const auto list = config.FindMember("shareInfo");
    if (list == config.MemberEnd()) return;
    if (list->value.IsArray()) load(list->value);
    if (list->value.IsString()) loadText(list->value.GetString());
}

void ShareMgr::loadText(const std::string& text) {
    JsonDocument document;
    parseJson(text, document);
    load(document);
}

void ShareMgr::load(const JsonValue& list) {
    m_cfgs.clear();
    if (!list.IsArray()) return;
    for (const JsonValue& entry : list.GetArray()) {
        if (entry.IsObject()) kFields.read(entry, m_cfgs.emplace_back());
    }
}

std::vector<ShareCfg> ShareMgr::getShareCfgs(const std::string& id) const {
    std::vector<ShareCfg> found;
    std::copy_if(m_cfgs.begin(), m_cfgs.end(), std::back_inserter(found),
                 [&](const ShareCfg& cfg) { return cfg.id == id; });
    return found;
}

void ShareMgr::share(const std::string& id) {
    share(getShareCfgs(id));
}

void ShareMgr::share(const std::vector<ShareCfg>& choices) {
    if (!choices.empty()) share(choices[randomIndex(choices.size())]);
}

}  // namespace Orvanta
