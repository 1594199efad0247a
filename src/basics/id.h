// The ids of tables, and of what a player owns. Where there is none, tables and servers write NoId, and a record that
// nobody has filled in has null or "". So ask IsId instead of comparing with one of them.
#pragma once
#include "engine/values/string.h"

namespace velden {

inline constexpr auto NoId = "なし";

inline bool IsId(const String& id) {
  using namespace std::string_view_literals;
  return !id.IsNullOrEmpty() && id.view() != "なし"sv && id.view() != "無し"sv;
}

}  // namespace velden
