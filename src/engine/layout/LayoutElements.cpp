/*
 * Maps the element names of layout files to the code that makes their nodes. An entry holds a
 * function that creates the node, one that applies the element's own attributes, and the list of
 * these attributes. `elementOf` builds an entry from a type, whose `apply` overload does the work.
 * Setters are called just for what the element names, so whatever it leaves out keeps the node's
 * own default. An attribute added to an `apply` also belongs in the list, which the layout check
 * reads.
 */
#include "engine/layout/LayoutElements.h"

#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/layout/LayoutOptions.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "engine/ui/TextWidget.h"

namespace engine {

namespace {

// The options go unused; they are there because the armature and particle creators, which share
// this signature, need them.
template <class T>
Node* create(const LayoutOptions&) {
    return T::create();
}

// Calls the setter with the attribute's value when the element names it.
template <class Setter>
void withText(const LayoutOptions& options, const std::string& attribute, Setter set) {
    if (options.has(attribute)) set(options.getText(attribute));
}

void apply(Sprite& sprite, const LayoutOptions& options) {
    withText(options, "pic", [&](const std::string& name) {
        // With a sheet, the picture is a frame's name; without one, it is a picture of its own.
        options.has("sheet") ? sprite.setFrameName(name) : sprite.setPicture(name);
    });
}

void apply(ImageView& image, const LayoutOptions& options) {
    withText(options, "pic", [&](const std::string& name) { image.loadTexture(name); });
    // Naming the insets is what turns nine-slice drawing on; there is no separate switch for it.
    if (!options.has("caps")) return;
    image.setNineSliceEnabled(true);
    image.setCapInsets(options.getRect("caps"));
}

void apply(Button& button, const LayoutOptions& options) {
    withText(options, "pic", [&](const std::string& name) { button.loadTextureNormal(name); });
    withText(options, "pressed", [&](const std::string& name) { button.loadTexturePressed(name); });
    withText(options, "disabled", [&](const std::string& name) { button.loadTextureDisabled(name); });
}

void apply(CheckBox& box, const LayoutOptions& options) {
    // One call sets both pictures, so it is made when either is named.
    if (options.has("pic") || options.has("mark"))
        box.loadTextures(options.getText("pic"), options.getText("mark"));
    if (options.has("selected")) box.setSelected(options.getBool("selected", false));
}

void apply(TextWidget& text, const LayoutOptions& options) {
    if (options.has("fontSize")) text.setFontSize(options.getFontSize());
    // Naming one alignment sets both, the other with what the options give for it. The clamp keeps
    // the number within the enum's values before the cast: 5 becomes 2 and -1 becomes 0.
    if (options.has("halign") || options.has("valign"))
        text.setTextAlignment(static_cast<TextAlign>(std::clamp(options.getHorizontalAlignment(), 0, 2)),
                              static_cast<TextAlign>(std::clamp(options.getVerticalAlignment(), 0, 2)));
    if (options.has("area")) text.setTextAreaSize(options.getArea());
    withText(options, "text", [&](const std::string& content) { text.setString(content); });
}

void apply(TextField& field, const LayoutOptions& options) {
    if (options.has("fontSize")) field.setFontSize(options.getFontSize());
    withText(options, "hint", [&](const std::string& hint) { field.setPlaceHolder(hint); });
    withText(options, "text", [&](const std::string& content) { field.setString(content); });
    // A limit applies only when it is named, so the switch and the number are set together.
    if (options.has("max")) {
        field.setMaxLengthEnabled(true);
        field.setMaxLength(options.getInt("max"));
    }
    if (options.has("secret")) field.setPasswordEnabled(options.getBool("secret", false));
}

void apply(LoadingBar& bar, const LayoutOptions& options) {
    withText(options, "pic", [&](const std::string& name) { bar.loadTexture(name); });
    if (options.has("percent")) bar.setPercent(options.getFloat("percent"));
}

void apply(Slider& slider, const LayoutOptions& options) {
    withText(options, "pic", [&](const std::string& name) { slider.loadTexture(name); });
    if (options.has("percent")) slider.setPercent(options.getInt("percent"));
}

// Also does the panel's part for scroll views and lists, which come here through their own
// overloads.
void apply(LayoutPanel& panel, const LayoutOptions& options) {
    if (options.has("clip")) panel.setClippingEnabled(options.getBool("clip", false));
    if (options.has("back")) panel.setBackgroundColor(options.getColor("back", Color4B()));
}

// Any other text, a misspelled one too, means vertical.
ScrollView::Direction directionOf(const std::string& text) {
    if (text == "h") return ScrollView::Direction::horizontal;
    if (text == "both") return ScrollView::Direction::both;
    if (text == "none") return ScrollView::Direction::none;
    return ScrollView::Direction::vertical;
}

void apply(ScrollView& view, const LayoutOptions& options) {
    // The cast picks the panel's overload; without it, this function would call itself without
    // end.
    apply(static_cast<LayoutPanel&>(view), options);
    withText(options, "dir",
             [&](const std::string& direction) { view.setDirection(directionOf(direction)); });
    if (options.has("bounce")) view.setBounceEnabled(options.getBool("bounce", false));
    if (options.has("inner")) view.setInnerContainerSize(options.getSize("inner"));
}

void apply(ListView& list, const LayoutOptions& options) {
    // Goes up the same way: the list has the scroll view's attributes applied, and that one the
    // panel's, before its own follow.
    apply(static_cast<ScrollView&>(list), options);
    if (options.has("margin")) list.setItemsMargin(options.getFloat("margin"));
    // Out of range numbers go to the nearest end, so 7 becomes 2.
    if (options.has("gravity"))
        list.setGravity(static_cast<ListView::Gravity>(std::clamp(options.getInt("gravity"), 0, 2)));
}

// A class of the game may stand in an element of another kind; the attributes then mean nothing to it.
template <class T>
void applyTo(Node& node, const LayoutOptions& options) {
    if (auto* object = dynamic_cast<T*>(&node)) apply(*object, options);
}

// Takes both functions from one type, so that they can't disagree: `elementOf<Button>` pairs
// `create<Button>` with `applyTo<Button>`.
template <class T>
constexpr LayoutElement elementOf(const char* attributes) {
    return {create<T>, applyTo<T>, attributes};
}

// By default the file's name without its folder and ending.
std::string armatureNameOf(const LayoutOptions& options) {
    if (options.has("arm")) return options.getText("arm");
    const std::string file = options.getText("file");
    // For "arms/hero.json" the slash is at 4 and the dot at 9, so four signs from 5 on give
    // "hero". Without a slash, the largest index plus one wraps to 0; without a dot, the length is
    // so large that `substr` stops at the end of the text.
    const std::size_t start = file.find_last_of('/') + 1;
    return file.substr(start, file.find_last_of('.') - start);
}

Node* createArmature(const LayoutOptions& options) {
    // The data goes in first, as the armature is then created from it by name alone.
    ArmatureDataManager::instance().addFile(options.getText("file"));
    Armature* armature = Armature::create(armatureNameOf(options));
    // The result may be null; it is passed on to the caller as it is.
    if (armature && options.has("play")) armature->getAnimation()->play(options.getText("play"));
    return armature;
}

Node* createParticles(const LayoutOptions& options) {
    return ParticleSystem::create(options.getText("file"));
}

}  // namespace

const LayoutElement* findLayoutElement(const std::string& name) {
    // Built at the first call and never changed, so the returned pointers stay valid until the
    // program ends. An entry has no apply function when its element has no attributes of its own
    // or its creator has already read them.
    static const std::unordered_map<std::string, LayoutElement> elements{
        {"node", {create<Node>, nullptr, ""}},
        {"panel", elementOf<LayoutPanel>("clip back")},
        {"sprite", elementOf<Sprite>("pic sheet")},
        {"image", elementOf<ImageView>("pic sheet caps")},
        {"button", elementOf<Button>("pic pressed disabled")},
        {"check", elementOf<CheckBox>("pic mark selected")},
        {"text", elementOf<TextWidget>("text fontSize halign valign area")},
        {"field", elementOf<TextField>("text hint fontSize max secret")},
        {"bar", elementOf<LoadingBar>("pic percent")},
        {"slider", elementOf<Slider>("pic percent")},
        {"scroll", elementOf<ScrollView>("clip back dir bounce inner")},
        {"list", elementOf<ListView>("clip back dir bounce margin gravity")},
        {"armature", {createArmature, nullptr, "file arm play"}},
        {"particle", {createParticles, nullptr, "file"}},
    };
    const auto found = elements.find(name);
    // Null for an unknown name, and also for "file", which callers have to treat by itself.
    return found == elements.end() ? nullptr : &found->second;
}

}  // namespace engine
