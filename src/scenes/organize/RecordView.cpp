#include "scenes/organize/RecordView.h"

#include "api/Api.h"
#include "api/RankingApi.h"
#include "app/scene/SceneManager.h"
#include "app/window/WindowUtility.h"
#include "scenes/organize/OrganizeViewModel.h"

namespace ziz {

void RecordView::Prepare(OrganizeSceneArgument const& argument)
{
    auto const& squad = *argument.timeAttackOrganizeInfo;
    report = argument.timeAttackReportParam;
    recordText->SetText(argument.recordTitle);
    power->Show({squad.power.character, squad.power.support, squad.power.zur, squad.power.weapon});
    staminaText->SetText(std::to_string(squad.stamina));
    for (int place = 0; place < int(places.size()); ++place)
    {
        auto const unit = std::ranges::find(squad.organizeView, place + 1, &RankedSquad::OrganizeView::unitNumber);
        places[size_t(place)]->Show(unit == squad.organizeView.end() ? UnitData::Look() : UnitData::LookOf(*unit));
    }
    reportButton->SetInteractable(report != nullptr);
    reportButton->OnClick(*this, &RecordView::Report);
}

Task<> RecordView::Report()
{
    bool const isMeant = co_await Agrees("問題があるプレイヤーを報告します。");
    if (!isMeant)
        co_return;
    auto const sent = co_await Api<RankingApi>().TimeAttackReport(*report);
    if (sent)
        WindowUtility::Tell("送信を完了しました。\nご協力ありがとうございます。").Forget();
}

}
