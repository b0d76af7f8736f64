// What expeditions have brought, and whether the same teams go again.
#pragma once

#include "api/ExpeditionRecords.h"
#include "app/window/GeneralWindow.h"
#include "data/runtime/Character.h"
#include "ui/kit/ItemIcon.h"
#include "platform/content/Tween.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// A pilot who grows before the player's eyes.
class ExpeditionPilot : public Component
{
public:
    void Show(ExpeditionResultCharacter const& result);

private:
    void ShowAt(data::rt::Character const& pilot, int before, int gained);

    Tween growing;
    int shownLevel = 0;
    Ref<ItemIcon> face;
    Ref<Text> level, risen;
    Ref<Image> fill;

    FIELDS(ExpeditionPilot, face, level, risen, fill)
};

class ExpeditionOutcome : public Component
{
public:
    void Show(ExpeditionResult const& result);

private:
    Ref<Image> kind;
    Ref<Text> title, stage, experience;
    Ref<RowList<ExpeditionPilot>> pilots;

    FIELDS(ExpeditionOutcome, kind, title, stage, experience, pilots)
};

/// Ok sends the same teams again. What all together have brought follows in a window of its own, and then the question whether they go.
class ExpeditionResultsWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "expedition/Results";

    void Prepare(std::vector<ExpeditionResult> wanted, bool isOfAll);

private:
    void OnPressed(WindowResult code) override;
    int MissingFuel() const;
    Task<> Answer(WindowResult code);
    Task<bool> GoesAgain();

    std::vector<ExpeditionResult> results;
    bool areAll = false;
    Ref<Image> person;
    Ref<RowList<ExpeditionOutcome>> outcomes;
    Ref<SceneObject> single, next;
    Ref<RowList<ItemIcon>> brought;

    FIELDS(ExpeditionResultsWindow, person, outcomes, single, next, brought)
};

/// Receives what one has brought and shows it. The same team may go again.
Task<> ReceiveExpedition(int64_t userExpeditionId);
/// The same for all that are back.
Task<> ReceiveExpeditions();

}
