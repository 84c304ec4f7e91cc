#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/platform/View.h"

namespace engine {

// The program's entry into the game. The game subclasses it; its destructor may still save files.
class Application {
public:
    virtual ~Application() = default;

    virtual ContextAttributes contextAttributes() const { return {}; }
    // Makes the view and the first scene; false ends the program.
    virtual bool onLaunch() = 0;
    virtual void onBackground() {}
    virtual void onForeground() {}
};

struct RunOptions {
    View::Kind view = View::Kind::window;
    std::string packagePath = "package";
    std::string writablePath;  // empty: the player's own folder for programs of this name
    std::string name = "game";
    std::string title;    // of the window; empty: the application makes its own view
    std::string logFile;  // in the writable directory; empty: standard error
    float frameTime = 0;  // what each frame counts for; 0: the time that has passed
    double seconds = 0;   // 0: until the game ends
    struct Shot {
        std::string file;
        double at;
    };
    std::vector<Shot> shots;
    struct Tap {
        Vec2 uiPoint;
        double at;
    };
    std::vector<Tap> taps;

    // Reads --headless, --seconds N, --shot FILE@SECONDS, --tap X,Y@SECONDS, --package DIR, --writable DIR;
    // false, with a message on standard error, when one is unreadable.
    bool parse(int argc, char** argv);
    // Tells the files' system where they are, and begins the log. False when nothing can be written there.
    bool openFolders();
};

// Runs frames until the end, then destroys the application and ends the process at once, without waiting
// for the game's detached threads.
[[noreturn]] void runApplication(std::unique_ptr<Application> application, const RunOptions& options);

// The view kind that the running program asked for.
View::Kind wantedViewKind();

}  // namespace engine
