#pragma once

#include <string>

namespace Zorvan {

// A text of the user interface: its key in the master data, and what stands when that has none.
struct ClientText {
  const char* Key;
  const char* Japanese;

  std::string operator()() const;
};

// What the client of the web API says to the user.
namespace ClientTexts {

inline constexpr ClientText Error{"Error", "エラー"};
inline constexpr ClientText Close{"Close", "閉じる"};
inline constexpr ClientText ErrorReturnTitle{"ErrorReturnTitle", "タイトルに戻る"};
inline constexpr ClientText NetworkConnectionFailed{"NetworkConnectionFailed",
                                                    "ネットワーク接続に失敗しました。"};
inline constexpr ClientText ReturnToTitleScreen{"ReturnToTitleScreen",
                                                "タイトル画面に戻ります。"};
inline constexpr ClientText NetworkConnectionFailedReturnToTitleScreen{
    "NetworkConnectionFailedReturnToTitleScreen",
    "ネットワーク接続に失敗しました。\nタイトル画面に戻ります。"};
inline constexpr ClientText InGameDataHasBeenUpdatedReturnToTitleScreen{
    "InGameDataHasBeenUpdatedReturnToTitleScreen",
    "ゲーム内データが更新されました。\nタイトル画面に戻ります。"};
inline constexpr ClientText ThereIsNewDataReturnToTitleScreen{
    "ThereIsNewDataReturnToTitleScreen", "新しいデータがあります。\nタイトル画面に戻ります。"};
inline constexpr ClientText UnderMaintenanceReturnToTheTitleScreen{
    "UnderMaintenanceReturnToTheTitleScreen", "メンテナンス中です。\nタイトル画面に戻ります。"};
inline constexpr ClientText CommunicationErrorOccurrenceError{
    "CommunicationErrorOccurrenceError",
    "通信エラーが発生しました\n通信状況をご確認のうえ、接続を再度お試しください。"};
inline constexpr ClientText Retry{"Retry", "リトライ"};
inline constexpr ClientText ReturnToTitle{"ReturnToTitle", "タイトルへ戻る"};
inline constexpr ClientText ExitDo{"ExitDo", "退出する"};
// The help pages' addresses stand in the master data only.
inline constexpr ClientText UrlFaq{"UrlFaq", ""};
inline constexpr ClientText UrlContact{"UrlContact", ""};

}  // namespace ClientTexts

}  // namespace Zorvan
