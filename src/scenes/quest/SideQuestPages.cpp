#include "scenes/quest/SideQuestPages.h"

#include "data/GameDay.h"
#include "data/TimeLeft.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/system/ServerConstants.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(StageChoice)
CONTENT_COMPONENT(MaterialTitle)
CONTENT_COMPONENT(MaterialPage)
CONTENT_COMPONENT(TicketTitle)
CONTENT_COMPONENT(TicketPage)

namespace {

/// What sets a stage apart from the others of its quest, which all begin with the quest's name.
std::string OwnName(std::string const& stage, std::string const& quest)
{
    auto const name = stage.starts_with(quest) ? stage.substr(quest.size()) : stage;
    return std::string(Trim(name));
}

/// The rows are made when the list is first shown; all send the stage that is touched.
template <class Title>
void ListenTo(RowList<Title>& quests, Component& page, Event<int>& onChosen)
{
    quests.onNewRow = [&page, &onChosen](Title& title) {
        title.stages->onNewRow = [&page, &onChosen](StageChoice& stage) {
            stage.button->onClick.Subscribe(page, [&stage, &onChosen] { onChosen.Send(stage.stageId); });
        };
    };
}

}

void StageChoice::Show(data::rt::MaterialQuestStage const& stage, bool isOpen)
{
    auto const* quest = RuntimeData::Instance()->materialQuestData.getQuest(stage.master.materialQuestId);
    stageId = stage.questId();
    stageName->SetText(OwnName(stage.subtitle(), quest ? quest->master.title : ""));
    costNum->SetText(std::to_string(stage.master.stamina));
    button->SetInteractable(isOpen);
}

void StageChoice::Show(data::rt::TicketQuestStage const& stage)
{
    auto const* quest = RuntimeData::Instance()->ticketQuestData.getQuest(stage.master.ticketQuestId);
    stageId = stage.questId();
    stageName->SetText(OwnName(stage.subtitle(), quest ? quest->master.title : ""));
    ticketNum->SetText(fmt::format("-{}", stage.master.ticketQuantity));
    costNum->SetText(std::to_string(stage.master.stamina));
    evaluations->Show(stage.evaluations());
}

/// A harder stage follows once the one before is cleared.
void MaterialTitle::Show(data::rt::MaterialQuest const& quest)
{
    int const left = quest.left();
    ExternalResources::Show(banner, fmt::format("Scene/Quest/CategoryMaterial/{}.png", quest.master.bannerPath)).Forget();
    remainNum->SetText(fmt::format("あと{}回", left));
    remainNum->SetTextColor(ParseColor(left > 0 ? "sand" : "bad").value());
    newBadge->SetActive(left > 0);
    cannnotPlay->SetActive(left == 0);
    auto const uncleared = std::ranges::find_if(quest.stages, [](auto const& stage) { return !stage->cleared(); });
    auto const end = uncleared == quest.stages.end() ? uncleared : uncleared + 1;
    stages->Show(std::ranges::subrange(quest.stages.begin(), end), [left](StageChoice& row, auto const& stage) { row.Show(*stage, left > 0); });
}

void MaterialPage::Show()
{
    auto const today = GameDay(ServerClock::NetworkDate()).Parts();
    dayOfWeekJapan->SetText(DayName(today.weekday));
    dayOfWeekEnglish->SetText(fmt::format("{}/{}", today.month, today.day));
    ListenTo(*quests, *this, onChosen);
    quests->Show(RuntimeData::Instance()->materialQuestData.quests);
}

void TicketTitle::Show(data::rt::TicketQuest const& quest)
{
    constexpr int most = 999;
    int const owned = RuntimeData::Instance()->itemData.getItemNum(quest.master.ticketId);
    ExternalResources::Show(banner, fmt::format("Scene/Quest/CategoryTicket/{}.png", quest.master.bannerPath)).Forget();
    ticketName->SetText(Master::OrDefault(Master::ItemMaster::GetById(quest.master.ticketId)).Name());
    ticketNumText->SetText(owned > most ? fmt::format("{}+", most) : std::to_string(owned));
    description->SetText(quest.master.description);
    stages->Show(quest.stages, [](StageChoice& row, auto const& stage) { row.Show(*stage); });
}

void TicketPage::Show()
{
    auto const& runtime = *RuntimeData::Instance();
    almightyTicketNum->SetText(fmt::format("×{}", runtime.itemData.getItemNum(ServerConstants::Instance().questAlmighty)));
    ListenTo(*quests, *this, onChosen);
    quests->Show(runtime.ticketQuestData.quests);
    for (size_t place = 0; place < coming.size(); ++place)
        coming[place]->SetActive(runtime.ticketQuestData.quests.size() <= place + 1);
}

}
