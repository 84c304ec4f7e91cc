#pragma once

#include <string>

#include "engine/armature/ArmatureData.h"
#include "engine/render/Sprite.h"

namespace engine {

// A picture on a bone, with its own place there and a colour that is added after tinting.
class Skin : public Sprite {
public:
    // From the frame name, else the file, else null; the empty name gives an empty skin.
    static Skin* create(const std::string& pictureName);

    const std::string& getPictureName() const { return m_pictureName; }
    // False when there is no such picture.
    bool setPictureName(const std::string& name);

    // Its place on the bone; sets position, scale and rotation of the node.
    const BoneData& getSkinData() const { return m_data; }
    void setSkinData(const BoneData& data);
    // Added after tinting, in proportion to the picture's alpha; off resets it to black.
    void setAdditiveColorEnabled(bool enabled);
    void setAdditiveColor(const Color4B& color) { setAdditiveColor(Color4F(color)); }
    void setAdditiveColor(const Color4F& color);

private:
    std::string m_pictureName;
    BoneData m_data;
    Color4F m_added{0, 0, 0, 0};
    bool m_additive = false;
};

}  // namespace engine
