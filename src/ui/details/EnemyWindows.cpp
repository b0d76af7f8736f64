#include "ui/details/EnemyWindows.h"

#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(EnemyCard)
CONTENT_COMPONENT(EnemiesWindow)
CONTENT_COMPONENT(EnemyWindow)

void EnemyCard::OnWake()
{
    Object().Get<Button>()->onClick.Subscribe(*this, [this] {
        if (shown)
            DialogManager::Open<EnemyWindow>(shown->id).Forget();
    });
}

void EnemyCard::Show(data::rt::StageEnemy const& enemy)
{
    auto const& master = *enemy.enemy;
    shown = enemy.isUnknown ? nullptr : &master;
    ExternalResources::Show(enemyImage, PicturePaths::Enemy(shown ? master.id : 0, EnemyPicture::IconM)).Forget();

    bool const isOneLevel = enemy.lowestLevel == enemy.highestLevel;
    enemyLevelText->SetText(isOneLevel ? std::to_string(enemy.lowestLevel) : fmt::format("{}～{}", enemy.lowestLevel, enemy.highestLevel));
    level->SetActive(enemy.highestLevel > 0);

    attribute->Show(master.attribute, master.attributeCoef);
}

void EnemiesWindow::Prepare(std::vector<data::rt::StageEnemy> shown)
{
    enemies->Show(shown);
    scroll->SetHorizontalPosition(1);
}

void EnemyWindow::Prepare(int enemyId)
{
    auto const* enemy = Master::EnemyMaster::GetById(enemyId);
    if (!enemy)
        return;
    auto const& words = enemy->Description();
    ExternalResources::Show(enemyImage, PicturePaths::Enemy(enemyId, EnemyPicture::IconM)).Forget();
    enemyName->SetText(enemy->Name());
    textDescription->SetText(words.description);
    textAttackType->SetText(words.attackType);
    textAttackDescription->SetText(words.briefDescription);
}

}
