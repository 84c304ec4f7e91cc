#pragma once

#include <vector>

namespace engine {

class Ref;

// References that are given up at the end of the turn, so that an object can let go of itself.
class ReleasePool {
public:
    static ReleasePool& instance();

    // Takes over one reference.
    void add(Ref* object) { m_objects.push_back(object); }
    // Releases until nothing is left, also what a destructor adds meanwhile.
    void drain();

private:
    std::vector<Ref*> m_objects;
    std::vector<Ref*> m_releasing;
};

}  // namespace engine
