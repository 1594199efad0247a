// The tables that only one scene reads, which loads and releases them:
//
//   co_await WebRequestManager::ParallelMasterLoad(this, Tables::Loads());
#pragma once
#include "net/web_request_manager.h"

namespace velden {

template <class... T>
struct SceneTables {
  static Tasks Loads() { return WebRequestManager::MstDataLoads<T...>(); }
  static void Release() { (T::Instance().Release(), ...); }
};

}  // namespace velden
