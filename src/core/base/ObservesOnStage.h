#pragma once

namespace Orvanta {

// A node that hears a manager's news while it is on stage.
template <class Base, class Manager, class Interface>
class ObservesOnStage : public Base, public Interface {
public:
    void onEnter() override {
        Base::onEnter();
        Manager::getInstance()->AddObserver(this);
    }

    void onExit() override {
        Manager::getInstance()->RemoveObserver(this);
        Base::onExit();
    }
};

}  // namespace Orvanta
