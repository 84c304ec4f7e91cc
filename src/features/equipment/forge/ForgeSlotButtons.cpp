#include "features/equipment/forge/ForgeSlotButtons.h"

#include "config/records/ItemRecords.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/FindRecord.h"
#include "core/base/atMostOnce.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "features/equipment/GrowthEffects.h"

namespace Orvanta {
namespace {

const std::string kFolder = "UI/FuncMenuLayerRes/ForgeUI/";
const std::map<std::string, const char*> kKindPictures{
    {"Bone", "Fg_Gutou.png"}, {"Ore", "Fg_Shitou.png"}, {"Leather", "Fg_Pige.png"}, {"Wood", "Fg_Mutou.png"}};
constexpr const char* kFrames[] = {"Fg_ColorW.png", "Fg_ColorG.png", "Fg_ColorB.png", "Fg_ColorZ.png",
                                   "Fg_ColorO.png"};

void addCentred(Node& button, Node* child, int localZOrder, float scale = 1) {
    if (!child) return;
    const Size size = button.getContentSize();
    child->setPosition(size.width / 2, size.height / 2);
    child->setScale(scale);
    button.addChild(child, localZOrder);
}

}  // namespace

void ForgeSlotButtons::bind(Node* page, const std::function<void(int slot)>& tapped) {
    const ChildBinder children(page);
    for (int slot = 0; slot < std::ssize(m_buttons); ++slot) {
        const std::string number = std::to_string(slot);
        children(&m_buttons[slot], "mtBox" + number)(&m_lids[slot], "boxArm" + number);
        onTap("mtBox" + number, [tapped, slot] { tapped(slot); })(children);
    }
}

void ForgeSlotButtons::showKinds(const std::vector<std::string>& kinds) const {
    for (std::size_t slot = 0; slot < m_buttons.size(); ++slot) {
        m_buttons[slot]->removeAllChildren();
        m_buttons[slot]->setVisible(slot < kinds.size());
        m_lids[slot]->setVisible(false);
        if (const auto* picture = slot < kinds.size() ? findRecord(kKindPictures, kinds[slot]) : nullptr)
            addCentred(*m_buttons[slot], Sprite::create(kFolder + *picture), 15);
    }
}

void ForgeSlotButtons::showMaterial(int slot, const ItemDataInfo& material) const {
    Node& button = *m_buttons[slot];
    button.removeAllChildren();
    const auto show =
        atMostOnce([&button, icon = material.SrcName, band = std::clamp(material.Rarity / 20, 0, 4)] {
            addCentred(button, Sprite::create(kFolder + kFrames[band]), 1);
            addCentred(button, Sprite::create(icon), 2, 0.8f);
        });
    Armature* light = loadArmature(kGrowthEffectFile, "Xf_Zb");
    if (!light) return show();
    addCentred(button, light, 3);
    light->getAnimation()->setFrameHandler([show](Armature*, const std::string& event) {
        if (event == "put") show();
    });
    playOnceAndRemove(*light, "Dz_light", show);
}

void ForgeSlotButtons::closeLids(int count, const std::function<void()>& closed) const {
    if (count == 0) return closed();
    for (int slot = 0; slot < count; ++slot) {
        Armature* lid = m_lids[slot];
        runAfter(*lid, static_cast<float>(slot) * 0.3f, [lid, closed, isLast = slot == count - 1] {
            lid->setVisible(true);
            audio_utils::playUISound("forgeReady");
            playToEnd(*lid, "Fg_Close", isLast ? closed : nullptr);
        });
    }
}

}  // namespace Orvanta
