#pragma once

#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "record/types/OperInfo.h"

namespace Orvanta {

struct FormerIds;
class OctetsStream;
class ReplyObject;
class RequestBody;

// Owns the changes that the game has made at once, such as a ring that was put on, until the server has them.
// `ChangeRules` has what is special about each kind.
class WaitingChanges : public Singleton<WaitingChanges> {
public:
    using List = std::vector<OperInfo>;

    // Oldest first.
    const List& list() const { return m_changes; }
    // `CacheWebserversData` keeps a change and writes the file with it.
    void addUnsaved(const std::string& kind, const std::string& body);
    // Takes the place of a waiting one of its kind.
    void replaceUnsaved(const std::string& kind, const std::string& body);
    // The server has heard of it otherwise.
    void remove(const std::string& kind, const std::string& body);
    void clear() { m_changes.clear(); }

    // For a request to carry, which then tells of its outcome by one of the next two. What says its final
    // value waits on until the server has it.
    List take();
    void settle(const List& delivered);
    void noteUndelivered(const List& sent, OperInfo::Way way);
    // A login carries no others: the rest has to see the record first.
    List listForLogin() const;

    bool isAnyUnpaid() const;
    // The server never accepts them: its record holds.
    void giveUpUnpaid();

    // The server has numbered otherwise what the game had numbered by itself.
    void renumber(const FormerIds& former);
    // The game has just taken a record: all that still fits is done again there.
    void repeat();
    // The same for bought levels, once the tables are there.
    void repeatLevels();

    // The player's file, which begins with those that still have to go out.
    void load(OctetsStream& changes, const ReplyObject& rest);
    void save(OctetsStream& changes, RequestBody& rest) const;

private:
    void forgetEarlierDays();

    List m_changes;
    int m_lastNumber = 0;
    // Bought levels aren't repeated there yet.
    bool m_isRecordNew = false;
};

}  // namespace Orvanta
