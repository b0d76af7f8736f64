// The player chooses one of his pilots as his picture, or as the secretary who stands at home.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/MyPageCharacterListSceneArgument.h"
#include "scenes/hangar/UnitList.h"
#include "ui/kit/LivingPicture.h"

namespace ziz {

/// Where there is room below the list, the one who was chosen last says something.
class PictureList : public UnitList
{
public:
    void ShowSpeaker(int characterId);

private:
    void OnUpdate() override;

    Ref<SceneObject> speaker;
    Ref<LivingPicture> figure;
    Ref<Text> words, speakerName;

    FIELDS_AFTER(UnitList, PictureList, speaker, figure, words, speakerName)
};

class PictureListScene : public SceneBase<MyPageCharacterListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    bool IsForSecretary() const { return Argument().kind == MyPageCharacterKind::Secretary; }
    int Chosen() const;
    std::vector<ListedUnit> List(ListSetting const& setting) const;
    Task<> Choose(int characterId);
    void Close(bool isChanged);

    Ref<PictureList> view;
};

}
