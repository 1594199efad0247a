// Where on a model an effect is placed, and how it follows.
#pragma once
#include "engine/objects/setting_reader.h"

namespace velden {

// Formerly EffSettingIndivisualParameter.
struct EffSettingIndividualParameter {
  String ResourceId;  // "pl_004_001"
  Vector3 Offset;
  EffSettingIndividualParameter CreateCopy() const { return *this; }
};

// Offsets for single riders, beside the setting's own.
// Formerly EffSettingIndivisual.
struct EffSettingIndividual {
  std::vector<EffSettingIndividualParameter> effSettingIndividualParameters;

  static String ConvertResourceId(const String& riderObjectName);  // its first ten characters
  const EffSettingIndividualParameter* FindIndividualSetting(const String& resourceId) const;  // null: none
  bool Contains(const String& resourceId) const { return FindIndividualSetting(resourceId); }
  void Add(const EffSettingIndividualParameter& parameter) { effSettingIndividualParameters.push_back(parameter); }
};
bool ReadSetting(const Json& from, EffSettingIndividual& to);  // [{"ResourceId": …, "Offset": …}]

struct EffSettingBase {
  String id = "0";  // a bone's number, or its name
  Vector3 offset, scale{1, 1, 1}, rotation;
  bool jointFix = false;        // stays where the bone was
  bool isRelationType = false;  // follows the bone's position, but not its turns
  Ref<EffSettingIndividual> effSettingIndividual = New<EffSettingIndividual>();

  String GetTargetBoneName() const;
  bool Equals(const EffSettingBase& other) const;  // with the very same effSettingIndividual
};
bool ReadSetting(const Json& from, EffSettingBase& to);

}  // namespace velden
