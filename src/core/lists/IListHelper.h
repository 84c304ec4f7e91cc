#pragma once

namespace Orvanta {

// Fills a long list a little at each step, so that its window opens at once.
class IListHelper : public Ref {
public:
    virtual void update(float dt) = 0;
    virtual void pause() = 0;
    virtual void resume() = 0;
    // Ends it; from then on it doesn't touch its owner's data.
    virtual void clear() = 0;
    virtual bool isEnd() const = 0;

    // All the rest at once.
    void finish() {
        for (resume(); !isEnd();) update(1);
    }
};

}  // namespace Orvanta
