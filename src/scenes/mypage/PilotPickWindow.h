// The player chooses one of his pilots.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/UnitCard.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class PilotChoiceCell : public ListCell<std::shared_ptr<data::rt::Character>>
{
public:
    Task<> Show(std::shared_ptr<data::rt::Character> const& pilot) override;

    Ref<Button> button;

private:
    Ref<UnitCard> card;

    FIELDS(PilotChoiceCell, button, card)
};

class PilotPickWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "mypage/Pick";

    struct ResultData
    {
        std::shared_ptr<data::rt::Character> chosen;
    };
    ResultData result;

    void Prepare(std::string text, std::vector<std::shared_ptr<data::rt::Character>> pilots);

private:
    Ref<Text> title;
    Ref<RecyclingList> list;

    FIELDS(PilotPickWindow, title, list)
};

}
