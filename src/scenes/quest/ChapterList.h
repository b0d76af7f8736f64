// The chapters of the main quest.
#pragma once

#include "data/quest/QuestMainData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// How many stars of a chapter's stages of one difficulty are won.
class ChapterStars : public Component
{
public:
    void Show(int chapterId, Difficulty difficulty);
    bool IsComplete() const { return isComplete; }

private:
    bool isComplete = false;
    Ref<Text> count;
    Ref<Image> fill, name;
    Ref<SceneObject> lit;

    FIELDS(ChapterStars, count, fill, name, lit)
};

class ChapterBanner : public Component
{
public:
    /// Null: the next chapter is being made.
    void Show(data::rt::QuestChapter const* chapter);
    int ChapterId() const { return chapterId; }

    Ref<Button> button;

private:
    int chapterId = 0;
    Ref<Image> banner;
    Ref<SceneObject> known, checkMark, complete;
    Ref<ChapterStars> normal, hard;

    FIELDS(ChapterBanner, button, banner, known, checkMark, complete, normal, hard)
};

class ChapterList : public Component
{
public:
    void Show();

private:
    Ref<RowList<ChapterBanner>> list;

    FIELDS(ChapterList, list)
};

}
