// Quests that cost tickets. General ones stand in for those that the player lacks.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/ItemContainer.h"
#include "scenes/quest/SortieStage.h"
#include "ui/ZizSlider.h"
#include "ui/kit/Label.h"
#include "ui/kit/RowList.h"

namespace ziz {

struct TicketCount
{
    int itemId = 0;
    int count = 0;
    bool showsOwned = true;
};

class TicketBox : public Component
{
public:
    void Show(TicketCount const& ticket);

private:
    Ref<Image> icon;
    Ref<Text> count, ticketName, owned;

    FIELDS(TicketBox, icon, count, ticketName, owned)
};

/// Asks whether tickets are to be spent, or shows those that came back.
class TicketWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/Tickets";

    struct Content
    {
        std::string title, text;
        std::vector<TicketCount> tickets;
        std::string answer;
        bool mayRefuse = true;
    };
    void Prepare(Content content);

private:
    Ref<Text> title, text;
    Ref<RowList<TicketBox>> tickets;
    Ref<Button> no, yes;

    FIELDS(TicketWindow, title, text, tickets, no, yes)
};

/// Sells general tickets for ingots.
class TicketPurchase : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/TicketShop";

    /// So many can still be bought this week.
    void Prepare(int limit);

protected:
    void OnPressed(WindowResult code) override;

private:
    data::rt::ItemContainer Cost() const;
    Task<> Buy();

    Ref<Text> purchase, purchaseLimit;
    Ref<Label> possessionDia;
    Ref<ZizSlider> slider;

    FIELDS(TicketPurchase, purchase, purchaseLimit, possessionDia, slider)
};

/// True if the stage costs none, or the player agrees to spend them. They are paid when the quest begins. Who buys some begins anew.
Task<bool> HasTickets(SortieStage const& stage);

/// After a defeat the server gives the tickets back: those of now, whenever the player is told.
Task<> ShowReturnedTickets(int stageId, Task<> when = {});

}
