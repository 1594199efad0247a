// The windows that tell that a quest's tickets are too few, and ask whether to use them.
#pragma once
#include "frame/screens/modal.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/thumbnails/item_thumbnail.h"

namespace velden {

struct MasterItemQuestTicketRecord;

class QuestTicketModal : public ModalWindow {
 public:
  void Initialize() override { SetUsualCloseAction(); }

 protected:
  void OpenForTicket(const String& name, std::uint64_t ticketEnd);

 private:
  Part<TextElement> _ticketNameText{this, "_ticketDispNameText"}, _ticketEndText{this, "_ticketEndText"};
};

class TicketShortageModal : public QuestTicketModal {
 public:
  static constexpr auto PREFAB = "UI/QuestDetail/Prefab/TicketNothingModal";
  void Open(const MasterItemQuestTicketRecord& record, std::uint32_t heldTickets, std::uint32_t ticketCost);

 private:
  Part<ItemThumbnail> _itemThumbnail{this, "_itemThumbController"};
  Part<TextElement> _ticketDescriptionText{this, "_ticketDescriptionText"};
  Part<TextElement> _ticketNumText{this, "_ticketNumText"}, _ticketCostText{this, "_ticketCostText"};
};

class QuestTicketUseModal : public QuestTicketModal {
 public:
  static constexpr auto PREFAB = "UI/QuestDetail/Prefab/TicketUseModal";

  Ref<bool> result = New<bool>(false);  // true: use them
  void Open(const String& name, std::uint32_t heldTickets, std::uint32_t ticketCost, const String& thumbnailPath,
            std::uint64_t ticketEnd, bool isAuto);

 private:
  Part<TextElement> _ticketBeforeNumText{this, "_ticketBeforeNumText"};
  Part<TextElement> _ticketAfterNumText{this, "_ticketAfterNumText"};
  Part<TextElement> _modalDescriptionText{this, "_modalDescriptionText"};
  Part<Button> _decideButton{this, "_btnDecide"};
  Part<AtlasImage> _iconTicket{this, "_iconTicket"};
  LatestSprite _icon;
};

}  // namespace velden
