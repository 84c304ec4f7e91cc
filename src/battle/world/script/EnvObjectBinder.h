#pragma once

#include "battle/world/script/ScriptBinder.h"

namespace Orvanta {

class EnvObject;

// A scenery object as scripts see it.
class EnvObjectBinder final : public ScriptBinder {
public:
    static constexpr const char* kClassName = "EnvObjectBinder";

    explicit EnvObjectBinder(EnvObject* object) : m_object(object) {}
    EnvObject* getObject() const { return m_object; }

    void changeSrc(const std::string& source);
    void playAnimation(const std::string& name, bool loop);
    void playAnimationAndThenLoop(const std::string& first, const std::string& loop);
    void dropItem(const std::string& item);
    void onDie(float seconds);

private:
    EnvObject* m_object;
};

}  // namespace Orvanta
