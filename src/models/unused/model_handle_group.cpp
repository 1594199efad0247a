#include "models/unused/model_handle_group.h"

#include "engine/objects/log.h"

namespace velden {

void ModelHandleGroupObserver::AddModelHandle(const Ref<ModelHandle>& handle) {
  if (!handle) return;
  // The group keeps a copy: if the two held each other, they would never be freed when a load is cut off.
  auto copy = New<ModelHandle>(handle->name);
  _group->modelHandles.Add(copy);
  handle->WhenCompleted([group = _group, copy](const Ptr<GameObject>& model) {
    copy->Complete(model);
    group->Check();
  });
}

void ModelHandleGroupObserver::EndAdd() {
  Ref<Group> group = _group;  // a callback may destroy the observer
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
