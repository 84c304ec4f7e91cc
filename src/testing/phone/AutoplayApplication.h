#pragma once

#include "engine/platform/Application.h"
#include "testing/phone/AutoplayPictures.h"
#include "testing/phone/AutoplayRun.h"

namespace Orvanta {

// The game, left to the play-test driver. The program ends with the run, and with an error unless that is
// done.
class AutoplayApplication : public Application {
public:
    AutoplayApplication(AutoplayRun::Plan plan, const std::string& pictureFolder);
    ~AutoplayApplication() override;

    bool onLaunch() override;

private:
    void update(float dt);

    std::unique_ptr<Application> m_game;
    AutoplayRun::Plan m_plan;
    std::optional<AutoplayRun> m_run;
    AutoplayRun::State m_state = AutoplayRun::State::playing;
    AutoplayPictures m_pictures;
};

}  // namespace Orvanta
