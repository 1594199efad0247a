// The tags that show something in front of the scene: an illustration, an item, an emblem, the notice of a rise in
// trust.
#include "frame/popups/popup.h"
#include "talk/tags/panel_tags.h"
#include "talk/view/talk_stage_utility.h"

namespace velden {
namespace {

VELDEN_ENUM(IMAGE_2D_ANIM_TYPE, DIRECT, FADE, SLIDE_LEFT, SLIDE_RIGHT, SLIDE_BOTTOM)
VELDEN_ENUM(ITEM_ANIM_TYPE, NORMAL)

class TalkImage2DTag : public BaseTalkTag {
 protected:
  void Play(std::span<const char* const> states, IMAGE_2D_ANIM_TYPE type, bool waits) {
    if (NameOf(type).IsNull()) return ReleaseScript();
    _state = states[static_cast<std::size_t>(type)];
    _view->fullScreenImage2D->Get<Animator>()->Play(_state);
    if (!waits || type == IMAGE_2D_ANIM_TYPE::DIRECT) ReleaseScript();
  }

 private:
  void UpdateHolding() override {
    if (!IsPlayingState(*_view->fullScreenImage2D->Get<Animator>(), _state)) ReleaseScript();
  }
  const char* _state = "";
};

struct Image2DInArgs {
  static constexpr auto Form = "<2dImageIn, , 1, 1>";
  ResourceId<TalkResource::IMAGE_2D> Picture;
  IMAGE_2D_ANIM_TYPE AnimType{};
  StrictFlag IsWaitAnim;
};
class TalkTag2DImageIn : public TalkTag<Image2DInArgs, TalkImage2DTag> {
  void Start() override {
    static constexpr const char* AnimStateNameIn[] = {"Stay", "FadeIn", "SlideInFromLeft", "SlideInFromRight",
                                                      "SlideInFromBottom"};
    Image& image = *_view->fullScreenImage2D;
    image.sprite = _variables->image2dSprites.FindById(_args.Picture);
    image.SetEnabled(bool(image.sprite));
    TalkStageUtility::FitPicture(image, {0, TalkScriptView::ScreenHeight});
    Play(AnimStateNameIn, _args.AnimType, _args.IsWaitAnim);
  }
};
VELDEN_TALK_TAG(TalkTag2DImageIn)

struct Image2DOutArgs {
  static constexpr auto Form = "<2dImageOut, 1, 1>";
  IMAGE_2D_ANIM_TYPE AnimType{};
  StrictFlag IsWaitAnim;
};
class TalkTag2DImageOut : public TalkTag<Image2DOutArgs, TalkImage2DTag> {
  void Start() override {
    static constexpr const char* AnimStateNameOut[] = {"Wait", "FadeOut", "SlideOutToLeft", "SlideOutToRight",
                                                       "SlideOutToBottom"};
    Play(AnimStateNameOut, _args.AnimType, _args.IsWaitAnim);
  }
};
VELDEN_TALK_TAG(TalkTag2DImageOut)

struct ItemImageArgs {
  static constexpr auto Form = "<image, >";
  ResourceId<TalkResource::ITEM> Item;
  ITEM_ANIM_TYPE AnimType{};
};
void TalkTagItemImage(const ItemImageArgs& args, TalkScriptManager& player) {
  Image& image = *player.View->itemImage;
  image.sprite = player.Variables.itemSprites.FindById(args.Item);
  if (image.sprite) image.gameObject().parent()->transform.SetSize({image.sprite->width, image.sprite->height});
  player.View->PlayItemAnim(args.AnimType == ITEM_ANIM_TYPE::NORMAL ? "In" : "", TalkScriptView::ITEM_TYPE::BASIC);
}
VELDEN_TALK_FUNCTION(TalkTagItemImage)

struct ItemImageOffArgs {
  static constexpr auto Form = "<imageOff>";
  ITEM_ANIM_TYPE AnimType{};
};
void TalkTagItemImageOff(const ItemImageOffArgs& args, TalkScriptManager& player) {
  player.View->PlayItemAnim(args.AnimType == ITEM_ANIM_TYPE::NORMAL ? "Out" : "", TalkScriptView::ITEM_TYPE::BASIC);
}
VELDEN_TALK_FUNCTION(TalkTagItemImageOff)

struct EmblemInArgs {
  static constexpr auto Form = "<emblemIn, >";
  static constexpr bool KeepsInnerSpaces = true;
  String EmblemId = "";
};
void TalkTagEmblemIn(const EmblemInArgs& args, TalkScriptManager& player) {
  player.View->PlayItemAnim("In", TalkScriptView::ITEM_TYPE::EMBLEM);
  player.View->talkEmblem->Set(args.EmblemId);
}
VELDEN_TALK_FUNCTION(TalkTagEmblemIn)

struct EmblemOutArgs {
  static constexpr auto Form = "<emblemOut>";
};
void TalkTagEmblemOut(const EmblemOutArgs&, TalkScriptManager& player) {
  player.View->PlayItemAnim("Out", TalkScriptView::ITEM_TYPE::EMBLEM);
}
VELDEN_TALK_FUNCTION(TalkTagEmblemOut)

struct LevelUpArgs {
  static constexpr auto Form = "<levelUp>";
};
class TalkTagLevelUpPop : public TalkTag<LevelUpArgs> {
  void Start() override {
    std::uint32_t level = _variables->trustLevel, before = std::max(level, 1u) - 1;
    String message = Format("{0}の信頼度が上昇しました\nLv.{1} → {2}", _variables->trustRiderName, before, level);
    _popup = Popup::Ok("確認", message, {.yesSe = Popup::SILENT});
  }
  void UpdateHolding() override {
    if (_popup.Answer().IsOver()) ReleaseScript();
  }
  void ReleaseScript() override {
    TalkTag::ReleaseScript();
    _popup.Close();
  }
  Popup _popup;
};
VELDEN_TALK_TAG(TalkTagLevelUpPop)

}  // namespace
}  // namespace velden
