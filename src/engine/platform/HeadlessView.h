#pragma once

#include "engine/platform/View.h"

namespace engine {

// Draws into memory, without any display.
class HeadlessView : public View {
public:
    // Null when there is no graphics driver.
    static std::unique_ptr<HeadlessView> open(const ContextAttributes& attributes);
    ~HeadlessView() override;

    Kind kind() const override { return Kind::headless; }
    Size getFrameSize() const override { return m_size; }
    void makeCurrent() override;
    void swap() override;

private:
    HeadlessView() = default;
    bool openContext(const ContextAttributes& attributes);

    void* m_display = nullptr;
    void* m_surface = nullptr;
    void* m_context = nullptr;
    Size m_size;
};

}  // namespace engine
