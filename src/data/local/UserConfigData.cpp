#include "data/local/UserConfigData.h"

#include "framework/CrashReportManager.h"
#include "framework/device/NativePlugin.h"
#include "platform/Log.h"

namespace ziz::LocalData {

namespace CrashReportManager = Modules::CrashReport::CrashReportManager;

namespace {

constexpr int64_t smallMemoryMB = 3072;

int64_t MemoryMB()
{
    auto const size = NativePlugin::GetSystemMemorySizeMB();
    Log("SystemMemorySize {} MB", size);
    return size;
}

}

UserConfigData::UserConfigData() : UserConfigData(MemoryMB()) {}

UserConfigData::UserConfigData(int64_t memoryMB)
{
    if (memoryMB > smallMemoryMB)
        return;
    graphicsMode = 2;
    targetFrameRate = 15;
    disableBattleEffect = true;
}

void UserConfigData::OnSave()
{
    auto tell = [](std::string_view key, auto value) {
        CrashReportManager::AddGlobalMetadata(Modules::CrashReport::Section::App, key, fmt::to_string(value));
    };
    tell("GraphicsMode", graphicsMode);
    tell("TargetFrameRate", targetFrameRate);
    tell("BattleEffectDisable", disableBattleEffect);
    tell("EnableThirdPersonCamera", enableBattleThirdPersonCamera);
}

}
