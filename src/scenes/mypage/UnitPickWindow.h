// The player chooses one of his pilots or machines.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/UnitCard.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

using UnitChoice = std::variant<std::shared_ptr<data::rt::Character>, std::shared_ptr<data::rt::ZUR>>;

class UnitChoiceCell : public ListCell<UnitChoice>
{
public:
    Task<> Show(UnitChoice const& choice) override;

    Ref<Button> button;

private:
    Ref<UnitCard> card;

    FIELDS(UnitChoiceCell, button, card)
};

class UnitPickWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "mypage/Pick";

    struct ResultData
    {
        std::optional<UnitChoice> chosen;
    };
    ResultData result;

    void Prepare(std::string text, std::vector<UnitChoice> choices);

private:
    Ref<Text> title;
    Ref<RecyclingList> list;

    FIELDS(UnitPickWindow, title, list)
};

}
