#pragma once

#include <algorithm>
#include <functional>

#include "core/lists/IListHelper.h"

namespace Orvanta {

// Makes a cell for each element of its owner's vector V, one a step or at a slower pace. The vector must
// stay as it is until the filler has ended or was cleared.
template <class V>
class ListHelperT : public IListHelper {
public:
    using Element = typename V::value_type;
    using CreateFunc = std::function<Node*(const Element& element, int position)>;
    using AddFunc = std::function<void(Node* cell, int position)>;
    using CompareFunc = std::function<bool(const Element&, const Element&)>;

    // `createFunc` makes a cell, `addFunc` puts it into the list. With `compareFunc` the vector is sorted
    // first.
    static ListHelperT* create(V* data, CreateFunc createFunc, AddFunc addFunc = nullptr,
                               CompareFunc compareFunc = nullptr) {
        return createObject<ListHelperT>(data, std::move(createFunc), std::move(addFunc), compareFunc);
    }

    bool init(V* data, CreateFunc createFunc, AddFunc addFunc, const CompareFunc& compareFunc) {
        m_data = data;
        m_createFunc = std::move(createFunc);
        m_addFunc = std::move(addFunc);
        if (data && compareFunc) std::sort(data->begin(), data->end(), compareFunc);
        return true;
    }

    // Seconds before the first cell.
    void setDelay(float seconds) { m_delay = seconds; }
    // Seconds before each cell, the first included.
    void setInterval(float seconds) { m_interval = m_countdown = seconds; }

    void update(float dt) override {
        if (m_isPaused || isEnd()) return;
        const float step = dt > 0 ? dt : 0.1f;
        if (m_delay > 0) {
            m_delay -= step;
            return;
        }
        m_countdown -= step;
        if (m_countdown > 0) return;
        m_countdown = m_interval;
        buildCell();
    }

    void pause() override { m_isPaused = true; }
    void resume() override { m_isPaused = false; }
    void clear() override { m_data = nullptr; }
    bool isEnd() const override { return !m_data || m_index >= static_cast<int>(m_data->size()); }

private:
    // The functions may clear the filler.
    void buildCell() {
        if (!m_createFunc) return;
        const RefPtr<ListHelperT> held(this);
        const int position = m_index++;
        const RefPtr<Node> cell = m_createFunc((*m_data)[position], position);
        if (cell && m_addFunc) m_addFunc(cell, position);
        if (isEnd()) clear();  // the owner may drop its vector from now on
    }

    V* m_data = nullptr;
    CreateFunc m_createFunc;
    AddFunc m_addFunc;
    float m_delay = -1;
    float m_interval = -1;
    float m_countdown = -1;
    int m_index = 0;
    bool m_isPaused = false;
};

}  // namespace Orvanta
