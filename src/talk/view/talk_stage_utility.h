// The talk player's tools for pictures and models.
#pragma once
#include "engine/objects/game_object.h"
#include "talk/script/talk_script_utility.h"

namespace velden {

class Canvas;
class Image;
class TalkScriptView;

struct TalkStageUtility {
  // The image keeps its picture's proportions, and becomes as high as `screen` or the device's screen.
  static void FitPicture(Image& image, Vector2 screen);
  static void FitPictureToScreen(Image& image, const Canvas& canvas);

  static void SettleChains(Ptr<GameObject> modelObject, std::int32_t steps = 50);
  static void PutAside(const std::vector<Ptr<GameObject>>& models, GameObject* parent);  // hides them under `parent`
  static void ChangeMonsterBlinkType(const TalkScriptView& view, TalkPosition position,
                                     TalkScriptUtility::BLINK_TYPE blinkType);
};

}  // namespace velden
