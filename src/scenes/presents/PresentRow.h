#pragma once

#include "data/user/ItemRecords.h"
#include "data/user/Record.h"
#include "platform/ui/Button.h"
#include "ui/kit/ItemIcon.h"
#include "ui/list/ListCell.h"

namespace ziz {

using Present = std::shared_ptr<UserMail>;

data::rt::ItemContainer GoodsIn(UserMail const& present);
/// What only pays has no slot.
void ShowGoods(ItemIcon& icon, UserMail const& present);

class PresentRow : public ListCell<Present>
{
public:
    Task<> Show(Present const& present) override;

    Event<Present> onOpen;

private:
    void OnWake() override;

    Present shown;
    Ref<Button> mailBoxBtn;
    Ref<ItemIcon> mailBoxItem;
    Ref<Text> title, contents, sendDate, limitData;
    Ref<SceneObject> limitDataObj, accepted, next;

    FIELDS(PresentRow, mailBoxBtn, mailBoxItem, title, contents, sendDate, limitData, limitDataObj, accepted, next)
};

}
