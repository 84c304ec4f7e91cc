#pragma once

#include <memory>

namespace engine {

class Application;
class View;

// A started game, whose frames our own loop asks for, or an app's. All on one thread.
class ApplicationRun {
public:
    // Makes this the main thread. Without a view the application makes its own.
    explicit ApplicationRun(std::unique_ptr<Application> application, std::unique_ptr<View> view = nullptr);
    ~ApplicationRun();

    bool hasLaunched() const { return m_hasLaunched; }
    // Waits until it is time for a frame, which counts for `frameTime`; 0: for what has passed.
    void runFrame(float frameTime = 0);
    // Lets the game save, and ends the process at once, without waiting for its detached threads.
    [[noreturn]] void end(int status);

private:
    std::unique_ptr<Application> m_application;
    bool m_hasLaunched = false;
    double m_nextFrame = 0;
};

}  // namespace engine
