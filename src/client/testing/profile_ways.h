// For roads: opening a character's profile by a long press, and reading it. The class `Ways` leads to the thumbnail.
#pragma once
#include "client/testing/road.h"
#include "engine/ui/text_element.h"
#include "frame/input/input_locks.h"
#include "frame/screens/open_list.h"
#include "roster/profiles/profile_skills.h"

namespace velden {

template <class Ways>
class ProfileWays : public Ways {
 protected:
  using Ways::app;
  static constexpr auto Profile = "ThumbnailDetailModal";

  void Settle() {
    app->stage.Step(3);
    this->WaitUntil([] { return !TouchCover::IsUp(); });
    app->stage.Wait(0.3);
  }
  void TouchInProfile(const char* name) {
    this->Touch(Format("{0}/{1}", Profile, name).str().c_str());
    Settle();
  }
  void LeaveByButton() {  // by its own button if the footer's can't be reached
    this->Touch(FindInProfile("_btnBack").activeSelf() ? "ThumbnailDetailModal/_btnBack" : "_backButton");
    Settle();
  }
  void Back() {
    app->stage.PressBack();
    Settle();
  }
  void HoldUntilOpen(GameObject& thumbnail) {
    Settle();
    _openBefore = OpenList::Names();
    app->stage.Hold(thumbnail, 1.2);
    Settle();
    ASSERT_TRUE(IsOpen());
  }
  void ExpectClosed() {
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(OpenList::Names(), _openBefore);
  }
  bool IsOpen() { return app->stage.world.Find(Profile) != nullptr; }
  GameObject& FindInProfile(const char* name) { return *app->stage.world.Find(Profile)->FindDeep(name); }
  std::string TextOf(const char* name) { return FindInProfile(name).template Get<TextElement>()->text->str(); }
  std::string CharacterName() {
    return FindInProfile("_headBlock").FindDeep("_nameText")->template Get<TextElement>()->text->str();
  }
  std::vector<std::string> Texts() { return app->stage.Texts(); }
  std::vector<SkillPanel*> SkillPanels() {
    return FindInProfile("_shadeScrlListContent").template GetInChildren<SkillPanel>();
  }
  void TapModel() {
    app->stage.Tap(FindInProfile("_touch3dCharaOpe"));
    app->stage.Step(2);
  }
  String _openBefore;
};

}  // namespace velden
