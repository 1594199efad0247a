// For tests: tables with rows.
//   FillTable<MasterRider>("Id | Name\nrider_aoi | アオイ");
//   FillTable<MasterRider>({New<MasterRiderRecord>("rider_aoi", "アオイ")});
//   FillFromContent<MasterRider, MasterTavrin>();
#pragma once
#include "master/table.h"

namespace velden {

void FillTable(TableBase& table, std::string_view text);  // as in content/master/
void FillFromContent(TableBase& table);                   // throws if something is wrong with its file

template <class T>
void FillTable(std::string_view text) {
  FillTable(T::Instance(), text);
}

void FillTable(TableBase& table, const Array<Ref<void>>& rows);
template <class T>
void FillTable(std::initializer_list<Ref<typename T::Record>> rows) {
  auto all = Array<Ref<void>>::OfLength(static_cast<int>(rows.size()));
  std::copy(rows.begin(), rows.end(), all.begin());
  FillTable(T::Instance(), all);
}

template <class... T>
void FillFromContent() {
  (FillFromContent(T::Instance()), ...);
}

// Changes a text of a loaded row. Plain assignment would count as a leak: a table frees only the texts that it has
// read.
void SetRowText(String& field, const String& text);

}  // namespace velden
