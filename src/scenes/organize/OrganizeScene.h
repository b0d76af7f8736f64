#pragma once

#include "scenes/organize/OrganizeView.h"

namespace ziz {

/// The player's squads, or the squad of a record.
class OrganizeScene : public SceneBase<OrganizeSceneArgument, OrganizeViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    Ref<OrganizeView> view;  ///< none while a record is shown
};

}
