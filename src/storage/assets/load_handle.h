#pragma once
#include <cstdint>

#include "engine/values/callback.h"

namespace velden {

// A handle on an asynchronous load.
template <class T>
class LoadHandle {
 public:
  bool IsError = false;  // of downloads
  std::int64_t ErrorCode = 0;

  bool IsDone() const { return _hasArrived || _asset; }
  const Ref<T>& Asset() const { return _asset; }  // null: not there yet, or not at all
  void SetAsset(Ref<T> asset) {
    _asset = std::move(asset);
    _hasArrived = true;
    if (_onLoadFinish) _onLoadFinish(_asset);
  }
  // Called with the asset, which may be null; at once if it is already there.
  void SetOnLoadFinish(Action<Ref<T>> onLoadFinish) {
    _onLoadFinish = std::move(onLoadFinish);
    if (_asset) _onLoadFinish(_asset);
  }

 private:
  bool _hasArrived = false;
  Ref<T> _asset;
  Action<Ref<T>> _onLoadFinish;
};

}  // namespace velden
