// The pages that show and change what the device is connected to.
#include "api/tower/tower_calls.h"
#include "engine/objects/log.h"
#include "engine/ui/input/input_field.h"
#include "launch/identifier_manager.h"
#include "net/connection.h"
#include "state/adjust_sdk_manager.h"
#include "state/home/notification_manager.h"
#include "state/modes/tower_common.h"
#include "storage/local_save_manager.h"
#include "tools/debug_menu/debug_connection.h"
#include "tools/debug_menu/debug_menu.h"

namespace velden {

// Its values can be changed until the login.
class DebugConnectPanel : public Component {
  void Created() override {
    OnClick(_saveButton, [this] { Tell(Save()); });
    OnClick(_loadButton, [this] {
      Tell(DebugConnection::Load() ? "読み込みました" : "読み込める接続先がありません");
      Show();
    });
    OnClick(_deleteButton, [this] {
      DebugConnection::Delete();
      Tell("削除しました");
    });
    Show();
  }
  void Show() {
    Connection& connection = *Connection::state;
    const String* values[] = {&connection.hostName, &connection.apiHost, &connection.downloadHost, &connection.webHost,
                              &connection.systemVersion};
    for (int i = 0; i < _values.Count(); ++i) {
      _values[i]->SetTextWithoutNotify(*values[i]);
      _values[i]->interactable = DebugConnection::MayChange();
    }
    _loadButton->interactable = DebugConnection::MayChange();
  }
  const char* Save() {
    Connection& connection = *Connection::state;
    if (DebugConnection::MayChange()) {
      if (!DebugConnection::IsHostName(_values[0]->Text().view())) return "接続名には英数字と「-」だけが使えます";
      String* values[] = {&connection.hostName, &connection.apiHost, &connection.downloadHost, &connection.webHost,
                          &connection.systemVersion};
      for (int i = 0; i < _values.Count(); ++i) *values[i] = _values[i]->Text();
    }
    try {
      DebugConnection::Save("");
    } catch (const SaveFailure&) {
      return "保存できませんでした";
    }
    return "保存しました";
  }
  void Tell(const char* text) { _logText->text = text; }

  PartList<InputField> _values{this, "_value"};
  Part<Button> _saveButton{this, "_saveButton"}, _loadButton{this, "_loadButton"}, _deleteButton{this, "_deleteButton"};
  Part<TextElement> _logText{this, "_logText"};
};
VELDEN_COMPONENT(DebugConnectPanel)

class DebugPushPanel : public Component {
  void Enabled() override {
    auto notices = NotificationManager::Instance();
    _topicLabelText->text = "トピック：" + notices->GetActiveTopic();
    _splitLabelText->text = Format("分割設定：{0}", notices->IsTopicDivided() ? "True" : "False");
    Log::Debug(Format("DebugPushInfoController-userId=[{0}]", notices->GetUserId()));
  }
  Part<TextElement> _topicLabelText{this, "_topicLabelText"}, _splitLabelText{this, "_splitLabelText"};
};
VELDEN_COMPONENT(DebugPushPanel, "DebugPushInfoController")

class DebugTrackingPanel : public Component {
  void Enabled() override {
    auto tracking = AdjustSDKManager::Instance();
    const String& vendor = IdentifierManager::Instance()->IDFV;
    bool isTarget = tracking->HasTrackingQuestion();
    _adidLabelText->text = tracking->GetTrackingADID();
    _idfaLabelText->text = tracking->GetTrackingIDFA();
    _idfvLabelText->text = vendor.IsNullOrEmpty() ? String("非対応") : vendor;
    _confirmStatusLabelText->text = "承認状態：" + tracking->GetTrackingAuthorizationStatusString();
    _osJudgeLabelText->text = isTarget ? "ＯＳ判定：対象ＯＳ" : "ＯＳ判定：非対象ＯＳ";
    _questClearLabelText->text = !isTarget                   ? "クエスト：非対応"
                                 : tracking->MayAskToTrack() ? "クエスト：クリア済み"
                                                             : "クエスト：未クリア";
  }
  Part<TextElement> _adidLabelText{this, "_adidLabelText"}, _idfaLabelText{this, "_idfaLabelText"},
      _idfvLabelText{this, "_idfvLabelText"}, _confirmStatusLabelText{this, "_confirmStatusLabelText"},
      _osJudgeLabelText{this, "_osJudgeLabelText"}, _questClearLabelText{this, "_questClearLabelText"};
};
VELDEN_COMPONENT(DebugTrackingPanel, "DebugTrackingInfoController")

class DebugTowerRankingPanel : public Component {
  void Created() override {
    OnClick(_showButton, [this] {
      const auto& ranking = *TowerCommon::state->OwnDefeatRanking;
      _myRankText->text = ToText(ranking.Rank);
      _myRankPoint->text = ToText(ranking.Score);
      _enterMemberNum->text = ToText(ranking.RankingMax);
    });
  }
  Part<TextElement> _myRankText{this, "_myRankText"}, _myRankPoint{this, "_myRankPoint"},
      _enterMemberNum{this, "_enterMemberNum"};
  Part<Button> _showButton{this, "_showButton"};
};
VELDEN_COMPONENT(DebugTowerRankingPanel, "DebugItemTowerPtRankingCheckController")

}  // namespace velden
