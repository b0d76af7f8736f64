#pragma once

#include "data/quest/VuverorData.h"
#include "platform/ui/Image.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// What opens a story's chapters, with how many of them the player has; -1 if there is no such thing.
void ShowKeys(Ref<Image> const& icon, Text& count, int itemId);

/// One side story, or the place of the next.
class SideStoryBanner : public Component
{
public:
    void Show(data::rt::VuverorTitleData const* story);
    int TitleId() const { return titleId; }

    Ref<Button> button;

private:
    int titleId = 0;
    Ref<SceneObject> known, coming;
    Ref<Image> backgroundImage, episodeTextImage, fill, keysObject;
    Ref<Text> openableNumText, playableNumText, keysNumText;

    FIELDS(SideStoryBanner, button, known, coming, backgroundImage, episodeTextImage, fill, keysObject, openableNumText, playableNumText,
           keysNumText)
};

/// The side stories on the quest's first screen: `LoadTemplate<SideStoryTitles>("story/side/Titles", tab)`.
class SideStoryTitles : public Component
{
public:
    /// What has been released by now.
    void Show();

    Event<int> onChosen;  ///< the id of the title

private:
    Ref<RowList<SideStoryBanner>> list;

    FIELDS(SideStoryTitles, list)
};

}
