/*
 * Keeps a text with its font and style, and turns it first into placed letters and then into a
 * mesh, each only when needed. Style setters mark the layout dirty if their value differs.
 * getContentSize() rebuilds a dirty layout and passes its size to the node, so whatever reads the
 * layout calls it first, draw() included. Text and outline colours go straight into the draw call
 * and need no rebuilding.
 */
#include "engine/text/Label.h"

#include "engine/base/Unicode.h"
#include "engine/text/FontCache.h"
#include "engine/text/TextLayout.h"
#include "engine/text/TextMesh.h"

namespace engine {
namespace {

constexpr float kDefaultFontSize = 20;
constexpr float kLeastFitSide = 10;

// Of a broken text at least the plain letters stay readable.
std::u32string decode(const std::string& text) {
    std::u32string letters;
    // In UTF-8 all bytes of a longer sequence are 0x80 or above, so a byte below that is a whole
    // letter by itself.
    if (!utf8ToUtf32(text, letters))
        for (const unsigned char byte : text)
            if (byte < 0x80) letters.push_back(byte);
    // The layout breaks at the line feed alone; a carriage return before it would otherwise be
    // measured as a letter.
    std::erase(letters, U'\r');
    return letters;
}

}  // namespace

struct Label::Impl {
    enum class Kind { system, file, bitmap };

    Kind kind = Kind::system;
    std::string text;
    RefPtr<Font> font;  // of a system text only from its first layout on
    FontConfig config;
    float systemFontSize = kDefaultFontSize;
    Vec2 imageOffset;
    TextStyle style;
    Color4B textColor;
    Color4B outlineColor;
    Size fitArea;

    TextLayout layout;
    TextMesh mesh;
    // A dirty layout brings a dirty mesh with it, while a dirty mesh alone leaves the letters
    // where they are.
    bool layoutDirty = true;
    bool meshDirty = true;

    template <class T>
    void change(T& member, const T& value) {
        // Setting an equal value again costs no new layout, and a size given by setContentSize()
        // survives it.
        if (member == value) return;
        member = value;
        layoutDirty = true;
    }

    // The layout points at glyphs inside the old font, which may go with this assignment, so it
    // has to be built again before it is read.
    void setFont(Kind newKind, RefPtr<Font> newFont) {
        kind = newKind;
        font = std::move(newFont);
        layoutDirty = true;
    }

    void updateFont() {
        if (!font && kind == Kind::system) font = FontCache::instance().getSystem(systemFontSize);
    }

    // Answers whether anything has changed since the last time.
    bool updateLayout() {
        if (!layoutDirty) return false;
        layoutDirty = false;
        meshDirty = true;
        updateFont();
        // A label whose bitmap font failed to load keeps its empty layout and so gets a size of
        // zero.
        if (font) layout.build(decode(text), *font, style);
        return true;
    }
};

Label::Label() : m_impl(std::make_unique<Impl>()) {
    Node::setAnchorPoint({0.5f, 0.5f});
}

Label::~Label() = default;

Label* Label::createWithTTF(const std::string& text, const std::string& fontFile, float fontSize,
                            const Size& dimensions, TextAlign horizontal, TextAlign vertical) {
    Label* label = createWithTTF(FontConfig{fontFile, fontSize}, text);
    if (!label) return nullptr;
    label->setDimensions(dimensions.width, dimensions.height);
    label->setAlignment(horizontal, vertical);
    return label;
}

Label* Label::createWithTTF(const FontConfig& config, const std::string& text) {
    // Fetched before the label is made, so a failure leaves nothing behind.
    RefPtr<Font> font = FontCache::instance().getFile(config.file, config.size);
    if (!font) return nullptr;
    Label* label = createObject<Label>();
    label->m_impl->text = text;
    label->m_impl->config = config;
    label->m_impl->setFont(Impl::Kind::file, std::move(font));
    return label;
}

// The font name is ignored. No font is fetched here either; the first layout or question for the
// line height does that.
Label* Label::createWithSystemFont(const std::string& text, const std::string&, float fontSize,
                                   const Size& dimensions, TextAlign horizontal, TextAlign vertical) {
    Label* label = createObject<Label>();
    label->m_impl->text = text;
    label->m_impl->systemFontSize = fontSize;
    label->setDimensions(dimensions.width, dimensions.height);
    label->setAlignment(horizontal, vertical);
    return label;
}

Label* Label::createWithBMFont(const std::string& fontFile, const std::string& text, TextAlign horizontal,
                               int maxLineWidth, const Vec2& imageOffset) {
    Label* label = createObject<Label>();
    label->m_impl->text = text;
    label->m_impl->imageOffset = imageOffset;
    // Null is accepted here. Since the kind is then bitmap, updateFont() does not put the system
    // font in its place.
    label->m_impl->setFont(Impl::Kind::bitmap, FontCache::instance().getBitmap(fontFile, imageOffset));
    label->setHorizontalAlignment(horizontal);
    label->setMaxLineWidth(static_cast<float>(maxLineWidth));
    return label;
}

void Label::setSystemFontFile(const std::string& fontFile) {
    FontCache::instance().setSystemFile(fontFile);
}

void Label::setString(const std::string& text) {
    m_impl->change(m_impl->text, text);
    const Size& fit = m_impl->fitArea;
    if (fit.width <= kLeastFitSide || fit.height <= kLeastFitSide) return;
    const float width = getContentSize().width;
    // A text 250 wide in an area 100 wide is scaled to 0.4, and a later text that fits goes back
    // to 1. With a fit area in force, a scale set by other code is lost at the next text.
    setScale(width > fit.width ? fit.width / width : 1);
}

const std::string& Label::getString() const {
    return m_impl->text;
}

const FontConfig& Label::getFontConfig() const {
    return m_impl->config;
}

bool Label::setFontConfig(const FontConfig& config) {
    RefPtr<Font> font = FontCache::instance().getFile(config.file, config.size);
    // On failure the label keeps its former font and configuration.
    if (!font) return false;
    m_impl->config = config;
    m_impl->setFont(Impl::Kind::file, std::move(font));
    return true;
}

void Label::setSystemFontSize(float size) {
    m_impl->systemFontSize = size;
    // A system text drops its font, and updateFont() fetches one of the new size when it is next
    // needed. Other kinds just remember the number.
    if (m_impl->kind == Impl::Kind::system) m_impl->setFont(Impl::Kind::system, nullptr);
}

float Label::getSystemFontSize() const {
    return m_impl->systemFontSize;
}

bool Label::setBMFontFile(const std::string& fontFile) {
    RefPtr<Font> font = FontCache::instance().getBitmap(fontFile, m_impl->imageOffset);
    if (!font) return false;
    m_impl->setFont(Impl::Kind::bitmap, std::move(font));
    return true;
}

void Label::setAlignment(TextAlign horizontal, TextAlign vertical) {
    setHorizontalAlignment(horizontal);
    setVerticalAlignment(vertical);
}

void Label::setHorizontalAlignment(TextAlign align) {
    m_impl->change(m_impl->style.horizontal, align);
}

void Label::setVerticalAlignment(TextAlign align) {
    m_impl->change(m_impl->style.vertical, align);
}

TextAlign Label::getHorizontalAlignment() const {
    return m_impl->style.horizontal;
}

TextAlign Label::getVerticalAlignment() const {
    return m_impl->style.vertical;
}

void Label::setDimensions(float width, float height) {
    m_impl->change(m_impl->style.dimensions, Size(width, height));
}

Size Label::getDimensions() const {
    return m_impl->style.dimensions;
}

void Label::setMaxLineWidth(float width) {
    m_impl->change(m_impl->style.maxLineWidth, width);
}

float Label::getMaxLineWidth() const {
    return m_impl->style.maxLineWidth;
}

void Label::setLineBreakWithoutSpace(bool anywhere) {
    m_impl->change(m_impl->style.breakAnywhere, anywhere);
}

void Label::setAdditionalKerning(float points) {
    m_impl->change(m_impl->style.kerning, points);
}

float Label::getAdditionalKerning() const {
    return m_impl->style.kerning;
}

void Label::setLineHeight(float height) {
    m_impl->change(m_impl->style.lineHeight, height);
}

float Label::getLineHeight() const {
    if (m_impl->style.lineHeight > 0) return m_impl->style.lineHeight;
    // A system text may have no font before its first layout, so it is fetched now; the layout
    // stays dirty.
    m_impl->updateFont();
    return m_impl->font ? m_impl->font->getLineHeight() : 0;
}

void Label::setTextColor(const Color4B& color) {
    m_impl->textColor = color;
}

const Color4B& Label::getTextColor() const {
    return m_impl->textColor;
}

void Label::enableOutline(const Color4B& color, int size) {
    m_impl->outlineColor = color;
    // Only the mesh is affected, as the layout is measured without the outline.
    m_impl->meshDirty = m_impl->meshDirty || m_impl->config.outline != size;
    m_impl->config.outline = std::max(size, 0);
}

Size Label::getContentSize() const {
    // The size is settled late, from a const getter, hence the cast. The call names Node because
    // this class's own setContentSize() would come back here.
    if (m_impl->updateLayout()) const_cast<Label*>(this)->Node::setContentSize(m_impl->layout.getSize());
    return Node::getContentSize();
}

void Label::setContentSize(const Size& size) {
    // Settles a waiting layout first; otherwise the next getContentSize() would replace the size
    // given here with the text's own.
    getContentSize();
    Node::setContentSize(size);
}

void Label::setFitArea(const Size& area) {
    m_impl->fitArea = area;
}

Vec2 Label::getPenPosition() const {
    getContentSize();
    return m_impl->layout.getEnd();
}

int Label::getLineCount() const {
    getContentSize();
    return static_cast<int>(m_impl->layout.getLines().size());
}

float Label::getLineBottom(int line) const {
    getContentSize();
    return m_impl->layout.getLineBottom(static_cast<std::size_t>(line));
}

void Label::draw(Renderer& renderer) {
    getContentSize();
    Impl& impl = *m_impl;
    if (!impl.font) return;
    // The mesh flag is tested after getContentSize(), since a new layout raises it there.
    if (std::exchange(impl.meshDirty, false)) impl.mesh.build(impl.layout, *impl.font, impl.config.outline);
    impl.mesh.draw(renderer, *this, impl.textColor, impl.outlineColor);
}

}  // namespace engine
