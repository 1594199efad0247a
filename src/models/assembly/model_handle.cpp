#include "models/assembly/model_handle.h"

#include "engine/objects/log.h"

namespace velden {

void ModelHandle::WhenCompleted(Action<Ptr<GameObject>> action) {
  if (!_isCompleted)
    _completedAction = std::move(action);
  else if (action)
    action(_model);
}

void ModelHandle::Complete(Ptr<GameObject> model) {
  if (!model) Log::Debug("モデルが正常に読み込めていません");
  _model = std::move(model);
  _isCompleted = true;
  if (auto action = std::exchange(_completedAction, {})) action(_model);
}

}  // namespace velden
