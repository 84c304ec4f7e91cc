#include "features/activities/titles/TitleMgr.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/windows/CommonAlerts.h"
#include "record/PlayerScoped.h"
#include "record/json/save/JsonArchive.h"
#include "record/types/BattlePoint.h"
#include "server/functions/WebServersCustom.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/SingleRequest.h"

namespace Orvanta {

template <>
std::vector<json::ArchiveField<CriteriaCfg>> json::archiveFields() {
    return {
        {"config_id", &CriteriaCfg::config_id},
        {"type", &CriteriaCfg::type},
        {"cnt_target", &CriteriaCfg::cnt_target},
        {"str_target", &CriteriaCfg::str_target},
        {"title", &CriteriaCfg::title},
        {"desc", &CriteriaCfg::desc},
        {"icon", &CriteriaCfg::icon},
        {"atk", &CriteriaCfg::atk},
        {"def", &CriteriaCfg::def},
        {"hp", &CriteriaCfg::hp},
        {"skill", &CriteriaCfg::skill},
    };
}

namespace {

const PlayerScoped kForget([] { TitleMgr::getInstance()->forgetPlayer(); });

int powerOf(const CharPropsData& props) {
    return calcBattlePoint(props.atk, props.def, props.hp, props.skill);
}

// Nothing changes unless the result has a map of that name.
void read(const Value& result, const char* key, CharPropsData& props) {
    const Value* member = findRecord(result.asMap(), key);
    if (!member || member->kind() != Value::Kind::map) return;
    const auto number = [member](const char* name) {
        const Value* value = findRecord(member->asMap(), name);
        return value ? value->asInt() : 0;
    };
    props = {number("atk"), number("def"), number("hp"), number("skill"), number("power")};
    if (props.power <= 0) props.power = powerOf(props);
}

void addBonuses(CharPropsData& totals, const CriteriaCfg& title) {
    totals.atk = clampedSum(totals.atk, title.atk);
    totals.def = clampedSum(totals.def, title.def);
    totals.hp = clampedSum(totals.hp, title.hp);
    totals.skill = clampedSum(totals.skill, title.skill);
}

BaseAdds addsOf(const CharPropsData& props) {
    return {props.atk, props.def, props.hp, props.skill};
}

bool refuse(const char* textKey) {
    showNotice(localized(textKey));
    return false;
}

}  // namespace

void TitleMgr::loadConfig(const JsonValue& config) {
    m_progresses.clear();
    m_configs.clear();
    if (const JsonValue* table = JsonReader::find(config, "userTitle")) {
        // The archive reads from what it may change.
        JsonDocument copy(rapidjson::kObjectType);
        copy.AddMember("userTitle", JsonValue(*table, copy.GetAllocator()), copy.GetAllocator());
        json::JsonArchive().load_from_key(copy, "userTitle", &m_configs);
    }
    syncProgresses();
}

void TitleMgr::loadRecord(JsonValue& record, JsonAllocator& allocator) {
    titles.clear();
    curTitle.clear();
    if (JsonReader::find(record, "UserTitle")) {
        const auto take = [&](const char* key, auto& field) {
            json::JsonArchive().load_from_key(record["UserTitle"], key, &field, allocator);
        };
        take("titles", titles);
        take("curTitle", curTitle);
        take("atk", m_totalProps.atk);
        take("def", m_totalProps.def);
        take("skill", m_totalProps.skill);
        take("hp", m_totalProps.hp);
    }
    m_totalProps.power = powerOf(m_totalProps);
    syncProgresses();
}

void TitleMgr::forgetPlayer() {
    titles.clear();
    curTitle.clear();
    for (auto& [id, progress] : m_progresses) progress.claimed = false;
    m_totalProps = {};
}

void TitleMgr::syncProgresses() {
    if (m_progresses.empty())
        for (const auto& [name, title] : m_configs)
            m_progresses[title.config_id] = {.cfg = &title, .criteria = &Criteria::forType(title.type)};
    for (const std::string& id : titles)
        if (CriteriaProgress* progress = findRecord(m_progresses, id)) progress->claimed = true;
}

const CriteriaProgress* TitleMgr::GetActivedTitle() const {
    return curTitle.empty() ? nullptr : GetProgress(curTitle);
}

std::string TitleMgr::GetActivedTitleName() const {
    const CriteriaProgress* worn = GetActivedTitle();
    return worn ? worn->cfg->title : "";
}

BaseAdds TitleMgr::GetTotalADD() const {
    // The server's totals hold, when it has told any.
    CharPropsData totals = m_totalProps;
    if (addsOf(totals) == BaseAdds{})
        for (const auto& [id, progress] : m_progresses)
            if (progress.claimed) addBonuses(totals, *progress.cfg);
    return addsOf(totals);
}

bool TitleMgr::hasClaimableTitle() const {
    return std::ranges::any_of(
        m_progresses, [](const auto& entry) { return !entry.second.claimed && entry.second.IsAcheived(); });
}

const CriteriaProgress* TitleMgr::GetProgress(const std::string& titleId) const {
    return findRecord(m_progresses, titleId);
}

bool TitleMgr::asyncActiveTitle(const std::string& titleId) {
    // Of two that are put on, the first one's answer may come last.
    if (DeedQueue::isBusy() || SingleRequest::isUnderWay("userTitleSet")) return false;
    const CriteriaProgress* progress = GetProgress(titleId);
    if (!progress) return refuse("id_title_not_exist");
    if (!progress->claimed) return refuse("id_title_not_claimed");
    request("userTitleSet", titleId, &TitleMgr::wear);
    return true;
}

bool TitleMgr::asyncClaimTitle(const std::string& titleId) {
    if (DeedQueue::isBusy()) return false;
    const CriteriaProgress* progress = GetProgress(titleId);
    if (!progress) return refuse("id_title_not_exist");
    if (progress->claimed) return refuse("id_title_had_claimed");
    if (!progress->IsAcheived()) return refuse("id_title_not_complete");
    request("userTitleClaim", titleId, &TitleMgr::own);
    return true;
}

void TitleMgr::request(const char* function, const std::string& titleId,
                       void (TitleMgr::*onSuccess)(const std::string&)) {
    const auto take = [this, titleId, onSuccess, turn = SingleRequest::begin(function)](bool isOk,
                                                                                        const Value& result) {
        read(result, "user_title", m_totalProps);
        if (isOk) (this->*onSuccess)(titleId);
    };
    WebServersCustom::sendCustomMsg(function, ValueMap{{"id", titleId}}, take, false);
}

void TitleMgr::wear(const std::string& titleId) {
    const std::string former = std::exchange(curTitle, titleId);
    if (!former.empty()) notify(&ITitleObserver::OBS_OnRoleTitleChanged, former);
    notify(&ITitleObserver::OBS_OnRoleTitleChanged, titleId);
}

void TitleMgr::own(const std::string& titleId) {
    titles.push_back(titleId);
    if (CriteriaProgress* progress = findRecord(m_progresses, titleId)) progress->claimed = true;
    notify(&ITitleObserver::OBS_OnRoleTitleChanged, titleId);
}

}  // namespace Orvanta
