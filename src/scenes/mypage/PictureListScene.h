// The player chooses one of his pilots as his picture, or as the secretary who stands at home.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/MyPageCharacterListSceneArgument.h"
#include "scenes/hangar/UnitList.h"

namespace ziz {

class PictureListScene : public SceneBase<MyPageCharacterListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    bool IsForSecretary() const { return Argument().kind == MyPageCharacterKind::Secretary; }
    std::vector<ListedUnit> List(ListSetting const& setting) const;
    Task<> Choose(int characterId);
    void Close(bool isChanged);

    Ref<UnitList> view;
};

}
