// The tables that only one scene reads, which loads and releases them:
//
//   co_await MasterLoading::LoadTables(this, Tables::Loads());
#pragma once
#include "master/loading.h"

namespace velden {

template <class... T>
struct SceneTables {
  static Tasks Loads() { return MasterLoading::LoadsOf<T...>(); }
  static void Release() { (T::Instance().Release(), ...); }
};

}  // namespace velden
