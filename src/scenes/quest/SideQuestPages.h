// The quests for materials, which change with the day, and those for tickets.
#pragma once

#include "data/quest/SideQuests.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/kit/Label.h"
#include "ui/kit/RowList.h"
#include "ui/kit/StageStars.h"

namespace ziz {

/// A stage, by how hard it is.
class StageChoice : public Component
{
public:
    void Show(data::rt::MaterialQuestStage const& stage, bool isOpen);
    void Show(data::rt::TicketQuestStage const& stage);

    int stageId = 0;
    Ref<Button> button;

private:
    Ref<Text> stageName;
    Ref<Label> ticketNum, costNum;
    Ref<StageStars> evaluations;

    FIELDS(StageChoice, button, stageName, ticketNum, costNum, evaluations)
};

class MaterialTitle : public Component
{
public:
    void Show(data::rt::MaterialQuest const& quest);

    Ref<RowList<StageChoice>> stages;

private:
    Ref<Image> banner;
    Ref<Label> remainNum;
    Ref<SceneObject> newBadge, cannnotPlay;

    FIELDS(MaterialTitle, stages, banner, remainNum, newBadge, cannnotPlay)
};

class MaterialPage : public Component
{
public:
    void Show();

    Event<int> onChosen;  ///< the stage

private:
    Ref<Text> dayOfWeekJapan, dayOfWeekEnglish;
    Ref<RowList<MaterialTitle>> quests;

    FIELDS(MaterialPage, dayOfWeekJapan, dayOfWeekEnglish, quests)
};

class TicketTitle : public Component
{
public:
    void Show(data::rt::TicketQuest const& quest);

    Ref<RowList<StageChoice>> stages;

private:
    Ref<Image> banner;
    Ref<Text> ticketName, ticketNumText, description;

    FIELDS(TicketTitle, stages, banner, ticketName, ticketNumText, description)
};

class TicketPage : public Component
{
public:
    void Show();

    Event<int> onChosen;  ///< the stage

private:
    Ref<Text> almightyTicketNum;
    Ref<RowList<TicketTitle>> quests;
    std::vector<Ref<SceneObject>> coming;  ///< fill the places without a quest

    FIELDS(TicketPage, almightyTicketNum, quests, coming)
};

}
