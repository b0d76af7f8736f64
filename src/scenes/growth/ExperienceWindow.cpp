#include "scenes/growth/ExperienceWindow.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Tween.h"
#include "scenes/growth/GainWindow.h"
#include "scenes/growth/PilotLimitBreakWindow.h"

namespace ziz {

using data::rt::Character;

CONTENT_COMPONENT(ExperienceWindow)

namespace {

int ExperienceOf(int itemId) { return Master::OrDefault(Master::ItemMaster::GetById(itemId)).param_1; }

bool IsAtHighestLevel(Character const& pilot) { return pilot.Exp() >= pilot.ExpMax(); }
bool IsAtLastStage(Character const& pilot) { return pilot.ExceedLimitStage() >= pilot.exceedLimitStageMax(); }

/// Of a level. At the highest one the gauge is empty for what comes with the next stage, and full if that was the last.
float ShareOf(Character const& pilot, data::rt::CalcExpRes const& reached)
{
    if (reached.afterLevel < pilot.MasterRow().levelMax)
        return reached.amount;
    return IsAtLastStage(pilot) ? 1 : 0;
}

/// Hits and avoidance are told on his page.
std::vector<data::rt::ValueChange> Compare(CharacterParameter const& before, CharacterParameter const& after)
{
    auto values = data::rt::Compare(before, after);
    std::erase_if(values, [](auto const& value) { return value.name == "命中" || value.name == "回避"; });
    return values;
}

/// Those that bring the least come first.
std::vector<std::shared_ptr<data::rt::Item>> Records()
{
    auto records = RuntimeData::Instance()->itemData.getItems(ItemKind::ExpAdd);
    std::erase_if(records, [](auto const& item) { return item->MasterRow().param_1 <= 0; });
    std::ranges::stable_sort(records, {}, [](auto const& item) { return item->MasterRow().param_1; });
    return records;
}

Gain GainOf(Character const& pilot)
{
    return {.title = "レベルアップ",
            .picture = PicturePaths::Pilot(pilot.MasterRow(), PilotPicture::Stand),
            .name = "Lv",
            .before = std::to_string(pilot.Level() - 1),
            .after = std::to_string(pilot.Level()),
            .isTurning = true,
            .sound = SEType::None};
}

/// True if the player wants to raise his limit.
Task<bool> TellOfHighestLevel(std::shared_ptr<Character> pilot)
{
    if (IsAtLastStage(*pilot))
    {
        co_await DialogManager::Open<ConfirmWindowOk>("レベル上限に達しました。", "");
        co_return false;
    }
    auto const answer = co_await DialogManager::Open<PilotLimitBreakWindow>(pilot);
    co_return answer == WindowResult::Ok;
}

}

void ExperienceWindow::Prepare(int64_t userCharacterId)
{
    pilotId = userCharacterId;
    ExternalResources::Show(face, PicturePaths::Pilot(Pilot()->MasterRow(), PilotPicture::IconM)).Forget();
    attribute->Show(Pilot()->MasterRow().attribute, Pilot()->MasterRow().attributeCoef);
    items->onNewRow = [this](SpendRow& row) { row.onChange.Subscribe(*this, [this] { ShowGain(); }); };
    again->onClick.Subscribe(*this, [this] { ShowItems(); });
    ShowItems();
}

std::shared_ptr<Character> ExperienceWindow::Pilot() const { return RuntimeData::Instance()->GetCharacter(pilotId); }

int ExperienceWindow::Gained() const
{
    int total = 0;
    for (auto const& row : items->Rows())
        total += row->Count() * ExperienceOf(row->ItemId());
    return total;
}

void ExperienceWindow::ShowItems()
{
    items->Show(Records(), [](SpendRow& row, auto const& item) { row.Show({.itemId = item->itemId()}); });
    ShowGain();
}

/// No more can be chosen than brings him to his highest level; the last one may reach beyond it.
void ExperienceWindow::ShowGain()
{
    auto const pilot = Pilot();
    int const gain = Gained(), missing = pilot->ExpMax() - pilot->Exp();
    for (auto const& row : items->Rows())
    {
        int const each = ExperienceOf(row->ItemId()), others = gain - row->Count() * each;
        int const useful = (std::max(missing - others, 0) + each - 1) / each;
        row->Show({.itemId = row->ItemId(),
                   .count = row->Count(),
                   .most = std::min(useful, RuntimeData::Instance()->itemData.getItemNum(row->ItemId())),
                   .tellsOwned = true});
    }

    auto const now = pilot->calcExp(pilot->Exp(), 0), then = pilot->calcExp(pilot->Exp(), gain);
    bool const isNewLevel = then.afterLevel > now.afterLevel;
    levelBefore->SetText(std::to_string(now.afterLevel));
    levelAfter->SetText(std::to_string(then.afterLevel));
    present->SetFillAmount(isNewLevel ? 0 : ShareOf(*pilot, now));
    charged->SetFillAmount(ShareOf(*pilot, then));
    values->Show(Compare(pilot->ParamTotal(), pilot->calcTargetLevelTotalParameter(then.afterLevel)));
}

void ExperienceWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Feed().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(hasFed ? WindowResult::Ok : code);
}

Task<> ExperienceWindow::Feed()
{
    WindowWork const work(*this);
    std::vector<ChargeExpItemRequest> food;
    for (auto const& row : items->Rows())
        if (row->Count() > 0)
            food.push_back({row->ItemId(), row->Count()});
    if (food.empty())
    {
        co_await DialogManager::Open<ConfirmWindowOk>("アイテムの指定がありません。", "");
        co_return;
    }
    int const formerLevel = Pilot()->Level(), formerExperience = Pilot()->Exp();
    auto const fed = co_await Api<UnitApi>().CharacterExpCharge(pilotId, std::move(food));
    if (!fed)
        co_return;
    hasFed = true;
    co_await Rise(formerExperience);
    ShowItems();
    if (Pilot()->Level() > formerLevel)
    {
        constexpr int levelUp = 6719;
        Sound::Se(levelUp);
        auto gain = GainOf(*Pilot());
        co_await DialogManager::Open<GainWindow>(std::move(gain));
    }
    else
        co_await DialogManager::Open<ConfirmWindowOk>("強化に成功しました。", "");
    if (!IsAtHighestLevel(*Pilot()))
        co_return;
    bool const wantsMore = co_await TellOfHighestLevel(Pilot());
    if (wantsMore)
        GeneralWindow::OnPressed(WindowResult::Pilot);
}

/// The gauge runs through every level that he gains.
Task<> ExperienceWindow::Rise(int formerExperience)
{
    constexpr float seconds = 0.4f;
    auto const pilot = Pilot();
    charged->SetFillAmount(0);
    auto const rising = TweenValue(*this, 0, 1, seconds, [&](float share) {
        auto const reached = pilot->calcExp(formerExperience, int(share * float(pilot->Exp() - formerExperience)));
        levelBefore->SetText(std::to_string(reached.afterLevel));
        present->SetFillAmount(reached.amount);
    }, {.unscaled = true});
    co_await rising;
}

Task<bool> RaiseLevel(int64_t userCharacterId)
{
    if (!RuntimeData::Instance()->GetCharacter(userCharacterId))
        co_return false;
    auto const answer = co_await DialogManager::Open<ExperienceWindow>(userCharacterId);
    co_return answer == WindowResult::Pilot;
}

}
