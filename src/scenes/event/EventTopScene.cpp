#include "scenes/event/EventTopScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/scene/argument/EventSceneArgument.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/event/RunningEvents.h"

namespace ziz {

CONTENT_COMPONENT(EventTitleItem)

void EventTitleItem::OnWake()
{
    for (auto const& way : {litButton, button})
        way->onClick.Subscribe(*this, [this] {
            EventSceneArgument argument;
            argument.eventId = eventId;
            SceneManager::Open(std::move(argument));
        });
}

void EventTitleItem::Show(data::rt::EventData const& event, bool isFirst)
{
    using namespace std::chrono;
    constexpr days longest{3650};
    eventId = event.id();
    ExternalResources::ShowOrHide(backGroundImage, event.master.eventBannerTop);
    auto const end = event.master.EndDate();
    auto const left = end - ServerClock::NetworkDate();
    bool const isOver = left <= left.zero(), isEndless = left > longest;
    period->SetActive(!isOver && !isEndless);
    dateOfEventText->SetActive(!isOver && !isEndless);
    dateAlwaysText->SetActive(isEndless);
    remainDayText->SetText(std::to_string(floor<days>(left).count()));
    dateOfEventText->SetText(fmt::format("{:%Y-%m-%d %H:%M}\n   ~ {:%Y-%m-%d %H:%M}", event.master.StartDate(), end));
    litButton->SetActive(isFirst);
    button->SetActive(!isFirst);
}

void EventTopView::Show()
{
    constexpr size_t inView = 4;
    auto const running = RunningEvents();
    if (!running.empty())
        ExternalResources::Show(background, running.front()->IllustSet().backgroundImage).Forget();
    events->Show(running, [&](EventTitleItem& title, auto const& event) { title.Show(*event, event == running.front()); });
    more->SetActive(running.size() > inView);
}

Task<> EventTopScene::Prepare(bool)
{
    co_await Api<SyncApi>().EventInfo();
    LoadTemplate<EventTopView>("event/Events", Object()).Show();
}

}
