// The enemies of a quest, and one of them.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/StageEnemies.h"
#include "platform/ui/ScrollRect.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// A touch tells of the enemy, unless nobody has met it yet.
class EnemyCard : public Component
{
public:
    void Show(data::rt::StageEnemy const& enemy);

private:
    void OnWake() override;

    Master::EnemyRecord const* shown = nullptr;  ///< null while it is unknown
    Ref<Image> enemyImage;
    Ref<AttributeMark> attribute;
    Ref<SceneObject> level;
    Ref<Text> enemyLevelText;

    FIELDS(EnemyCard, enemyImage, attribute, level, enemyLevelText)
};

/// `DialogManager::Open<EnemiesWindow>(EnemiesOfStage(listed, fighting))`
class EnemiesWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Enemies";

    void Prepare(std::vector<data::rt::StageEnemy> shown);

private:
    Ref<RowList<EnemyCard>> enemies;
    Ref<ScrollRect> scroll;

    FIELDS(EnemiesWindow, enemies, scroll)
};

class EnemyWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Enemy";

    void Prepare(int enemyId);

private:
    Ref<Image> enemyImage;
    Ref<Text> enemyName, textDescription, textAttackType, textAttackDescription;

    FIELDS(EnemyWindow, enemyImage, enemyName, textDescription, textAttackType, textAttackDescription)
};

}
