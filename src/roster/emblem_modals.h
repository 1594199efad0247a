// The small windows about emblems: the details of one, and those that the player has just gained.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"
#include "players/emblems/emblem_view.h"
#include "roster/thumbnails/emblem_thumbnail.h"

namespace velden {

class EmblemDetailModalController : public VeldenModalBaseController {
 public:
  void Set(const String& emblemId, Action<> action);  // calls back once closed

  void Initialize() override { SetUsualCloseAction(); }
  void OnModalCloseAction() override;

 private:
  Layout<EmblemThumbnailController> _emblemCtrl{this, "_emblemCtrl"};
  Layout<TextElement> _emblemExplainTxt{this, "_emblemExplainTxt"}, _emblemNameTxt{this, "_emblemNameTxt"};
  Action<> _closeAction;
};

class EmblemGetModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Emblem/Prefab/HonorificGetListModal";
  void Set(const List<Ref<CommonBoxEmblem>>& list, Action<> closeAction = {});
  void OnModalCloseAction() override;

 private:
  void GoToEmblemList();
  Layout<EmblemVerticalViewController> _verticalController{this, "_verticalController"};
  Layout<Button> _goEmblemBtn{this, "_goEmblemBtn"};
  Action<> _closeAction;
};

}  // namespace velden
