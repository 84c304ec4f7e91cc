#pragma once

namespace Orvanta {

// For the play-test driver: taps what a guide points at, again and again until the guide ends.
class GuideAutoTap {
public:
    ~GuideAutoTap();

    // The point counts from the screen's top left. It is tapped while the driver plays the tutorial.
    void start(const Vec2& uiPoint);
    void stop();
};

}  // namespace Orvanta
