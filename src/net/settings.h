// Keys and addresses that differ between releases, read from content/settings/:
//
//   struct RequestSettings {
//     static constexpr auto File = "settings/network.json";
//     String signature;
//   };
//   SettingsOf<RequestSettings>().signature
#pragma once
#include "engine/assets/content.h"
#include "net/codec/json.h"

namespace velden {

template <class T>
const T& SettingsOf() {  // read once; throws if the file is missing or broken
  static const Ref<T> settings = DecodeJson<T>(Content::Read(T::File).value());
  return *settings;
}

}  // namespace velden
