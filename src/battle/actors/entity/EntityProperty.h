#pragma once

#include <array>

namespace Orvanta {

// One stat of a fighter, in layers. What each source of growth adds is kept beside the value, for screens
// that tell where it comes from.
class EntityProperty {
public:
    // The parts of a value, by the numbers that tables and scripts give them.
    enum Part : int { Origin = 0, Add = 1, Percent = 2, FinalAdd = 3, SetPercent = 4, Base = 5 };

    // The sources without an operation of their own.
    enum class PropertyValueEnums : int { RarityAdvance = 0 };

    // What one source adds.
    struct PropertyValue {
        // Add, Percent (not below 0) and FinalAdd; other parts change nothing.
        void setValue(Part part, float value);
        void addValue(Part part, float value);
        void setBaseAddValue(float value) { setValue(Add, value); }
        void setPercentValue(float value) { setValue(Percent, value); }
        void setFinalAddValue(float value) { setValue(FinalAdd, value); }

        float baseAddValue = 0;
        float percentValue = 0;
        float finalAddValue = 0;
    };

    float getProperty() const;
    float getPolicyTotalAddProperty() const { return getProperty(); }
    float getOriginValue() const { return originValue; }
    // Origin, Percent, SetPercent and Base; other parts change nothing.
    void setProperty(Part part, float value);
    // Add, Percent and FinalAdd; other parts change nothing.
    void addProperty(Part part, float value);
    // As buffs and scripts do it: sets Origin and SetPercent, adds to the others.
    void change(Part part, float value);
    void setDecayFactor(float factor) { decayFactor = factor; }

    void setEquipProperty(Part part, float value) { equip.setValue(part, value); }
    void setPolicyProperty(Part part, float value) { policy.setValue(part, value); }
    void setPolicySetEffProperty(Part part, float value) { policySetEff.setValue(part, value); }
    void setCharSetEffProperty(Part part, float value) { charSetEff.setValue(part, value); }
    void setTalentProperty(Part part, float value) { talent.setValue(part, value); }
    void addTalentProperty(Part part, float value) { talent.addValue(part, value); }
    void setStarProperty(Part part, float value) { star.setValue(part, value); }
    void setAidProperty(Part part, float value) { aid.setValue(part, value); }
    void setHaveEntProperty(Part part, float value) { haveEnt.setValue(part, value); }
    void setDhammaProperty(Part part, float value) { dhamma.setValue(part, value); }
    void setPetProperty(Part part, float value) { pet.setValue(part, value); }
    void setShenqiProperty(Part part, float value) { shenqi.setValue(part, value); }
    // An unknown source gets one scratch record, which all properties share.
    PropertyValue& getPropertyValue(PropertyValueEnums source);
    PropertyValue accumulateExtraPropertyValues() const;
    void addTempProperty(Part part, float value) const { temp.addValue(part, value); }
    void addPowerFixPercentValue(float value) const;

    // The server's own result, when it computed the stat.
    float baseValue = 0;
    float originValue = 0;
    // What effects add and take back again: in doubles nothing stays behind, and the multiplier counts from 0
    // up only in the result.
    double addValue = 0;
    double percentValue = 1;
    double finalAddValue = 0;
    float decayFactor = 1;

    PropertyValue equip;
    PropertyValue policy;
    PropertyValue policySetEff;
    PropertyValue charSetEff;
    PropertyValue talent;
    PropertyValue star;
    PropertyValue aid;
    PropertyValue haveEnt;
    PropertyValue dhamma;
    PropertyValue pet;
    PropertyValue shenqi;
    std::array<PropertyValue, 1> extraValues;
    mutable PropertyValue temp;
    // Of stages whose recommended power differs from the player's.
    mutable float powerFixPercentValue = 0;
};

// Attack, defence, hit points and skill.
using BattleProperties = std::array<EntityProperty, 4>;

}  // namespace Orvanta
