// What the player has been sent, and what he has taken of it.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/MailBoxSceneArgument.h"
#include "scenes/presents/PresentRow.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/list/ListBar.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class PresentsView : public Component
{
public:
    void Open();

private:
    std::vector<Present> Presents(bool areRead) const;
    void Refresh();
    void SwitchLists();

    Task<> Take(Present present);
    Task<> TakeAll();
    Task<> DeleteHistory();

    bool isHistory = false;
    Ref<ListBar> listBar;
    Ref<RecyclingList> presents;
    Ref<Text> listName, mailNumText, mailMaxText, nothing;
    Ref<Button> changeMail, bulk, deleteHistory;

    FIELDS(PresentsView, listBar, presents, listName, mailNumText, mailMaxText, changeMail, bulk, deleteHistory, nothing)
};

class PresentsScene : public SceneBase<MailBoxSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
