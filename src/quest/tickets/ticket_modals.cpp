#include "quest/tickets/ticket_modals.h"

#include "basics/define.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/menu/footer_menu.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "quest/parts/amounts.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TicketShortageModal, "QuestTicketNothingModalController")
VELDEN_COMPONENT(QuestTicketUseModal, "QuestTicketUseModalController")

void QuestTicketModal::OpenForTicket(const String& name, std::uint64_t ticketEnd) {
  DateTime end = Utility::ToDateTime(ticketEnd);
  bool isLimited = ticketEnd < Utility::ToUnixTime(Common::Define::NoEnd());
  _ticketNameText->text = name;
  _ticketEndText->gameObject().SetActive(isLimited);
  if (isLimited) _ticketEndText->text = Format("期間限定：{0} まで", end.ToString(Utility::DateTimeFormat));
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void TicketShortageModal::Open(const MasterItemQuestTicketRecord& record, std::uint32_t heldTickets,
                               std::uint32_t ticketCost) {
  _itemThumbnail->Set(EnumItemType::QUEST_TICKET, record.Id, 0);
  _ticketDescriptionText->text = record.Description;
  _ticketNumText->text = ToText(heldTickets);
  _ticketCostText->text = ToText(ticketCost);
  OpenForTicket(record.DisplayName, record.End);
}

void QuestTicketUseModal::Open(const String& name, std::uint32_t heldTickets, std::uint32_t ticketCost,
                               const String& thumbnailPath, std::uint64_t ticketEnd, bool isAuto) {
  std::int64_t before = heldTickets;
  _ticketBeforeNumText->text = ToText(std::min(before, MostTicketsShown));
  _ticketAfterNumText->text = ToText(std::min(before - ticketCost, MostTicketsShown));
  if (isAuto) _modalDescriptionText->text.value += "\n※Auto周回中は自動でチケットを消費して進みます。";
  _icon.Load(_iconTicket, thumbnailPath);
  OnClick(_decideButton, [this] {
    *result = true;
    _closeButton->interactable = false;
    ModalClose();
  });
  OpenForTicket(name, ticketEnd);
}

}  // namespace velden
