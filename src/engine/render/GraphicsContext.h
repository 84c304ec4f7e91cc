#pragma once

namespace engine {

// The graphics context that something was made in. Phones take it away with all that lies in it; in the next
// one the same names may belong to somebody else.
class GraphicsContext {
public:
    bool isLost() const { return m_number != s_number; }
    static void lose() { ++s_number; }

private:
    inline static unsigned s_number = 0;
    unsigned m_number = s_number;
};

}  // namespace engine
