#pragma once

#include <rapidjson/fwd.h>

#include <concepts>
#include <functional>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

class TiXmlElement;

namespace Orvanta {

// What a record is read from: the attributes of an XML element or the members of a JSON object.
class FieldSource {
public:
    virtual ~FieldSource() = default;

    virtual int getInt(const char* name, int missing) const = 0;
    virtual float getFloat(const char* name, float missing) const = 0;
    virtual bool getBool(const char* name, bool missing) const = 0;
    virtual std::string getString(const char* name, const std::string& missing) const = 0;
};

// The element may be null: every field then takes its default.
class XmlFields final : public FieldSource {
public:
    explicit XmlFields(const TiXmlElement* element) : m_element(element) {}

    int getInt(const char* name, int missing) const override;
    float getFloat(const char* name, float missing) const override;
    bool getBool(const char* name, bool missing) const override;
    std::string getString(const char* name, const std::string& missing) const override;

private:
    const TiXmlElement* m_element;
};

class JsonFields final : public FieldSource {
public:
    explicit JsonFields(const rapidjson::Value& object) : m_object(object) {}

    int getInt(const char* name, int missing) const override;
    float getFloat(const char* name, float missing) const override;
    bool getBool(const char* name, bool missing) const override;
    std::string getString(const char* name, const std::string& missing) const override;

private:
    const rapidjson::Value& m_object;
};

// Lists are texts with a separator. Numbers end at the first empty piece, texts keep it.
void splitField(const std::string& text, const char* separator, std::vector<std::string>& list);
void splitField(const std::string& text, const char* separator, std::vector<int>& list);
void splitField(const std::string& text, const char* separator, std::vector<float>& list);

template <class T>
concept FieldList = std::same_as<T, std::vector<std::string>> || std::same_as<T, std::vector<int>> ||
    std::same_as<T, std::vector<float>>;
template <class T>
concept FieldValue = !FieldList<T>;

// A record has the members of its bases, too.
template <class Owner, class Record>
concept OwnerIn = std::derived_from<Record, Owner>;

// What becomes of a member that the source lacks.
enum class IfMissing { setDefault, keep };

// Where a record's members come from. A member that the source lacks takes the default given here, which
// need not be the value of a fresh record:
//
//     const Fields<ShopItem> kShopItemFields{
//         {"Id", &ShopItem::id},                        a number, flag, enumeration or text
//         {"Price", &ShopItem::price, 1},               with a default
//         {"Jobs", &ShopItem::jobs, "_"},               a list with its separator, "," if none is given
//         {"Kind", &ShopItem::kind, kindByName},        converted from its text
//     };
template <class Record>
class Fields {
public:
    class Field {
    public:
        template <OwnerIn<Record> Owner, FieldValue T>
        Field(const char* name, T Owner::*member, std::type_identity_t<T> missing = {})
            : m_read([name, member, missing = std::move(missing)](const FieldSource& source, Record& record,
                                                                  IfMissing rule) {
                  const T& fallback = rule == IfMissing::keep ? record.*member : missing;
                  if constexpr (std::same_as<T, bool>)
                      record.*member = source.getBool(name, fallback);
                  else if constexpr (std::floating_point<T>)
                      record.*member = source.getFloat(name, fallback);
                  else if constexpr (std::same_as<T, std::string>)
                      record.*member = source.getString(name, fallback);
                  else
                      record.*member = static_cast<T>(source.getInt(name, static_cast<int>(fallback)));
              }) {}

        template <OwnerIn<Record> Owner, FieldList T>
        Field(const char* name, T Owner::*member, const char* separator = ",")
            : m_read([name, member, separator](const FieldSource& source, Record& record, IfMissing rule) {
                  const std::string text = source.getString(name, {});
                  if (rule == IfMissing::setDefault || !text.empty())
                      splitField(text, separator, record.*member);
              }) {}

        template <OwnerIn<Record> Owner, class T, std::invocable<const std::string&> Convert>
        Field(const char* name, T Owner::*member, Convert convert)
            : m_read([name, member, convert](const FieldSource& source, Record& record, IfMissing rule) {
                  const std::string text = source.getString(name, {});
                  if (rule == IfMissing::setDefault || !text.empty()) record.*member = convert(text);
              }) {}

        void read(const FieldSource& source, Record& record, IfMissing rule) const {
            m_read(source, record, rule);
        }

    private:
        std::function<void(const FieldSource&, Record&, IfMissing)> m_read;
    };

    Fields(std::initializer_list<Field> fields) : m_fields(fields) {}

    void read(const FieldSource& source, Record& record, IfMissing rule = IfMissing::setDefault) const {
        for (const Field& field : m_fields) field.read(source, record, rule);
    }
    void read(const TiXmlElement* element, Record& record) const { read(XmlFields(element), record); }
    void read(const rapidjson::Value& object, Record& record) const { read(JsonFields(object), record); }

private:
    std::vector<Field> m_fields;
};

}  // namespace Orvanta
