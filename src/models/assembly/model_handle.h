// A model that is being built: it completes once, with the model's object or with none.
#pragma once
#include "engine/objects/game_object.h"
#include "engine/values/callback.h"
#include "storage/assets/model_names.h"

namespace velden {

class ModelHandle {
 public:
  explicit ModelHandle(String name) : name(std::move(name)) {}
  const String name;  // the kind of model: ModelNames::StageModelHandleName, ...

  const Ptr<GameObject>& Model() const { return _model; }
  bool IsCompleted() const { return _isCompleted; }

  // One callback, called at once where the model is complete already.
  void WhenCompleted(Action<Ptr<GameObject>> action);
  void Complete(Ptr<GameObject> model);           // by whoever builds it
  void DropCallback() { _completedAction = {}; }  // nobody wants to know any more; the model stays

 private:
  Ptr<GameObject> _model;
  bool _isCompleted = false;
  Action<Ptr<GameObject>> _completedAction;
};

}  // namespace velden
