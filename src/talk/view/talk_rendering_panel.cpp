#include "talk/view/talk_rendering_panel.h"

#include "engine/objects/templates.h"
#include "talk/player/talk_script_manager.h"
#include "talk/player/talk_view_settings.h"

namespace velden {

VELDEN_COMPONENT(TalkRenderingPanel, "TalkScriptRenderingPanelController")

namespace {
float SilhouetteScale(const TalkViewSettings& settings, TalkScriptVariables::CAMERA_TYPE type) {
  switch (type) {
    case TalkScriptVariables::CAMERA_TYPE::SINGLE:
      return settings.SilhouetteCameraScaleSingle;
    case TalkScriptVariables::CAMERA_TYPE::DOUBLE:
      return settings.SilhouetteCameraScaleDouble;
    case TalkScriptVariables::CAMERA_TYPE::TRIPLE:
      return settings.SilhouetteCameraScaleTriple;
  }
  return 1;
}
}  // namespace

void TalkRenderingPanel::Setup(TalkScriptManager& player, std::shared_ptr<Texture> renderTexture) {
  _scriptPlayer = &player;
  _charaTexture = std::move(renderTexture);
  rawImage->color = Color{1, 1, 1, 1};
  rawImage->colorWeight = 0;
  Hide();
}

void TalkRenderingPanel::ShowFilmed(TalkScriptUtility::FigureKind kind) {
  _currentSprite = nullptr;
  _kind = kind;
  rawImage->texture = _charaTexture;
  rawImage->uvRect = {0, 0, 1, 1};
  rawImage->transform().scale = {1, 1, 1};
  rawImage->SetEnabled(kind != TalkScriptUtility::FigureKind::NONE);
}

// A silhouette needs no offset, because sprites are never trimmed.
void TalkRenderingPanel::ShowSilhouette(const Ref<Sprite>& sprite) {
  if (!sprite || sprite->height <= 0) return;
  _currentSprite = sprite;
  _kind = TalkScriptUtility::FigureKind::SILHOUETTE;
  rawImage->texture = sprite->texture;
  rawImage->uvRect = {sprite->uv.x, sprite->uv.y, sprite->uv.width, sprite->uv.height};
  float scale = SilhouetteScale(*_scriptPlayer->ViewSettings, _scriptPlayer->Variables.cameraType);
  rawImage->transform().scale = {sprite->width / sprite->height * scale, scale, scale};
  rawImage->SetEnabled(true);
}

void TalkRenderingPanel::FitSilhouette() { ShowSilhouette(Ref<Sprite>(_currentSprite)); }

}  // namespace velden
