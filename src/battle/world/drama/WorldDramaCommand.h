#pragma once

#include "battle/world/drama/DramaCommand.h"

namespace Orvanta {

// A command whose behavior comes from the game's tables; minds the mouth and the voice of whom it lets talk.
class WorldDramaCommand : public DramaCommand {
public:
    using DramaCommand::DramaCommand;
    ~WorldDramaCommand() override;

    void setStop() override;

    // The mouth of that entity stops when the line has been said.
    void startTalk(const std::string& speakerName, const std::string& line);
    void playVoice(const std::string& name);
    // The window that the player shall press in isn't there yet: perhaps a reply is late.
    void waitForTarget();
    // It is hidden: a new button shows once it has been announced. Meanwhile the player is free.
    void waitForShowing();
    // It lies under another window, which the player closes when he likes.
    void waitForUncovering();
    void stopWhenVoiceEnds() { m_isStopWhenSoundEnd = true; }
    void stopTalkMouth();

protected:
    void startPlay() override;
    void updatePlay(float dt, bool isPass) override;

private:
    void lookForTarget(float dt);

    std::string m_talkNpcName;
    float m_mouthTalkTime = 0;
    int m_soundId = -1;
    bool m_isStopWhenSoundEnd = false;
    bool m_lacksTarget = false;
    float m_patience = 0;
};

}  // namespace Orvanta
