// The editor of the quest parties. It also renames and copies them, and the one that it shows goes on the next quest.
#pragma once
#include "frame/scenes/scene_opening.h"
#include "roster/party/editor/editor_base.h"

namespace velden {

class QuestPartyEditor : public PartyEditorBase {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyEdit";

  void UpdateFrame() override {
    if (IsSetup) UpdateButtonsOfTheParty();
  }
  bool HasWholeTag(int partyIndex) const;

 private:
  void UpdatePartyList() override;
  void BeforeShowing() override;
  void AfterShowing() override;
  void BindOwnButtons() override;
  void RedrawCombatPower() override;
  void RedrawPartyName() override;
  void OnPartyShown(int nowIndex, int beforeIndex) override;
  void AfterVisit(std::uint32_t setNo, bool isUpdated) override;
  Task FillParty(std::uint32_t setNo) override;

  void StartTutorialOfCompletion();
  void OpenFirstCityBless();
  void ShowNews() const;
  std::uint32_t CurrentCombatPower() const;

  void UpdateButtonsOfTheParty() const;
  Task OnPasteButtonClicked();
  Task PasteParty(int copyFromIndex, int copyToIndex);
  Task OnNameChangeButtonClicked();
  Task RenameParty(int index, String name);

  SceneOpening _opening;
  Part<Button> _nameChangeButton{this, "_nameChangeButton"};
  Part<Button> _copyButton{this, "_copyButton"}, _pasteButton{this, "_pasteButton"};
  Part<GameObject> _copyFromMark{this, "_copyFromMark"};
};

}  // namespace velden
