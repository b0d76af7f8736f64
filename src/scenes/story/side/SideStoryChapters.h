#pragma once

#include "data/quest/VuverorData.h"
#include "data/runtime/ItemData.h"
#include "platform/ui/Image.h"
#include "scenes/story/side/GlitchText.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class SideStoryChapterCell : public ListCell<data::rt::VuverorChapterData const*>
{
public:
    Task<> Show(data::rt::VuverorChapterData const* const& chapter) override;

    Ref<Button> panel;

private:
    Ref<Text> chapterNumber;
    Ref<GlitchText> chapterTitle;
    Ref<SceneObject> locked, UnReleased;
    Ref<Image> key;

    FIELDS(SideStoryChapterCell, panel, chapterNumber, chapterTitle, locked, UnReleased, key)
};

/// The chapters of a side story, which keys open: `LoadTemplate<SideStoryChapters>("story/side/Chapters", screen)`.
class SideStoryChapters : public Component
{
public:
    /// `scrolled` is from 1, the first chapter, to 0. False if there is no such story.
    bool Show(int titleId, float scrolled = 1);

private:
    void PrepareCells();
    void ShowRows();
    void Choose(data::rt::VuverorChapterData const& chapter);
    Task<> Open(data::rt::VuverorChapterData chapter);
    Task<bool> AskForKeys(data::rt::VuverorChapterData chapter, data::rt::Item const& key);
    data::rt::VuverorTitleData const& Story() const;
    std::vector<data::rt::VuverorChapterData const*> Listed() const;
    std::shared_ptr<data::rt::Item> Key() const;

    int titleId = 0;
    Ref<Image> background, keyIcon;
    Ref<Text> gameTitle, keyNumber;
    Ref<Button> keys;
    Ref<RecyclingList> chapters;

    FIELDS(SideStoryChapters, background, keyIcon, gameTitle, keyNumber, keys, chapters)
};

}
