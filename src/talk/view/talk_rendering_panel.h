// The panel of one talk position: it shows what the position's camera films, or a silhouette.
#pragma once
#include "engine/ui/image.h"
#include "talk/script/talk_script_utility.h"

namespace velden {

class TalkScriptManager;

// The panel's animator moves and fades the panel itself; the picture is its child, and is fitted inside it.
class TalkRenderingPanel : public Component {
 public:
  void Setup(TalkScriptManager& player, std::shared_ptr<Texture> renderTexture);
  void ShowFilmed(TalkScriptUtility::FigureKind kind);
  void Hide() { ShowFilmed(TalkScriptUtility::FigureKind::NONE); }
  void ShowSilhouette(const Ref<Sprite>& sprite);
  void FitSilhouette();
  TalkScriptUtility::FigureKind Kind() const { return _kind; }

  Part<RawImage> rawImage{this, "RawImage"};

 private:
  TalkScriptManager* _scriptPlayer = nullptr;
  std::shared_ptr<Texture> _charaTexture;
  Ref<Sprite> _currentSprite;
  TalkScriptUtility::FigureKind _kind{};
};

}  // namespace velden
