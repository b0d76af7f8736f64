#include "scenes/title/GamePolicyConfirmWindow.h"

namespace ziz {

void GamePolicyConfirmWindow::Prepare(bool isChanged)
{
    Fill(isChanged ? "利用規約 及び プライバシーポリシーの更新" : "利用規約 及び プライバシーポリシー",
         "ゲームを始めるには、利用規約と\nプライバシーポリシーへの同意が必要です。",
         {{WindowResult::Cancel, "同意しない"}, {WindowResult::Ok, "同意する"}});
}

}
