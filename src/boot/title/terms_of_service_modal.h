// The terms: before the first game, and again whenever they have changed.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/confirm_modal.h"

namespace velden {

class TermsOfServiceModal : public ConfirmModal {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/TermsOfServiceModal";
  void Init(bool isFirst);  // otherwise they have changed
  void OnModalCloseAction() override;

 private:
  enum Step : std::uint32_t { SHOWN = 1, AGREED };
  void Report(Step step) const;

  Part<Button> _policyButton{this, "_policyButton"}, _privacyButton{this, "_privacyButton"};
  OptionalPart<TextElement> _titleText{this, "_titleText"}, _descriptionText{this, "_descriptionText"};
  bool _isFirst = false;
};

}  // namespace velden
