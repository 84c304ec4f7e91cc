#pragma once

namespace Orvanta {

struct ResultDic;

// What the driver's battles came to, as a property list that is written whole after each of them.
class ResultLog {
public:
    // A new file, named by the time.
    void openForTape();
    // Goes on where the account's last session ended.
    void openForAccount(const std::string& account, int serverId);

    // Replaces what an earlier play of the entry left.
    void logTapeEntry(const std::string& name, const ResultDic& result);
    // Appends the battle, with the player's growth.
    void _doLog(const ResultDic& result);

    std::string m_logPath;
    ValueMap m_log;

private:
    void write() const;
};

}  // namespace Orvanta
