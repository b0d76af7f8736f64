#include "scenes/simulation/MapWindows.h"

#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "ui/details/EnemyWindows.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(MapGoal)
CONTENT_COMPONENT(AppearingEnemy)
CONTENT_COMPONENT(EnemySquadWindow)
CONTENT_COMPONENT(MissionInfoWindow)

void MapGoal::Show(Master::QuestAchivementRecord const* goal, bool isReached)
{
    title->SetText(goal ? goal->title : "");
    title->SetColor(ParseColor(isReached ? "sand" : "mist").value());
    lit->SetActive(isReached);
}

void AppearingEnemy::OnWake()
{
    Object().Get<Button>()->onClick.Subscribe(*this, [this] { DialogManager::Open<EnemyWindow>(enemyId).Forget(); });
}

void AppearingEnemy::Show(data::rt::SimulationEnemyInfo const& enemy, int number, float share)
{
    enemyId = enemy.master.id;
    bool const isMachine = enemy.master.type == Battle::EnemyType::ZUR_Base_NoSkill_NoEXWeapon;
    frame->SetColor(ParseColor(isMachine ? "mist" : "loss").value());
    enemyNumber->SetText(std::to_string(number));
    ExternalResources::Show(enemyImage, PicturePaths::Enemy(enemy.master.id, EnemyPicture::IconM)).Forget();
    attribute->SetSprite(Marks::Attribute(enemy.master.attribute));
    enemyName->SetText(enemy.master.Name());
    rate->SetText(fmt::format("出現 {}%", int(share * 100)));
    Motion::Fill(*fill, share);
}

void EnemySquadWindow::Prepare(std::shared_ptr<data::rt::SimulationEnemyGroupInfo> enemies, Squad squad)
{
    m_EnemyAverageLevelText->SetText(fmt::format("平均 Lv {}", enemies->averageLevel));
    int total = 0;
    for (auto const& enemy : enemies->enemies)
        total += enemy.appearanceRate;
    constexpr size_t most = 4;  // as many as there is room for
    m_EnemyRoot->Show(std::views::iota(size_t(0), std::min(enemies->enemies.size(), most)), [&](AppearingEnemy& row, size_t i) {
        auto const& enemy = enemies->enemies[i];
        row.Show(enemy, int(i) + 1, total > 0 ? float(enemy.appearanceRate) / float(total) : 0);
    });
    m_DropItemRoot->Show(enemies->DropItems());

    contact->SetActive(squad != nullptr);
    look->SetActive(!squad);
    outside->SetActive(!squad);
    outside->onClick.Subscribe(*this, [this] { OnPressed(WindowResult::Cancel); });
    if (!squad)
        return;
    squadName->SetText(fmt::format("部隊{}", squad->GroupNum));
    m_CostText->SetText(std::to_string(squad->Stamina()));
    for (size_t i = 0; i < std::min(faces.size(), squad->Units.size()); ++i)
    {
        auto const& unit = squad->Units[i];
        auto const pilot = unit.Character();
        // The face lies in its frame's opening, beside its gauge.
        auto& shown = *faces[i]->Object().Parent()->Parent()->Parent();
        shown.SetActive(pilot != nullptr);
        if (pilot)
        {
            ExternalResources::Show(faces[i], PicturePaths::Pilot(pilot->MasterRow(), PilotPicture::IconS)).Forget();
            shown.FindDeep("line")->Get<Image>()->SetColor(Marks::LineColor(pilot->MasterRow().rarity));
        }
        gauges[i]->SetFillAmount(unit.HpShare());
    }
}

/// Who meets them must decide.
bool EnemySquadWindow::PushTargetButtonByBackKey()
{
    if (look->IsActive())
        Press(WindowResult::Cancel);
    return true;
}

void MissionInfoWindow::Prepare(data::rt::LastStage stage)
{
    m_StageName->SetText(stage.Number());
    m_SubTitleName->SetText(stage.master.subtitle);
    m_VictoryConditions->SetText("勝利条件 : " + stage.master.VictoryCondition().title);
    m_DefeatConditions->SetText("敗北条件 : " + stage.master.LoseCondition().title);
    m_ClearEvaluations->Show(std::views::iota(size_t(0), stage.stars.size()),
                             [&](MapGoal& row, size_t i) { row.Show(stage.master.Achievements()[i], stage.stars[i]); });
}

}
