#pragma once

#include <string>
#include <vector>

#include "core/lists/ListHelperT.h"
#include "engine/base/RefVector.h"
#include "features/activities/missions/MissionRow.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

// The rows of a list of missions, made a few at a time and used again: first what can be claimed, then the
// others by their progress, last what is claimed.
class MissionList {
public:
    MissionList(ListView& view, std::string rowFile) : m_view(view), m_rowFile(std::move(rowFile)) {}
    MissionList(const MissionList&) = delete;
    virtual ~MissionList() { stopFilling(); }

    static bool goesBefore(const Mission* a, const Mission* b);

    ListView& getView() const { return m_view; }
    // The row in one of the view's items; null beyond them.
    MissionRow* getRow(int index) const;
    // `refresh` gives it new rows. It stays where the player has scrolled it to.
    void refreshInPlace(const std::function<void()>& refresh);
    // Sideways, by whole rows.
    void jumpByRows(float steps);

protected:
    using Filler = ListHelperT<std::vector<MissionKey>>;

    // Null for one that is gone.
    virtual Mission* findMission(const MissionKey& key) const = 0;
    // Gives a row that shows the mission its callbacks.
    virtual void prepareRow(MissionRow& row, Mission& mission) = 0;

    // In the place of all rows. The filler makes one in each frame unless it is told otherwise.
    Filler& refill(std::vector<Mission*> missions);
    // After a claim: its row goes to the end.
    void sink(const MissionKey& key);
    void insertAboveUnfinished(const MissionKey& key);

private:
    void addRow(const MissionKey& key, int index);
    void keepRow(int index);
    int placeAboveSunkRows() const;
    void stopFilling();

    ListView& m_view;
    const std::string m_rowFile;
    std::vector<MissionKey> m_missions;
    RefPtr<Filler> m_listFiller;
    RefVector<MissionRow> m_rowPool;
    int m_claimedSinceRefresh = 0;
};

}  // namespace Orvanta
