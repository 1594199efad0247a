#include "players/rows/team_row.h"

#include "api/ranking/combat_power.h"
#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TeamRow)
VELDEN_COMPONENT(TeamQuestionModal, "ModalMatchingSelectController")
VELDEN_COMPONENT(TeamNoticeModal, "ModalNextTimeController")

namespace {

constexpr struct {
  const char *log, *title, *question, *submit, *cancel, *notice;
} Texts[] = {  // by TeamAction
    {"チームから外す", "チームから外す", "選択したユーザーを\nチームから外しますか？", "外す", "キャンセル",
     "選択したユーザーを\nチームから外しました。\n次のマッチングから適用されます。"},
    {"チームから脱退", "チームから離脱する", "在籍しているチームから、\n離脱しますか？", "離脱する", "キャンセル",
     "在籍しているチームから\n離脱しました。\n次のマッチングから適用されます。"},
    {"チーム参加申請", "チーム参加申請",
     "自分のチームに、\n以下のフレンドから参加申請が届いています。\n参加申請を許可しますか？", "許可する", "拒否する",
     "チームへの参加を許可しました。\n次のマッチングから適用されます。"},
    {"チーム勧誘あり", "チームに加入する",
     "以下のフレンドがリーダーを務める\nチームから勧誘が届いています。\n現在所属しているチームを離脱し、\n加入しますか"
     "？",
     "加入する", "キャンセル", "チームに加入しました。\n次のマッチングから適用されます。"},
    {"チームに誘う", "チームに誘う",
     "以下のフレンドを自分のチームに誘いますか？\n※相手からの承諾後、チームに追加されます。", "誘う", "キャンセル",
     ""}};
const auto& TextsOf(TeamAction action) { return Texts[static_cast<int>(action)]; }

}  // namespace

std::array<Button*, 5> TeamRow::Buttons() const {
  return {_removeButton.get(), _leaveTeamButton.get(), _acceptButton.get(), _joinButton.get(), _inviteButton.get()};
}

void TeamRow::Initialize() {
  PlayerRow::Initialize();
  for (int action = 0; Button * button : Buttons())
    OnClick(button, [this, action = static_cast<TeamAction>(action++)] { return Ask(action); });
}

void TeamRow::Set(const Ref<CommonCombatPowerRankingInfo>& info, const Options& options) {
  ShowPlayer(PlayerOfRow::From(info),
             {.hasProfile = options.hasProfile, .profile = {.opener = options.opener}, .showsTagWithoutEmblem = false});
  _leaderMark->SetActive(options.isLeader);
  _climbingMark->SetActive(options.floor != 0);
  for (int action = 0; Button * button : Buttons())
    button->gameObject().SetActive(std::ranges::count(options.actions, static_cast<TeamAction>(action++)) > 0);
}

Task TeamRow::Ask(TeamAction action) {
  Log::Debug(TextsOf(action).log);
  if (!co_await AnswerOf<TeamQuestionModal>(TeamQuestionModal::PREFAB, action)) co_return;
  if (action == TeamAction::INVITE) co_return;
  SubScreen<TeamNoticeModal> notice(TeamNoticeModal::PREFAB);
  notice->Open(action);
  co_await notice.Closed();
}

void TeamQuestionModal::Init(TeamAction action) {
  const auto& texts = TextsOf(action);
  _modalTitleText->text = texts.title;
  _modalDescriptionText->text = texts.question;
  _submitButtonText->text = texts.submit;
  _cancelButtonText->text = texts.cancel;
  Open();
}

void TeamNoticeModal::Open(TeamAction action) {
  _modalTitleText->text = TextsOf(action).title;
  _modalDescriptionText->text = TextsOf(action).notice;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
