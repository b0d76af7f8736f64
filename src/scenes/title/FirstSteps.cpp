#include "scenes/title/FirstSteps.h"

#include "api/Api.h"
#include "api/Tutorial.h"
#include "api/UnitApi.h"
#include "app/scene/PlayStory.h"
#include "app/scene/SceneManager.h"
#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "battle/OpenBattle.h"
#include "data/quest/BattleData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "data/system/TutorialManager.h"
#include "framework/KeyFileManager.h"
#include "master/MasterDefinition.h"
#include "scenes/title/NameEntryWindow.h"
#include "utility/EnginePathUtility.h"
#include "utility/PathUtility.h"

namespace ziz::FirstSteps {

namespace {

constexpr int squad = 1, firstBattle = 900001;

Task<bool> LoadPackagedTables()
{
    auto& masters = Master::MasterManager::Instance();
    Master::MasterDefinition::GetAllMasters();
    masters.SetInstallDirectory(PathUtility::Combine(EnginePathUtility::StreamingAssetsPath(), "Tutorial"));
    masters.SetCryptoKey(KeyFileManager::Get(KeyType::MasterData));
    return masters.LoadMaster();
}

}

Task<bool> Prepare()
{
    if (TutorialManager::Instance().Step() == TutorialStep::AppSetup)
    {
        constexpr int usualPattern = 1;
        auto const begun = co_await Api<UnitApi>().AppSetup(usualPattern);
        if (!begun)
            co_return false;
    }
    bool const isLoaded = co_await LoadPackagedTables();
    SystemModel::Instance().isMasterLoaded = isLoaded;
    co_return isLoaded;
}

/// Who is led back to the title meanwhile has no step any more.
Task<bool> GoOn()
{
    auto const& tutorial = TutorialManager::Instance();
    if (tutorial.Step() == TutorialStep::NameEntry)
    {
        Sound::StopBgm();  // nothing is heard while a name is chosen
        co_await TellLesson("T000_001_01");
        co_await DialogManager::Open<NameEntryWindow>();
    }
    if (tutorial.Step() == TutorialStep::SecondStory)
    {
        co_await TellLesson("T000_001_02");
        co_await Tutorial::Next();
    }
    bool const isReady = tutorial.IsIntroBattle() && RuntimeData::Instance()->battleData.SetTutorial(squad, firstBattle);
    if (isReady)
        Battle::OpenBattle();
    co_return isReady;
}

}
