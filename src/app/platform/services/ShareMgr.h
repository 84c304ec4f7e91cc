#pragma once

#include <string>
#include <vector>

#include "core/base/Observable.h"
#include "record/json/Json.h"

namespace Orvanta {

inline constexpr char SHARE_ID_STAGE[] = "stage";
inline constexpr char SHARE_ID_GACHA[] = "gacha";

// What players may share on an occasion.
struct ShareCfg {
    // The occasion.
    std::string id;
    std::string description;
    std::string picture;
    std::string title;
    std::string url;
};

class IShareObserver : public Observer<IShareObserver> {
public:
    virtual void OBS_onShareResult(int /*code*/) {}
};

// What players can share of their successes. This build doesn't offer it.
class ShareMgr : public Observable<IShareObserver> {
public:
    static ShareMgr* getInstance();

    static bool isEnabled() { return false; }

    void loadCfgFromFile();
    // The server's list, in its configuration or in the player's record, takes the place of the file's.
    void loadOnlineCfg(const JsonValue& config);
    void loadOnlineRecord(const JsonValue& record) { loadOnlineCfg(record); }

    std::vector<ShareCfg> getShareCfgs(const std::string& id) const;

    void shareStage() { share(SHARE_ID_STAGE); }
    void shareGacha() { share(SHARE_ID_GACHA); }
    // One of the occasion's, by chance.
    void share(const std::string& id);
    void share(const std::vector<ShareCfg>& choices);
    void share(const ShareCfg&) {}

    void notifyObservers(int code) { notify(&IShareObserver::OBS_onShareResult, code); }

private:
    void load(const JsonValue& list);
    void loadText(const std::string& text);

    std::vector<ShareCfg> m_cfgs;
};

}  // namespace Orvanta
