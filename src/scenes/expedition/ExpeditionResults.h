// What expeditions have brought, and whether the same teams go again.
#pragma once

#include "api/FriendRecords.h"
#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

class ExpeditionPilot : public Component
{
public:
    void Show(ExpeditionResultCharacter const& result);

private:
    Ref<ItemIcon> face;
    Ref<Text> level;
    Ref<Image> fill;

    FIELDS(ExpeditionPilot, face, level, fill)
};

class ExpeditionOutcome : public Component
{
public:
    void Show(ExpeditionResult const& result);

private:
    Ref<Text> title, experience;
    Ref<RowList<ExpeditionPilot>> pilots;
    Ref<RowList<ItemIcon>> rewards;

    FIELDS(ExpeditionOutcome, title, experience, pilots, rewards)
};

/// Ok sends the same teams again.
class ExpeditionResultsWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "expedition/Results";

    void Prepare(std::vector<ExpeditionResult> results);

private:
    Ref<Image> person;
    Ref<RowList<ExpeditionOutcome>> outcomes;

    FIELDS(ExpeditionResultsWindow, person, outcomes)
};

/// Receives what one has brought and shows it. Asks for fuel before the team goes again.
Task<> ReceiveExpedition(int64_t userExpeditionId);
/// The same for all that are back.
Task<> ReceiveExpeditions();

}
