// The tables that only one scene reads, which loads and releases them:
//
//   co_await MasterLoading::LoadTables(this, Tables::LoadTasks());
#pragma once
#include "master/loading.h"

namespace velden {

template <class... T>
struct SceneTables {
  static Tasks LoadTasks() { return MasterLoading::LoadTasksOf<T...>(); }
  static void Release() { (T::Instance().Release(), ...); }
};

}  // namespace velden
