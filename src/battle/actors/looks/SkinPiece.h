#pragma once

#include <string>
#include "engine/base/Geometry.h"

namespace engine {
class Bone;
class Node;
}  // namespace engine

namespace Orvanta {

struct SkinInfo;

// What one bone gets of a skin: a picture or an armature, and perhaps places for it and for the bone.
class SkinPiece {
public:
    // How many pieces the skin has whole.
    static std::size_t countOf(const SkinInfo& skin);
    static void hide(Bone& bone);

    SkinPiece(const SkinInfo& skin, std::size_t index);

    // As the first `displayCount` displays of the bone.
    void _changeSkinOnRender(Bone& bone, int displayCount) const;
    // The other expressions of a face come from this folder, and stand as the piece does.
    void redirectExpressions(Bone& bone, const std::string& folder) const;

private:
    // Null when it is missing.
    Node* createDisplay() const;
    Vec2 getScale() const;
    Vec2 getPosition() const;

    const SkinInfo& m_skin;
    std::size_t m_index;
    bool m_placesBone;
    bool m_placesSkin;
};

}  // namespace Orvanta
