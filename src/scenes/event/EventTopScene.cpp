#include "scenes/event/EventTopScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/scene/Ways.h"
#include "data/TimeLeft.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/event/RunningEvents.h"

namespace ziz {

CONTENT_COMPONENT(EventTitleItem)

namespace {

/// Whole days; on the last one, hours, and then minutes.
std::pair<int64_t, char const*> Largest(TimeSpan left)
{
    using namespace std::chrono;
    if (left >= days(1))
        return {floor<days>(left).count(), "日"};
    if (left >= hours(1))
        return {floor<hours>(left).count(), "時間"};
    return {floor<minutes>(left).count(), "分"};
}

}

void EventTitleItem::OnWake()
{
    for (auto const& way : {litButton, button})
        way->onClick.Subscribe(*this, [this] { isOver ? Ways::Exchange(eventId) : Ways::Event(eventId, false); });
}

void EventTitleItem::Show(data::rt::EventData const& event, bool isFirst)
{
    eventId = event.id();
    isOver = !event.isEventActive();
    ExternalResources::ShowOrHide(backGroundImage, event.master.eventBannerTop);
    auto const now = ServerClock::NetworkDate(), end = isOver ? event.master.ShopEndDate() : event.master.EndDate();
    bool const isEndless = now < end && TimeLeftText(end).empty();
    period->SetActive(now < end && !isEndless);
    dateAlwaysText->SetActive(isEndless);
    auto const [count, unit] = Largest(end - now);
    remainDayText->SetText(std::to_string(count));
    remainUnitText->SetText(unit);
    dateOfEventText->SetText(isOver      ? "交換期間"
                             : isEndless ? "いつでも遊べます"
                                         : fmt::format("{:%Y-%m-%d %H:%M}\n   ~ {:%Y-%m-%d %H:%M}", event.master.StartDate(), end));
    litButton->SetActive(isFirst);
    button->SetActive(!isFirst);
    for (auto const& way : {litButton, button})
        way->SetText(isOver ? "交換所へ" : "会場へ");
}

void EventTopView::Show()
{
    auto const open = OpenEvents();
    if (!open.empty())
        ExternalResources::Show(background, open.front()->IllustSet().backgroundImage).Forget();
    events->Show(open, [&](EventTitleItem& title, auto const& event) { title.Show(*event, event == open.front()); });
    nothing->SetActive(open.empty());
}

Task<> EventTopScene::Prepare(bool)
{
    co_await Api<SyncApi>().EventInfo();
    LoadTemplate<EventTopView>("event/Events", Object()).Show();
}

}
