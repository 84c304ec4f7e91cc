#pragma once

#include <deque>
#include <functional>
#include <limits>
#include <string>
#include <vector>

#include "core/layout/ChildBinder.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

// A list with a row for each step of an activity. It may fill little by little; finished rows sink to its
// end. It belongs to the window or tab that holds the list.
class StepList {
public:
    struct Pace {
        int rowsAtOnce;
        // Between the later ones; 0 is one a frame.
        float seconds;
    };
    static constexpr Pace kAllAtOnce{std::numeric_limits<int>::max(), 0};
    static constexpr Pace kSlowly{4, 0.3f};

    struct Rows {
        std::function<Widget*(int step)> create;
        std::function<void(Widget& row, int step)> refresh;
        // Empty: no row sinks.
        std::function<bool(int step)> isFinished;
    };

    // The steps below `count` by rising rank; equal ones keep their order.
    static std::vector<int> order(int count, const std::function<int(int step)>& rankOf = nullptr);
    // The "root-layout" of a file, which lets touches through to its list.
    static Widget* loadRow(const std::string& file, const std::vector<ChildBinding>& children);

    void fill(ListView* list, std::vector<int> steps, Pace pace, Rows rows);
    void refreshItems();

private:
    struct Item {
        Widget* row;
        int step;
        bool hasSunk;
    };

    void appendItem();
    bool isFinished(int step) const { return m_rows.isFinished && m_rows.isFinished(step); }

    ListView* m_list = nullptr;
    Rows m_rows;
    std::deque<int> m_waitingSteps;
    std::vector<Item> m_items;
};

}  // namespace Orvanta
