#pragma once

#include "scenes/organize/OrganizeViewModel.h"

namespace ziz {

/// The player's squads, or the squad of a record.
class OrganizeScene : public SceneBase<OrganizeSceneArgument, OrganizeViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;
};

}
