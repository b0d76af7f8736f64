#include "scenes/growth/LimitBreakScene.h"

#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "platform/content/Template.h"
#include "scenes/growth/FragmentWindows.h"
#include "scenes/growth/GainWindow.h"
#include "scenes/growth/LimitBreakWindow.h"

namespace ziz {

namespace {

constexpr int pilotHelp = 320, zurHelp = 420;

/// What a pilot says when he has reached a stage, from the second on.
std::string SpeechOf(data::rt::Character const& pilot)
{
    auto const speeches = pilot.MasterRow().ExceedLimit();
    size_t const index = size_t(pilot.ExceedLimitStage()) - 2;
    return index < speeches.size() ? speeches[index] : "";
}

/// Of its own fragments it needs as many as general ones can't make up for.
data::rt::Price WholePrice(data::rt::LimitBreak const& step)
{
    auto price = step.price;
    int const own = step.fragments.amount - RuntimeData::Instance()->itemData.getItemNum(step.fragments.general);
    if (own > 0)
        price.insert(price.begin(), {ItemContainerType::Item, step.fragments.own, own});
    return price;
}

}

void LimitStage::OnWake()
{
    button->onClick.Subscribe(*this, [this] { onChosen.Send(stage); });
}

void LimitStage::Show(int shown, int own, int highest)
{
    stage = shown;
    isReached = stage <= own;
    number->SetText(std::to_string(stage));
    way->SetActive(stage < highest);
    way->SetColor(ParseColor(stage < own ? "lamp" : "plate").value());
    present->SetActive(stage == own);
    SetChosen(false);
}

void LimitStage::SetChosen(bool isChosen)
{
    bool const isLit = isReached || isChosen;
    glow->SetActive(isChosen);
    hex->SetColor(ParseColor(isLit ? "lamp" : "plate").value());
    star->SetSprite(Sprite::Load(ContentPath(isLit ? "icons/star.png" : "icons/star_empty.png")));
    star->SetColor(ParseColor(isLit ? "ink" : "mist").value());
    number->SetColor(star->GetColor());
}

void LimitBreakView::Open(GrowingUnit const& shown)
{
    unit = shown;
    header->helpId = unit.IsPilot() ? pilotHelp : zurHelp;
    stages->onNewRow = [this](LimitStage& row) { row.onChosen.Subscribe(*this, [this](int stage) { ShowStage(stage); }); };
    breakButton->OnClick(*this, &LimitBreakView::Break);
    gatherButton->OnClick(*this, &LimitBreakView::GatherFragments);
    gatherButton->SetActive(unit.IsPilot());
    preview->SetActive(!unit.IsPilot());
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts) { Show(); });
    Show();
}

void LimitBreakView::Show()
{
    if (!unit.Exists())
        return;
    unit.ShowOn(*subject);
    stages->Show(std::views::iota(1, unit.HighestStage() + 1), [this](LimitStage& row, int stage) { row.Show(stage, unit.Stage(), unit.HighestStage()); });
    int const former = std::exchange(reached, unit.Stage());
    ShowStage(former == reached ? chosen : std::min(reached + 1, unit.HighestStage()));
}

/// Those that were reached cost nothing any more. The highest then only tells what the unit can do.
void LimitBreakView::ShowStage(int stage)
{
    chosen = stage;
    bool const isReached = chosen <= unit.Stage(), isAtEnd = unit.Stage() >= unit.HighestStage(), isEnd = isAtEnd && chosen == unit.Stage();
    subject->SetNote(isAtEnd ? "" : fmt::format("次は ★{}", std::max(chosen, unit.Stage() + 1)));
    int number = 0;
    for (auto const& row : stages->Rows())
        row->SetChosen(++number == chosen);

    auto next = unit.BreakTo(chosen);
    if (isEnd && unit.IsPilot())
        next.values.erase(next.values.begin());  // his highest level
    if (isEnd)
        for (auto& value : next.values)
            value.before.clear();
    values->Show(next.values);
    valueNote->SetText(unit.IsPilot() ? "最高レベルのときの能力です。" : "");
    whatItTakes->SetActive(!isEnd);
    cost->SetActive(!isReached);
    breakButton->SetActive(!isAtEnd);
    breakButton->SetInteractable(!isReached);
    highest->SetActive(isAtEnd);
    skills->Show(next.skills, [&](SkillRow& row, auto const& skill) {
        row.Show(skill);
        row.Object().Find("next")->SetActive(skill.rank == next.skills.back().rank);
    });
    preview->Show(unit.IsPilot() || next.skills.empty() ? "" : next.skills.back().movie);
    skillNote->SetText(next.skills.empty() ? "" : "スキルが良くなる");
    ShowPrice(next);
}

void LimitBreakView::ShowPrice(data::rt::LimitBreak const& next)
{
    int const general = RuntimeData::Instance()->itemData.getItemNum(next.fragments.general);
    fragments->SetActive(next.fragments.amount > 0);
    fragments->Show(next.fragments);
    generalNote->SetText(next.fragments.amount > 0 && general > 0 ? fmt::format("汎用{}", general) : "");
    materials->Show(next.price);
}

Task<> LimitBreakView::Break()
{
    if (auto const hindrance = unit.Hindrance("上限解放"); !hindrance.empty())
    {
        co_await WindowUtility::Tell(hindrance);
        co_return;
    }
    auto const next = unit.BreakTo(chosen);
    if (!CanPay(WholePrice(next)))
    {
        co_await WindowUtility::Tell("必要なアイテムが不足しているため上限を解放できません。");
        co_return;
    }
    auto const answer = co_await DialogManager::Open<LimitBreakWindow>(next);
    if (answer.code != WindowResult::Ok)
        co_return;
    auto const broken = co_await unit.BreakLimit(next.stage, answer.data.own, answer.data.general);
    if (broken)
        co_await Celebrate(next);
}

/// Other pilots' fragments become such as stand in for his.
Task<> LimitBreakView::GatherFragments()
{
    int const wanted = unit.BreakTo(chosen).fragments.general, characterId = unit.Pilot()->CharacterId();
    co_await DialogManager::Open<FragmentExchangeWindow>(wanted, characterId);
}

Task<> LimitBreakView::Celebrate(data::rt::LimitBreak before)
{
    Gain gain{.title = "限界突破", .picture = unit.Picture(), .stars = unit.Stage()};
    auto const& first = before.values.front();
    gain.name = first.name;
    gain.before = first.before;
    gain.after = first.after;
    std::ranges::copy_if(before.values | std::views::drop(1), std::back_inserter(gain.values), [](auto const& value) { return value.before != value.after; });
    if (auto const pilot = unit.Pilot())
    {
        gain.speaker = unit.Name();
        gain.speech = SpeechOf(*pilot);
        gain.speak = [id = pilot->CharacterId(), stage = pilot->ExceedLimitStage()] { SoundUtility::PlayExceedLimitCV(id, stage); };
    }
    preview->Show("");
    co_await DialogManager::Open<GainWindow>(std::move(gain));
    SoundUtility::StopCV();
    if (IsAlive())
        ShowStage(chosen);
}

Task<> CharacterLimitBreakScene::Prepare(bool)
{
    LoadTemplate<LimitBreakView>("growth/LimitBreak", Object()).Open({Argument().characterId, 0});
    co_return;
}

Task<> ZurLimitBreakScene::Prepare(bool)
{
    LoadTemplate<LimitBreakView>("growth/LimitBreak", Object()).Open({0, Argument().zurId});
    co_return;
}

}
