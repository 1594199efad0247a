#include "models/assembly/model_handle.h"

#include "engine/objects/log.h"

namespace velden {

void ModelHandle::SetCompletedAction(Action<Ptr<GameObject>> action) {
  if (!_isCompleted)
    _completedAction = std::move(action);
  else if (action)
    action(_model);
}

void ModelHandle::SetCompleteInformation(Ptr<GameObject> model) {
  if (!model) Log::Debug("モデルが正常に読み込めていません");
  _model = std::move(model);
  _isCompleted = true;
  if (auto action = std::exchange(_completedAction, {})) action(_model);
}

void ModelHandleGroupObserver::AddModelHandle(const Ref<ModelHandle>& handle) {
  if (!handle) return;
  // The group keeps a copy: holding each other, the two would never be freed when a load is cut off.
  auto copy = New<ModelHandle>(handle->name);
  _group->modelHandles.Add(copy);
  handle->SetCompletedAction([group = _group, copy](const Ptr<GameObject>& model) {
    copy->SetCompleteInformation(model);
    group->Check();
  });
}

void ModelHandleGroupObserver::EndAdd() {
  Ref<Group> group = _group;  // a callback may end the observer
  if (std::exchange(group->isSetAllModelHandles, true))
    Log::Debug("BeginAddが呼ばれていないか、すでにEndAddが呼ばれています");
  else
    group->Check();
}

void ModelHandleGroupObserver::Group::Check() const {
  if (!isSetAllModelHandles) return;
  for (const Ref<ModelHandle>& handle : modelHandles)
    if (!handle->IsCompleted()) return;
  action.Invoke(modelHandles);
}

}  // namespace velden
