#include "scenes/quest/SquadWindows.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "platform/content/ContentFile.h"
#include "scenes/organize/OrganizeWindows.h"
#include "scenes/quest/StageWindows.h"
#include "scenes/quest/TowerPage.h"
#include "ui/FuelWindow.h"
#include "ui/details/RestrictionWindow.h"

namespace ziz {

CONTENT_COMPONENT(SquadSelectWindow)
CONTENT_COMPONENT(SquadSetWindow)

namespace {

std::string LimitText(int limit)
{
    return limit == 0 ? "なし" : fmt::format("{}部隊", limit);
}

/// A button for their list; the one of a tower's floor is told at once.
void ShowRestriction(Button& button, Text& first, SortieStage const& stage)
{
    auto const& conditions = stage.demands.conditions;
    bool const isTower = stage.type == QuestType::Hive;
    button.SetActive(!conditions.empty() && !isTower);
    first.SetActive(!conditions.empty() && isTower);
    if (conditions.empty())
        return;
    first.SetText(conditions.front()->title);
    RestrictionRow::ShowIcon(button.Object().FindDeep("icon")->Get<Image>(), *conditions.front());
    button.onClick.Subscribe(button, [conditions] { DialogManager::Open<QuestRestrictionWindow>(conditions).Forget(); });
}

}

void SquadSelectWindow::Prepare(SortieStage chosen, std::shared_ptr<NextSortie> next, bool isBack)
{
    stage = std::move(chosen);
    sortie = std::move(next);
    if (isBack && (stage->type == QuestType::Main || stage->type == QuestType::Hive))
        showSeType = SEType::None;
    stageName->SetText(stage->number + "　" + stage->title);
    groupRestriction->SetText(LimitText(stage->squadLimit));
    ShowRestriction(*restriction, *organizeConditionText, *stage);
    for (size_t place = 0; place < squads.size(); ++place)
        ListenTo(*squads[place], place);
    squads.back()->SetActive(stage->squadLimit != 1);
    sortieButton->OnClick(*this, &SquadSelectWindow::Sortie);
    if (MayRepeat())
        repeats->Prepare(*data::rt::LastStage::Of(stage->type, stage->id), sortie->repeat, sortie->background);
    repeats->onChanged.Subscribe(*this, [this] { Show(); });
    Show();
    if (sortie->repeat.IsOn() && AutoPlayCover::IsOn())
        SortieAgain().EndWith(Token()).Forget();
}

void SquadSelectWindow::ListenTo(SquadRow& row, size_t place)
{
    bool const mayBorrow = stage->type == QuestType::Main || (stage->type == QuestType::Event && !stage->demands.gate);
    row.SetPlace(int(place) + 1);
    row.mercenaryButton->SetActive(mayBorrow);
    row.selectButton->onClick.Subscribe(*this, [this, place] { Choose(place).EndWith(Token()).Forget(); });
    row.editButton->onClick.Subscribe(*this, [this, place] { Edit(place).EndWith(Token()).Forget(); });
    row.mercenaryButton->onClick.Subscribe(*this, [this, place] { Wish(place, 0); });
}

void SquadSelectWindow::Show()
{
    auto const& numbers = sortie->Squads().numbers;
    bool const mayBorrow = sortie->background == data::rt::BackgroundRepeatState::None;
    squads[0]->Show(*stage, numbers[0]);
    squads[1]->Show(*stage, numbers[1], numbers[0]);
    for (size_t place = 0; place < squads.size(); ++place)
    {
        bool const isTaken = numbers[place] > 0;
        auto& select = *squads[place]->selectButton;
        select.SetText(isTaken ? "部隊を変える" : "部隊を加える");
        select.Object().FindDeep("icon")->Get<Image>()->SetSprite(Sprite::Load(ContentPath(isTaken ? "icons/swap.png" : "icons/plus.png")));
        squads[place]->editButton->SetInteractable(isTaken);
        squads[place]->mercenaryButton->SetInteractable(isTaken && mayBorrow);
    }
    if (MayRepeat())
        repeats->Show();
    ShowSortie();
}

/// The button is pale while the squads share a unit. Whatever else keeps them here is told once it is pressed.
void SquadSelectWindow::ShowSortie()
{
    auto const& numbers = sortie->Squads().numbers;
    auto const isShared = SharedWith(data::rt::UnitsOfSquad(numbers[0]), data::rt::UnitsOfSquad(numbers[1]));
    sortieButton->Object().Get<Image>()->SetColor(*ParseColor(std::ranges::any_of(isShared, std::identity()) ? "mist" : "white"));
    price->SetText(stage->type == QuestType::Bossrush ? "" : std::to_string(stage->demands.fuel));
    bool const mayAddOne = stage->squadLimit == 0 && numbers[0] != 0 && numbers[1] == 0;
    hint->SetText(mayAddOne ? "2つ目の部隊は、なくても出撃できます。" : "");
    repeats->SetActive(MayRepeat());
}

/// On a map this is offered there.
bool SquadSelectWindow::MayRepeat() const
{
    return stage->type == QuestType::Event && stage->demands.isPaidWithUnits && !stage->demands.gate;
}

void SquadSelectWindow::Wish(size_t place, int edited)
{
    sortie->repeat.Stop();  // once the squad has changed, the player says anew how often it goes
    result = {place, edited};
    Press(WindowResult::Transition);
}

Task<bool> SquadSelectWindow::IsStillOpen()
{
    if (stage->type != QuestType::Hive)
        co_return true;
    bool const isToday = co_await IsStillTowerDay();
    if (!isToday)
        GeneralWindow::OnPressed(WindowResult::Cancel);  // the quests have opened anew below
    co_return isToday;
}

Task<> SquadSelectWindow::Edit(size_t place)
{
    bool const isOpen = co_await IsStillOpen();
    if (isOpen)
        Wish(place, sortie->Squads().numbers[place]);
}

Task<> SquadSelectWindow::Choose(size_t place)
{
    bool const isOpen = co_await IsStillOpen();
    if (!isOpen)
        co_return;
    auto const answer = co_await DialogManager::Open<SquadSetWindow>(*stage, sortie, place);
    if (answer.code == WindowResult::Transition)
        co_return Wish(place, answer.data.edited);
    Show();
}

Task<> SquadSelectWindow::Sortie()
{
    constexpr int Se_Sortie = 6702;
    WindowWork const work(*this);
    Sound::Se(Se_Sortie);
    auto const player = co_await Api<SyncApi>().UserInfo();
    if (!player)
        co_return;
    bool const mayGo = co_await MayGo();
    if (mayGo)
        OnPressed(WindowResult::Ok);
}

Task<> SquadSelectWindow::SortieAgain()
{
    constexpr double patience = 5;
    autoPlay->Continue();
    autoPlay->onStopped.Subscribe(*this, [this] { Press(WindowResult::Cancel); });
    co_await Seconds(patience);
    if (!AutoPlayCover::IsOn() || IsClosed())
        co_return;
    co_await Sortie();
    if (!IsClosed())
        autoPlay->Set(false);  // something keeps them here: the player decides
}

Task<bool> SquadSelectWindow::MayGo()
{
    bool const isOpen = co_await IsStillOpen();
    if (!isOpen)
        co_return false;
    auto const& squads = sortie->Squads();
    std::vector<data::rt::Unit> units;
    for (int const number : squads.numbers)
        std::ranges::copy(data::rt::UnitsOfSquad(number), std::back_inserter(units));
    if (auto const why = WhyNotSortie(stage->demands, stage->squadLimit, squads); !why.empty())
    {
        co_await WindowUtility::Tell(why);
        co_return false;
    }
    if (auto const faults = data::rt::FaultsOf(units, stage->demands.gate); !faults.empty())
    {
        co_await DialogManager::Open<OrganizeRestrictionWindow>(faults);
        co_return false;
    }
    if (data::rt::HasTraveller(units))
    {
        co_await WindowUtility::Tell("遠征中の操縦士が編成されているため\n出撃できません。");
        co_return false;
    }
    auto const isFuelled = co_await HasFuel();
    co_return isFuelled;
}

/// Without a map the squad's own fuel is taken at once, too.
Task<bool> SquadSelectWindow::HasFuel()
{
    int const fuel = FuelToBegin(stage->demands, data::rt::UnitsOfSquad(sortie->Squads().numbers[0]), NextSortie::Lent().isMutualFollow);
    int const missing = fuel - RuntimeData::Instance()->userStatus.Stamina();
    if (missing > 0)
        co_await DialogManager::Open<FuelWindow>(missing);
    co_return missing <= 0;
}

void SquadSetWindow::Prepare(SortieStage wanted, std::shared_ptr<NextSortie> next, size_t place)
{
    stage = std::move(wanted);
    sortie = std::move(next);
    former = chosen = sortie->Squads();
    result.place = place;
    title->SetText(fmt::format("部隊{}を選ぶ", place + 1));
    stageName->SetText(stage->number + "　" + stage->title);
    groupRestriction->SetText(LimitText(stage->squadLimit));
    ShowRestriction(*restriction, *organizeConditionText, *stage);
    squads->Show(std::views::iota(1, data::rt::Group::Count + 1), [this](SquadRow& row, int number) {
        row.Show(*stage, number);
        row.selectButton->onClick.Subscribe(*this, [this, number] { Pick(number); });
        row.releaseButton->onClick.Subscribe(*this, [this, number] { Release(number); });
        row.editButton->onClick.Subscribe(*this, [this, number] {
            result.edited = number;
            Press(WindowResult::Transition);
        });
    });
    Show();
}

/// A newcomer only chooses.
void SquadSetWindow::Show()
{
    auto const& numbers = chosen.numbers;
    bool const mayChange = TutorialManager::Instance().IsEnd();
    for (int number = 1; auto const& row : squads->Rows())
    {
        auto const found = std::ranges::find(numbers, number++);
        row->SetPlace(found == numbers.end() ? 0 : int(found - numbers.begin()) + 1);
        row->releaseButton->SetInteractable(mayChange && found != numbers.end());
        row->editButton->SetInteractable(mayChange);
    }
}

void SquadSetWindow::Pick(int number)
{
    auto const squad = data::rt::UnitsOfSquad(number);
    std::string why;
    if (!data::rt::HasUnits(squad))
        why = "部隊が編成されていないため選択できません。";
    else if (IsBarred(stage->demands, squad))
        why = "編成制限に抵触しているため\n選択できません。";
    else if (auto const faults = data::rt::FaultsOf(squad); !faults.empty())
        why = faults.back() == data::rt::SquadFault::ZurWithoutPilot ? "操縦士が搭乗していない機体が編成されているため選択できません。"
                                                                     : "機体に搭乗していない操縦士が編成されているため選択できません。";
    else if (data::rt::HasTraveller(squad))
        why = "遠征中の操縦士が編成されているため\n選択できません。";
    if (!why.empty())
        return WindowUtility::Tell(std::move(why)).Forget();
    chosen = former;
    chosen.Put(result.place, number);
    Show();
}

/// At once, whatever he chooses then.
void SquadSetWindow::Release(int number)
{
    former.Release(number);
    chosen.Release(number);
    sortie->Choose(former);
    Show();
}

void SquadSetWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        sortie->Choose(chosen);
    GeneralWindow::OnPressed(code);
}

}
