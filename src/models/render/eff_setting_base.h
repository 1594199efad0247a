// Where on a model an effect is placed, and how it follows.
#pragma once
#include "engine/objects/setting_reader.h"

namespace velden {

struct EffSettingIndivisualParameter {
  String ResourceId;  // "pl_004_001"
  Vector3 Offset;
  EffSettingIndivisualParameter CreateCopy() const { return *this; }
};

// Offsets for single riders, beside the setting's own.
struct EffSettingIndivisual {
  std::vector<EffSettingIndivisualParameter> effSettingIndivisualParameters;

  static String ConvertResourceId(const String& riderObjectName);  // its first ten characters
  const EffSettingIndivisualParameter* FindIndivisualSetting(const String& resourceId) const;  // null: none
  bool Contains(const String& resourceId) const { return FindIndivisualSetting(resourceId); }
  void Add(const EffSettingIndivisualParameter& parameter) { effSettingIndivisualParameters.push_back(parameter); }
};
bool ReadSetting(const Json& from, EffSettingIndivisual& to);  // [{"ResourceId": …, "Offset": …}]

struct EffSettingBase {
  String id = "0";  // a bone's number, or its name
  Vector3 offset, scale{1, 1, 1}, rotation;
  bool jointFix = false;        // stays where the bone was
  bool isRelationType = false;  // follows the bone's position, but not its turns
  Ref<EffSettingIndivisual> effSettingIndivisual = New<EffSettingIndivisual>();

  String GetTargetBoneName() const;
  bool Equals(const EffSettingBase& other) const;  // with the very same effSettingIndivisual
};
bool ReadSetting(const Json& from, EffSettingBase& to);

}  // namespace velden
